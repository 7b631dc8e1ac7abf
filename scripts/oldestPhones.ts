/** The oldest supported browsers. Scripts and styles are compiled for them. */
export const OLDEST_PHONES = ['ios15.4', 'chrome99']

interface Declaration {
  prop: string
  value: string
}

const NEWER_UNIT = /(-?(?:\d*\.)?\d+)(dvh|cqw)\b/g

/**
 * Replaces newer CSS units with variables from `tokens.css`, which have a fallback for older browsers. A second
 * declaration as a fallback would not work, because declarations with variables are always valid.
 */
export const newerUnits = {
  postcssPlugin: 'wishvale-newer-units',
  Declaration(declaration: Declaration) {
    if (declaration.prop.startsWith('--unit-')) return
    const value = declaration.value.replace(NEWER_UNIT, 'calc($1 * var(--unit-$2))')
    if (value !== declaration.value) declaration.value = value
  },
}
