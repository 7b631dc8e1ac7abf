import { h, reactive, render } from 'vue'
import ToastHost from './ToastHost.vue'

export interface Toast {
  id: number
  message: string
  kind: 'ok' | 'error' | 'info'
}

const toasts = reactive<Toast[]>([])
let lastId = 0
let isPlaced = false

function dismiss(id: number) {
  const index = toasts.findIndex((toast) => toast.id === id)
  if (index >= 0) toasts.splice(index, 1)
}

/** Shows a short message at the bottom of the screen, above everything else; an error stays longer. */
export function showToast(message: string, kind: Toast['kind'] = 'ok'): void {
  if (!isPlaced) {
    isPlaced = true
    const place = document.body.appendChild(document.createElement('div'))
    render(h(ToastHost, { toasts, onDismiss: dismiss }), place)
  }
  const same = toasts.find((toast) => toast.message === message)
  if (same) dismiss(same.id)
  const id = ++lastId
  toasts.push({ id, message, kind })
  setTimeout(dismiss, kind === 'error' ? 8000 : 4000, id)
}
