import { computed, ref } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import { useSaving } from '@/shell/forms/useSaving'
import type { SiteModule } from '@/shell/records/site'
import { STANDARD_ERROR } from '@/ui/status/failureTexts'
import { useSiteModulesStore } from '../../../store/site_modules'
import { useSitePage } from '../../shared/sitePage'
import { contentOf } from '../frame/contentOf'

/**
 * The choice between title and slideshow. It is saved at once; taps are ignored meanwhile, and an error reverts it.
 */
export function useCoverLayout(cover: () => SiteModule<'COVER'>) {
  const sections = useSiteModulesStore()
  const page = useSitePage()
  const { submit, isSubmitting, serverError } = useSaving({ explain: () => STANDARD_ERROR })
  const wanted = ref(false)
  const useSlideshow = computed(() => (isSubmitting.value ? wanted.value : contentOf(cover()).use_slideshow))

  async function toggleUseSlideShow(use_slideshow = false): Promise<void> {
    if (isSubmitting.value || use_slideshow === useSlideshow.value) return
    wanted.value = use_slideshow
    if (!(await submit(() => sections.change(cover(), { use_slideshow }))))
      return void page.showError(serverError.value)
    page.showSaved('Cover')
    productAnalytics.track('Edited Cover')
  }

  return { useSlideshow, isSavingLayout: isSubmitting, toggleUseSlideShow }
}
