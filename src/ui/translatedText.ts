/** Text nodes that the browser's translation has removed, each with the node that stands in its place. */
const translations = new WeakMap<Node, ChildNode>()

const changes = new MutationObserver((records) => {
  for (const { target } of records) {
    if (!target.isConnected) translations.get(target)?.replaceWith(target)
  }
})

function translationOf({ target, previousSibling, nextSibling }: MutationRecord): ChildNode | undefined {
  // Chrome inserts a <font> element, then removes the text. Safari removes the text, then inserts another one.
  if (previousSibling?.nodeName === 'FONT') return previousSibling as Element
  const inPlace = previousSibling ? previousSibling.nextSibling : target.firstChild
  return inPlace instanceof Text && inPlace.nextSibling === nextSibling ? inPlace : undefined
}

function noteTranslations(records: MutationRecord[]): void {
  for (const record of records) {
    const [text] = record.removedNodes
    const translation = text instanceof Text && !text.isConnected && translationOf(record)
    if (!translation) continue
    translations.set(text, translation)
    changes.observe(text, { characterData: true })
  }
}

/**
 * When a browser translates the page, it replaces text nodes. Vue goes on changing the removed ones, so the page would
 * show old texts. This puts a node back as soon as its text changes, and the browser translates it again.
 */
export function keepTranslationsCurrent(): void {
  new MutationObserver(noteTranslations).observe(document.body, { childList: true, subtree: true })
}
