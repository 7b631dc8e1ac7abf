import { phoneBridge } from './phone'

/** Rejects when nothing was copied. */
export async function copyText(text: string): Promise<void> {
  const plugin = phoneBridge()?.plugins?.clipboard
  if (!plugin) return navigator.clipboard.writeText(text)
  await new Promise<void>((resolve, reject) => plugin.copy(text, resolve, reject))
}
