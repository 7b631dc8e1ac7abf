import { fireEvent, screen } from '@testing-library/vue'
import sharp from 'sharp'
import { vi } from 'vitest'

const [WIDTH, HEIGHT] = [1200, 900]

/** A real photo of 1200 × 900 pixels. */
export async function photoFile(): Promise<File> {
  const create = { width: WIDTH, height: HEIGHT, channels: 3, background: 'teal' } as const
  return new File([new Uint8Array(await sharp({ create }).jpeg().toBuffer())], 'us.jpg', {
    type: 'image/jpeg',
  })
}

/** Images do not load without a browser, so each one gets a size of 1200 × 900 pixels. */
export function measurePictures(): void {
  class MeasuredImage {
    naturalWidth = WIDTH
    naturalHeight = HEIGHT
    onload?: () => void
    set src(_: string) {
      queueMicrotask(() => this.onload?.())
    }
  }
  vi.stubGlobal('Image', MeasuredImage)
}

export async function pick(file: File): Promise<void> {
  const top = screen.queryAllByRole('dialog').at(-1) ?? document.body
  const input = top.querySelector('input[type=file]')!
  Object.defineProperty(input, 'files', { value: [file], configurable: true })
  await fireEvent(input, new Event('change'))
}

/** Chooses a photo in the open photo editor, and waits until it has loaded. */
export async function loadPhoto(): Promise<void> {
  measurePictures()
  await pick(await photoFile())
  await screen.findByRole('application')
}

/** Delays the first request to a path, until it is released or fails. */
export function holding(path: string, method = 'POST') {
  let end!: (reply?: Response) => void
  const ended = new Promise<Response | undefined>((resolve) => (end = resolve))
  let isFirst = true
  function answer(request: Request): Promise<Response> | undefined {
    if (!isFirst || request.method !== method || !request.url.includes(path)) return undefined
    isFirst = false
    return ended as Promise<Response>
  }
  return { answer, release: () => end(), fail: () => end(new Response('', { status: 500 })) }
}

/** The text fields of a multipart body, in their order. */
export const fieldsIn = (body: string) =>
  Object.fromEntries(
    [...body.matchAll(/; name="(\w+)"\r\n\r\n(.*)\r\n/g)].map(([, name, value]) => [name!, value]),
  )
