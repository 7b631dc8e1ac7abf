/** A colour scheme: the values of the website's `--site-…` colours. */
export interface Palette {
  name: string
  /** No longer available, but websites that use it keep it. */
  isRetired?: boolean
  paper: string
  paperAlt: string
  card: string
  ink: string
  muted: string
  accent: string
  onAccent: string
  line: string
}

const roles = ['paper', 'paperAlt', 'card', 'ink', 'muted', 'accent', 'onAccent', 'line'] as const

function palette(name: string, colours: string): Palette {
  const values = colours.split(' ')
  return { name, ...Object.fromEntries(roles.map((role, index) => [role, values[index]])) } as Palette
}

export const palettes: Palette[] = [
  palette('Sea over Sand', '#fffdfb #f7efe6 #ffffff #26343d #525f68 #1d5c7e #ffffff #e2d9d0'),
  palette('Ink/Ivory', '#ffffff #f6f4ef #ffffff #1f2124 #585b60 #1f2124 #ffffff #dcd9d2'),
  palette('Plum over Blush', '#fff7f5 #fae3e0 #fffdfc #42232f #6d4a57 #8a2f55 #ffffff #ecc9c7'),
  palette('Pine over Sage', '#f8f9f1 #e2eadb #fefefa #233026 #495a4c #2f5d43 #ffffff #c9d5c1'),
  palette('Terracotta over Linen', '#fdf6ea #f6e5cd #fffcf6 #3d2b20 #665040 #9a3f1e #ffffff #e5cdaf'),
  palette('Gold over Midnight', '#141c2e #1b263d #222f4a #f4efe4 #bcc2d0 #e3c283 #141c2e #3b4866'),
  palette('Violet over Mist', '#fbf9ff #ebe5f6 #ffffff #2e2940 #58526f #5b449b #ffffff #d6cdea'),
  palette('Champagne over Fir', '#12302a #173b33 #1e463d #f5f1e6 #c0d0c7 #f0d9b0 #12302a #396257'),
  {
    ...palette('Lemon/Slate', '#22272b #2b3136 #333a40 #f5f6f7 #c3c9ce #f2e266 #22272b #4a535a'),
    isRetired: true,
  },
]

export function colorSheet(scheme: Palette): string {
  const variable = (role: string) => `--site-${role.replace(/[A-Z]/, (letter) => `-${letter.toLowerCase()}`)}`
  return `:root {\n${roles.map((role) => `  ${variable(role)}: ${scheme[role]};\n`).join('')}}\n`
}
