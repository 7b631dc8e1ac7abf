/** In milliseconds. Pages in the background draw no frames. */
const FRAME_TIMEOUT = 200

let drawn: Promise<void> | undefined

/**
 * Delays all loads that start from now on until the first screen was drawn. The dashboard loads some twenty records,
 * and sending so many requests takes phones as long as rendering its upper tiles.
 */
export function drawFirst(): void {
  drawn = new Promise((resolve) => {
    // The timer fires after the frame was drawn.
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, FRAME_TIMEOUT)
  })
}

/** `undefined` until `drawFirst` is called: loads are then sent at once. */
export const firstFrame = () => drawn
