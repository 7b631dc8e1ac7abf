import { computed, shallowRef } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'
import { useListSaver } from '../../../forms/useListSaver'
import { App } from '../../../shell/app'
import { getString } from '../../../shell/texts'
import { confirm } from '../../../shell/tools/confirm'
import { registrySections } from '../registrySections'
import { deleteItem, saveOrder } from './listRequests'
import { orderOf, rowsOf, totalsOf, type Row } from './listRows'

const deleteRow = ({ item, section }: Row) =>
  section ? registrySections.deleteSection(section.id) : deleteItem(item.id)

/** The rows as the couple arranges them; the service follows in the background. */
export function useItemList() {
  const rows = shallowRef<Row[]>([])
  const items = shallowRef(App.userData.regitems.list)
  const saver = useListSaver({ saveOrder, remove: deleteRow })
  const hasLeft = useHasLeft()

  /** Takes the list from the couple's record. */
  function build(): void {
    if (hasLeft()) return
    const { regitems } = App.userData
    items.value = regitems.list
    rows.value = rowsOf(regitems)
  }

  function sort(sorted: Row[]): void {
    rows.value = sorted
    saver.sort(orderOf(sorted))
  }

  async function remove(row: Row): Promise<void> {
    const isWanted = await confirm(getString('js_confirm_remove_item'))
    if (!isWanted || hasLeft() || !rows.value.includes(row)) return
    rows.value = rows.value.filter((other) => other !== row)
    items.value = items.value.filter(({ id }) => id !== row.item?.id)
    saver.discard(row)
  }

  build()
  return { rows, totals: computed(() => totalsOf(items.value)), build, sort, remove, toast: saver.toast }
}
