import { computed, ref } from 'vue'
import type { StockPicture } from '@/shell/records/itemPictures'
import { App } from '../../../../shell/app'

interface SearchedPicture extends StockPicture {
  category: string
  tags: string
  /** It is part of an earlier category already. */
  isDuplicate: boolean
}

function searchable(): { name: string; pictures: SearchedPicture[] }[] {
  const seen = new Set<string>()
  return Object.entries(App.userData.registryItemImages ?? {}).map(([name, pictures]) => ({
    name,
    pictures: pictures.map((picture) => {
      const isDuplicate = seen.has(picture.thumburl)
      seen.add(picture.thumburl)
      return { ...picture, category: name, tags: picture.keywords.toLowerCase(), isDuplicate }
    }),
  }))
}

/** Searches pictures by category and keyword. */
export function usePictureSearch() {
  const category = ref('')
  const text = ref('')
  const sought = computed(() => text.value.trim().toLowerCase())
  const categories = computed(searchable)

  function isShown(picture: SearchedPicture): boolean {
    if (category.value && picture.category !== category.value) return false
    return picture.tags.includes(sought.value) && !(sought.value && !category.value && picture.isDuplicate)
  }

  return {
    category,
    text,
    categories,
    isShown,
    isSearching: computed(() => sought.value !== ''),
    hasResults: computed(() => categories.value.some(({ pictures }) => pictures.some(isShown))),
    isCategoryShown: (name: string) => !sought.value && (!category.value || category.value === name),
  }
}
