const IDLE_AFTER = 3000

/** Fetches the start files of the HTML page behind the other tabs, after this page has loaded. */
export function fetchNextPage(): void {
  setTimeout(() => {
    for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel="wv-next"]')) {
      if (link.href.endsWith('.css')) link.as = 'style'
      link.crossOrigin = ''
      link.rel = 'prefetch'
    }
  }, IDLE_AFTER)
}
