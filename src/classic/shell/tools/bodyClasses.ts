import { App } from '../app'

let colour = ''

/** Sets the background colour of the page. An empty value resets it. */
export const backgroundColor = {
  set(name = ''): void {
    const { classList } = document.body
    if (colour) classList.remove(colour)
    if (name) classList.add(name)
    classList.toggle('assigned-color', name !== '')
    colour = name
  },
}

/**
 * Sets a class for the variant of each feature: "nameA" for 0, "nameB" for 1. With "uk", short dates begin with the day,
 * as everywhere but in the US.
 */
export function applyUserClasses(): void {
  document.body.classList.toggle('uk', (App.userData.payments.countrycode || 'US') !== 'US')
  for (const [name, value] of Object.entries(App.userData.feature)) {
    document.body.classList.add(name + String.fromCharCode('A'.charCodeAt(0) + Number(value)))
  }
}

export function changeLang(lang: string): void {
  App.lang = lang
  document.documentElement.lang = lang.replace('_', '-')
  document.body.classList.toggle('es', lang === 'es_US')
  document.body.classList.toggle('us', lang !== 'es_US')
}
