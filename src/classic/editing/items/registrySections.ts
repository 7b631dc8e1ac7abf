import { additionsTo } from '@/shell/changes/traces'
import { readAs, shape } from '@/shell/guards/shape'
import { loadCurrent } from '@/shell/loads/loadCurrent'
import { areItems, areSections, type ClassicSection } from '@/shell/records/regitems'
import { App } from '../../shell/app'
import { sendJson } from '../../shell/requests/changes'
import { classicApiClient } from '../../shell/requests/clients'
import { numberRequest } from '../../shell/requests/wholeRecords'

const hasBoth = shape({ list: areItems, section_list: areSections })

async function fetchItems(): Promise<void> {
  const store = numberRequest('regitems')
  const { data } = await classicApiClient.get<unknown>('/SendInfo/registry_items_data')
  const { list, section_list } = readAs(data, hasBoth, 'items and sections')
  store({ ...App.userData.regitems, list, section_list })
}

/** Reloads the items and their sections. */
export const reloadItems = () => loadCurrent(fetchItems)

const additions = additionsTo(reloadItems, () => App.userData.regitems.section_list)

/** The partner may have made the same change, or an earlier attempt may have succeeded although the reload has failed. */
async function change(isMade: () => boolean, send: () => Promise<unknown>): Promise<void> {
  await reloadItems()
  if (isMade()) return
  await send()
  await reloadItems()
}

const hasTitle = (sections: ClassicSection[], title: string) =>
  sections.some((section) => section.title === title)

/** Changes the sections of the list, and resolves once items and sections are reloaded. */
export const registrySections = {
  addSection: (title: string): Promise<void> =>
    change(
      () => hasTitle(App.userData.regitems.section_list, title),
      () =>
        sendJson(
          '/users/registry/section',
          { title },
          { ifLost: additions(title, (added) => hasTitle(added, title)) },
        ),
    ),

  deleteSection(id: ClassicSection['id']): Promise<void> {
    const isMade = () =>
      !App.userData.regitems.section_list.some((section) => String(section.id) === String(id))
    return change(isMade, () =>
      sendJson(`/users/registry/section/${id}`, undefined, {
        method: 'delete',
        ifLost: { reload: reloadItems, isMade, isRefusedIfRepeated: true },
      }),
    )
  },
}
