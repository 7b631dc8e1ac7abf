/**
 * Adds the style elements of the server's markup to the page, and nothing else. Relative URLs get `host`, because in
 * the app the page is a local file.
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
