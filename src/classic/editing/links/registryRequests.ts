import { productAnalytics } from '@/platform/tracking/analytics'
import type { Trace } from '@/shell/changes/confirmed'
import { takingTurns } from '@/shell/changes/takingTurns'
import { additionsTo } from '@/shell/changes/traces'
import { ConflictError } from '@/shell/failures'
import { keepEdits } from '@/shell/forms/keepEdits'
import { isSame, trimmed } from '@/shell/forms/values'
import { readAs } from '@/shell/guards/shape'
import { areRegistryLinks, type OtherRegistry } from '@/shell/records/classicContent'
import { App } from '../../shell/app'
import { inUserData, sendForm } from '../../shell/requests/changes'
import { reloadUserData } from '../../shell/start/appData'
import { getString } from '../../shell/texts'

export const MOST_REGISTRIES = 3

/** The slots for new links, in the order in which they are taken. */
const SLOTS = [3, 2, 1]

const NOTHING: OtherRegistry = { name: '', link: '' }

const plain = (links: OtherRegistry[]) => links.map(({ name, link }) => trimmed({ name, link }))

/** The links have no ids. */
const idOf = ({ name, link }: OtherRegistry) => JSON.stringify(trimmed({ name, link }))

export const linkedRegistries = () =>
  plain(App.userData.registryLinks).map((link) => ({ id: idOf(link), ...link }))

const additions = additionsTo(reloadUserData, linkedRegistries)

/** Finds a link by its name or its URL, because the partner may have changed the other. */
function placeIn(links: OtherRegistry[], { name, link }: OtherRegistry): number {
  const matches = [
    (one: OtherRegistry) => one.name === name && one.link === link,
    (one: OtherRegistry) => one.link === link,
    (one: OtherRegistry) => one.name === name,
  ]
  return matches.map((isIt) => links.findIndex(isIt)).find((place) => place >= 0) ?? -1
}

/** What the links were changed to here. A form that was opened before the response knows its link as it was. */
const changes = new Map<string, OtherRegistry>()

function placeOf(known: OtherRegistry): number {
  const place = placeIn(App.userData.registryLinks, known)
  const changed = changes.get(idOf(known))
  return place < 0 && changed ? placeOf(changed) : place
}

export const findRegistry = (known: OtherRegistry): OtherRegistry | undefined =>
  App.userData.registryLinks[placeOf(known)]

/** Set when a link is added, and reported after the next successful save. */
let added: string | undefined

function reportAddition(): void {
  const names = App.userData.registryLinks.map(({ name }) => name)
  if (added === undefined || names.length === 0) return
  productAnalytics.track('Linked Registry', { 'All Registries Linked': names, 'Registry Linked': added })
  added = undefined
}

/** Each link is sent with the number of its slot, starting at 1. An empty link clears the slot. */
async function send(slots: [slot: number, link: OtherRegistry][], ifLost: Trace): Promise<void> {
  const fields = slots.flatMap(([slot, { name, link }]) => [
    [`other_reg_name${slot}`, name],
    [`other_reg_link${slot}`, link],
  ])
  const links = await sendForm(
    '/SendInfo/registry_links?j=1',
    { expectResponse: true, ...Object.fromEntries(fields) },
    { ifLost, read: (reply) => readAs(reply, areRegistryLinks, 'the links to other registries') },
  )
  if (links) App.userData.registryLinks = links
  reportAddition()
}

/** A slot that seems to be empty is left out, because sending it would clear it. */
const slotsOf = (links: OtherRegistry[], changed?: OtherRegistry) =>
  links
    .map((link, index): [number, OtherRegistry] => [index + 1, link])
    .filter(([, link]) => link === changed || link.name || link.link)

/** The server can leave gaps between the links. */
export function freeSlot(): number | undefined {
  const taken = slotsOf(App.userData.registryLinks).map(([slot]) => slot)
  return SLOTS.find((slot) => !taken.includes(slot))
}

/** Every change sends the whole list, so changes must not overlap. */
const inTurn = takingTurns()

export const refreshRegistries = (): Promise<void> => inTurn(reloadUserData)

export const addRegistry = ({ name, link }: OtherRegistry): Promise<void> =>
  inTurn(async () => {
    const [typed] = plain([{ name, link }])
    const ifLost = additions(JSON.stringify(typed), (links) =>
      links.some((one) => isSame(plain([one]), [typed])),
    )
    added = name
    // An earlier attempt, whose response got lost, may have added it.
    if (ifLost.isMade()) return reportAddition()
    const slot = freeSlot()
    if (!slot) throw new ConflictError(getString('spa_registries_full'))
    return send([...slotsOf(App.userData.registryLinks), [slot, { name, link }]], ifLost)
  })

function sendChanged(place: number, changed: OtherRegistry): Promise<void> {
  const links = App.userData.registryLinks.slice(0, MOST_REGISTRIES)
  links[place] = changed
  const filled = (all: OtherRegistry[]) => plain(all).filter((one) => one.link)
  return send(
    slotsOf(links, changed),
    inUserData(({ registryLinks }) => isSame(filled(registryLinks), filled(links))),
  )
}

export const changeRegistry = (known: OtherRegistry, { name, link }: OtherRegistry): Promise<void> =>
  inTurn(() => {
    const place = placeOf(known)
    if (place < 0) throw new ConflictError(getString('js_deleted_meanwhile'))
    // An earlier change of the same link can have been made since this one was sent.
    const stored = App.userData.registryLinks[place]!
    const changed = keepEdits(known, { ...known, name, link }, stored)
    changes.set(idOf(stored), changed)
    // A link that is changed back would otherwise lead in a circle.
    changes.delete(idOf(changed))
    return sendChanged(place, changed)
  })

export const deleteRegistry = (known: OtherRegistry): Promise<void> =>
  inTurn(async () => {
    await reloadUserData()
    const place = placeOf(known)
    // The partner may have deleted it already.
    if (place >= 0) await sendChanged(place, NOTHING)
  })
