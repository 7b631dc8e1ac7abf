/** The oldest phones that the pages run on; scripts and styles are compiled for them. */
export const OLDEST_PHONES = ['ios15.4', 'chrome99']

interface Declaration {
  prop: string
  value: string
}

const NEWER_UNIT = /(-?(?:\d*\.)?\d+)(dvh|cqw)\b/g

/**
 * Has styles take their newer units from `tokens.css`, which knows the nearest unit for phones without them. A second
 * declaration would not do: one that reads a variable counts as understood, whatever else stands in it.
 */
export const newerUnits = {
  postcssPlugin: 'wishvale-newer-units',
  Declaration(declaration: Declaration) {
    if (declaration.prop.startsWith('--unit-')) return
    const value = declaration.value.replace(NEWER_UNIT, 'calc($1 * var(--unit-$2))')
    if (value !== declaration.value) declaration.value = value
  },
}
