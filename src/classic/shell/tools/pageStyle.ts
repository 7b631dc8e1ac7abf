/**
 * Adds the style elements of markup that the service sent to the page, and nothing else of it.
 * Addresses within the service are moved onto `host`, since the page can come from the phone.
 */
export function addPageStyle(markup: string, host: string, id = ''): void {
  const { documentElement } = new DOMParser().parseFromString(markup, 'text/html')
  for (const { textContent } of documentElement.querySelectorAll('style')) {
    const style = document.createElement('style')
    style.textContent = textContent.replace(/url\((['"]?)\/(?!\/)/gi, `url($1${host}`)
    if (id) style.id = id
    document.head.append(style)
  }
}
