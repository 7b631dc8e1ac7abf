import { useEventListener, useResizeObserver } from '@vueuse/core'
import { onMounted, onScopeDispose, ref, type Ref } from 'vue'
import { useRoute } from 'vue-router'
import { useDismissable } from '@/ui/overlays/dismissable'
import { scrollBehavior } from '@/ui/scrolling'

export type DesignTab = 'theme' | 'styles' | 'colors' | 'fonts'

const LEAST_SCROLL = 130

/** The open list of the design bar. Scrolling or pressing the page closes it. */
export function useDesignTabs(bar: Readonly<Ref<HTMLElement | null>>) {
  const { query } = useRoute()
  const { style: root } = document.documentElement
  const selectedTab = ref<DesignTab>()
  /** On phones, whether the tabs are expanded. */
  const expanded = ref(false)

  function closeTab(): void {
    selectedTab.value = undefined
    document.body.classList.remove('no-scroll')
  }

  function selectTab(tab: DesignTab): void {
    if (tab === selectedTab.value) return closeTab()
    root.setProperty('--vh', `${innerHeight / 100}px`)
    if (scrollY < LEAST_SCROLL) scrollTo({ left: 0, top: LEAST_SCROLL, behavior: scrollBehavior() })
    document.body.classList.add('no-scroll')
    expanded.value = true
    selectedTab.value = tab
  }

  function toggleExpanded(): void {
    closeTab()
    expanded.value = !expanded.value
  }

  useDismissable(bar, () => Boolean(selectedTab.value), closeTab)
  useEventListener('wheel', ({ target }) => void (bar.value?.contains(target as Node) || closeTab()), {
    passive: true,
  })
  // Height of the bar, because the sticky header of the website is placed below it.
  useResizeObserver(bar, () => root.setProperty('--design-bar', `${bar.value?.offsetHeight}px`))

  onMounted(() => query.theme === 'open' && selectTab('theme'))
  onScopeDispose(() => {
    closeTab()
    root.removeProperty('--design-bar')
  })

  return { selectedTab, expanded, selectTab, closeTab, toggleExpanded }
}
