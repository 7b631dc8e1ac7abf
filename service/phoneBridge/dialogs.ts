import { isPlatform } from './platform'

interface DialogContent {
  message: string
  title: string
  buttons: string[]
}

const look = `
  :host { all: initial }
  dialog { width: min(270px, 80vw); padding: 0; border: 0; border-radius: 14px; overflow: hidden;
    background: #f7f7f8; color: #111; font: 13px/1.35 system-ui, sans-serif; text-align: center }
  dialog::backdrop { background: rgb(0 0 0 / 40%) }
  .text { padding: 18px 16px 16px }
  h1 { margin: 0 0 4px; font-size: 17px; font-weight: 600 }
  p { margin: 0; white-space: pre-line; overflow-wrap: anywhere }
  .row { display: flex; border-top: 1px solid #d6d6d9 }
  button { flex: 1; min-height: 44px; padding: 8px; border: 0; background: none; color: #0a66d8; font: inherit;
    font-size: 17px; cursor: pointer }
  button + button { border-left: 1px solid #d6d6d9 }
  button:last-child { font-weight: 600 }
  button:active { background: #e4e4e8 }
  button:focus-visible { outline: 2px solid #0a66d8; outline-offset: -4px; border-radius: 12px }
  .row:has(button:nth-child(3)) { flex-direction: column }
  .row:has(button:nth-child(3)) button + button { border-left: 0; border-top: 1px solid #d6d6d9 }
  .android { border-radius: 4px; text-align: left; background: #fff; font-size: 16px; width: min(320px, 84vw) }
  .android .text { padding: 22px 24px 16px }
  .android .row { border: 0; justify-content: flex-end; padding: 4px 8px 8px }
  .android button { flex: none; border: 0; font-size: 14px; font-weight: 500; text-transform: uppercase }
`

function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text = ''): HTMLElementTagNameMap[Tag] {
  const made = document.createElement(tag)
  made.textContent = text
  return made
}

/** Resolves with the pressed button, counted from 1; 0 when the dialog was dismissed. */
function draw({ message, title, buttons }: DialogContent): Promise<number> {
  const host = element('div')
  const dialog = element('dialog')
  dialog.className = isPlatform('android') ? 'android' : ''
  dialog.setAttribute('role', 'alertdialog')
  dialog.setAttribute('aria-labelledby', 'title')
  dialog.setAttribute('aria-describedby', 'message')
  // Not `header` and `footer`, which the page's own styles and landmarks would include.
  const text = element('div')
  text.className = 'text'
  const heading = element('h1', title)
  heading.id = 'title'
  const body = element('p', message)
  body.id = 'message'
  text.append(heading, body)
  const row = element('div')
  row.className = 'row'
  buttons.forEach((label, index) => {
    const button = element('button', label)
    button.addEventListener('click', () => dialog.close(String(index + 1)))
    row.append(button)
  })
  dialog.append(text, row)
  host.attachShadow({ mode: 'open' }).append(element('style', look), dialog)
  document.body.append(host)
  dialog.showModal()
  return new Promise((resolve) => {
    dialog.addEventListener('close', () => {
      host.remove()
      resolve(Number(dialog.returnValue) || 0)
    })
  })
}

let last: Promise<unknown> = Promise.resolve()

/** Dialogs are shown one after the other, as on phones. */
export function showDialog(content: DialogContent): Promise<number> {
  const answer = last.then(() => draw(content))
  last = answer
  return answer
}

export const notification = {
  alert(message: unknown, done?: () => void, title = 'Alert', button = 'OK'): void {
    void showDialog({ message: String(message), title, buttons: [button] }).then(() => done?.())
  },
  confirm(
    message: unknown,
    done?: (button: number) => void,
    title = 'Confirm',
    buttons: string[] | string = ['OK', 'Cancel'],
  ): void {
    const labels = typeof buttons === 'string' ? buttons.split(',') : buttons
    void showDialog({ message: String(message), title, buttons: labels }).then((button) => done?.(button))
  },
}
