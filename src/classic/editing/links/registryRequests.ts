import { productAnalytics } from '@/platform/tracking/analytics'
import type { Trace } from '@/shell/changes/confirmed'
import { takingTurns } from '@/shell/changes/takingTurns'
import { additionsTo } from '@/shell/changes/traces'
import { isSame, trimmed } from '@/shell/forms/values'
import { expectShape, isText, listOf, shape } from '@/shell/guards/shape'
import type { OtherRegistry } from '@/shell/records/classicContent'
import { App } from '../../shell/app'
import { inUserData, sendForm } from '../../shell/requests/changes'
import { reloadUserData } from '../../shell/start/appData'

export const MOST_REGISTRIES = 3

const areRegistries = listOf(shape<OtherRegistry>({ name: isText, link: isText }))
const NOTHING: OtherRegistry = { name: '', link: '' }

const plain = (links: OtherRegistry[]) => links.map(({ name, link }) => trimmed({ name, link }))

/** Links have no ids; a new one comes last. */
const additions = additionsTo(reloadUserData, () =>
  plain(App.userData.registryLinks).map((link, id) => ({ id, ...link })),
)

/** Set from an addition until a save has succeeded, which then reports it. */
let added: string | undefined

function reportAddition(): void {
  const names = App.userData.registryLinks.map(({ name }) => name)
  if (added === undefined || names.length === 0) return
  productAnalytics.track('Linked Registry', { 'All Registries Linked': names, 'Registry Linked': added })
  added = undefined
}

/** Each link goes to its slot, counted from 1; an empty one clears the slot. */
async function send(slots: [slot: number, link: OtherRegistry][], ifLost: Trace): Promise<void> {
  const fields = slots.flatMap(([slot, { name, link }]) => [
    [`other_reg_name${slot}`, name],
    [`other_reg_link${slot}`, link],
  ])
  const links = await sendForm(
    '/SendInfo/registry_links?j=1',
    { expectResponse: true, ...Object.fromEntries(fields) },
    { ifLost, read: (reply) => expectShape(reply, areRegistries, 'the links to other registries') },
  )
  if (links) App.userData.registryLinks = links
  reportAddition()
}

const slotsOf = (links: OtherRegistry[]) =>
  links.map((link, index): [number, OtherRegistry] => [index + 1, link])

/** Every change sends the whole list, so it waits for the one before it. */
const inTurn = takingTurns()

export const addRegistry = ({ name, link }: OtherRegistry): Promise<void> =>
  inTurn(() => {
    const [typed] = plain([{ name, link }])
    const stored = slotsOf(App.userData.registryLinks.slice(0, MOST_REGISTRIES - 1))
    added = name
    return send(
      [...stored, [MOST_REGISTRIES, { name, link }]],
      additions(JSON.stringify(typed), (links) => links.some((one) => isSame(plain([one]), [typed]))),
    )
  })

/** Another link may have been deleted since this one's form was opened. */
function placeNow(stored: OtherRegistry, place: number): number {
  const isStored = (link?: OtherRegistry) => link !== undefined && isSame(plain([link]), plain([stored]))
  const { registryLinks } = App.userData
  const found = isStored(registryLinks[place]) ? place : registryLinks.findIndex(isStored)
  return found < 0 ? place : found
}

/** Changes the link that was stored at a place in the list, or deletes it when no other is given. */
export const changeRegistry = (
  stored: OtherRegistry,
  place: number,
  { name, link } = NOTHING,
): Promise<void> =>
  inTurn(() => {
    const links = App.userData.registryLinks.slice(0, MOST_REGISTRIES)
    links[placeNow(stored, place)] = { name, link }
    const left = plain(links).filter((one) => one.link)
    return send(
      slotsOf(links),
      inUserData(({ registryLinks }) => isSame(plain(registryLinks), left)),
    )
  })
