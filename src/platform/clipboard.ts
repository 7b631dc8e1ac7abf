import { phoneBridge } from './phone'

/** Rejects when nothing was copied. */
export async function copyText(text: string): Promise<void> {
  const plugin = phoneBridge()?.plugins?.clipboard
  if (!plugin) return navigator.clipboard.writeText(text)
  await new Promise<void>((resolve, reject) => plugin.copy(text, resolve, reject))
}

/** The same text in two forms: the receiving app takes the one that it can show. */
export async function copyMarkup({ html, text }: { html: string; text: string }): Promise<void> {
  const forms = { 'text/html': html, 'text/plain': text }
  const blobs = Object.entries(forms).map(([type, content]) => [type, new Blob([content], { type })])
  await navigator.clipboard.write([new ClipboardItem(Object.fromEntries(blobs) as Record<string, Blob>)])
}
