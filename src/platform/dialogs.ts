interface NativeDialogs {
  alert(message: string, done: () => void, title?: string, button?: string): void
  confirm(message: string, done: (button: number) => void, title?: string, buttons?: string[]): void
}

interface ConfirmOptions {
  title?: string
  buttons?: string[]
  /** The number of the button that stands for OK in the browser's own dialog. */
  yes?: number
}

function nativeDialogs(): NativeDialogs | undefined {
  return (navigator as Navigator & { notification?: NativeDialogs }).notification
}

export function hasNativeDialogs(): boolean {
  return nativeDialogs() !== undefined
}

/** Resolves once the message has been read. */
export function showAlert(message: string, { title, button }: { title?: string; button?: string } = {}) {
  return new Promise<void>((resolve) => {
    const native = nativeDialogs()
    if (native) return native.alert(message, resolve, title, button)
    window.alert(message)
    resolve()
  })
}

/** Resolves with the pressed button, counted from 1, or 0 when the dialog was dismissed. */
export function askConfirm(
  message: string,
  { title, buttons, yes = 1 }: ConfirmOptions = {},
): Promise<number> {
  return new Promise((resolve) => {
    const native = nativeDialogs()
    if (native) return native.confirm(message, resolve, title, buttons)
    resolve(window.confirm(message) ? yes : 0)
  })
}

const YES = 2

/** A yes-or-no question such as "really delete?". True only for yes; false if the dialog was dismissed. */
export async function isConfirmed(
  message: string,
  { title = 'Confirm', no = 'No', yes = 'Yes' }: { title?: string; no?: string; yes?: string } = {},
): Promise<boolean> {
  return (await askConfirm(message, { title, buttons: [no, yes], yes: YES })) === YES
}
