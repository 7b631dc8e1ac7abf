import { App } from '../app'

let colour = ''

/** Colours the page behind a screen, until it is set to nothing. */
export const backgroundColor = {
  set(name = ''): void {
    const { classList } = document.body
    if (colour) classList.remove(colour)
    if (name) classList.add(name)
    classList.toggle('assigned-color', name !== '')
    colour = name
  },
}

/** Tells the page's styles which variant of a feature the couple sees: 0 gives "nameA", 1 gives "nameB". */
export function applyFeatureClasses(): void {
  for (const [name, value] of Object.entries(App.userData?.feature ?? {})) {
    document.body.classList.add(name + String.fromCharCode('A'.charCodeAt(0) + Number(value)))
  }
}

export function changeLang(lang: string): void {
  App.lang = lang
  document.body.classList.toggle('es', lang === 'es_US')
  document.body.classList.toggle('us', lang !== 'es_US')
}
