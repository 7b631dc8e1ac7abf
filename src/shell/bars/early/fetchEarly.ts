import { screenPath } from './screenPath'

const IDLE_AFTER = 3000

const linksOf = (rel: string) => document.querySelectorAll<HTMLLinkElement>(`link[rel="${rel}"]`)

function fetchLink(link: HTMLLinkElement, rel: string): void {
  if (link.href.endsWith('.css')) link.as = 'style'
  link.crossOrigin = ''
  link.rel = rel
}

/**
 * Fetches the script and styles of the screen in the URL, which the page's own script would request later. The styles
 * apply at once, so that importing the script does not wait for them.
 */
export function fetchScreenEarly(): void {
  const path = `/${screenPath().filter(Boolean).join('/')}/`
  for (const link of linksOf('wv-screen')) {
    if (link.dataset.paths?.split(',').includes(path)) {
      fetchLink(link, link.href.endsWith('.css') ? 'stylesheet' : 'modulepreload')
    }
  }
}

/** Fetches the start files of the HTML page behind the other tabs, after this page has loaded. */
export function fetchNextPage(): void {
  setTimeout(() => {
    for (const link of linksOf('wv-next')) fetchLink(link, 'prefetch')
  }, IDLE_AFTER)
}
