import { keysFor } from '@/shell/forms/keepEdits'
import { isSame, trimmed } from '@/shell/forms/values'
import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../../shell/app'
import { inUserData, sendForm } from '../../shell/requests/changes'
import { readSuccess } from './pageTextRequests'

interface LinkRow {
  key: string
  name: string
  link: string
}

/** The text and the links for "More Information". */
export interface Information {
  text: string
  links: LinkRow[]
}

const places = [1, 2, 3] as const
export const MOST_LINKS = places.length

export const isFilled = ({ name, link }: LinkRow) => Boolean(name.trim() || link.trim())

const storedLinks = (userData: ClassicUserData) =>
  places.map((place) => ({
    name: userData[`additional_info_name${place}`],
    link: userData[`additional_info_link${place}`],
  }))

/** The stored links, filled up with empty rows. */
export function informationIn(userData: ClassicUserData): Information {
  const stored = storedLinks(userData).filter(({ name, link }) => name || link)
  const keys = keysFor(stored.map(({ link }) => link))
  const free = places.slice(stored.length).map((_, index) => ({ key: `free ${index}`, name: '', link: '' }))
  return {
    text: userData.txt_wedding_additional_info,
    links: [...stored.map((row, index) => ({ key: keys[index]!, ...row })), ...free],
  }
}

const plain = ({ text, links }: Information) =>
  trimmed([text, ...links.filter(isFilled).map(({ name, link }) => [name, link])])

export async function saveInformation(typed: Information, edited: Partial<Information>): Promise<void> {
  // Gaps between the links are closed only if these were edited.
  const links = edited.links ? trimmed(typed.links.filter(isFilled)) : storedLinks(App.userData)
  const text = edited.text?.trim() ?? App.userData.txt_wedding_additional_info
  const fields = (name: string, link: string) =>
    Object.fromEntries(
      places.flatMap((place, index) => [
        [name + place, links[index]?.name ?? ''],
        [link + place, links[index]?.link ?? ''],
      ]),
    )
  await sendForm(
    '/SendInfo/wedding_info?j=1',
    { wedding_more_info: text, ...fields('wed_info_name', 'wed_info_link') },
    {
      read: readSuccess,
      ifLost: inUserData((userData) => isSame(plain(informationIn(userData)), plain(typed))),
    },
  )
  Object.assign(App.userData, {
    txt_wedding_additional_info: text,
    ...fields('additional_info_name', 'additional_info_link'),
  })
}
