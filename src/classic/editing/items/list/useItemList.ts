import { computed, ref, shallowRef, watch } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'
import { useListSaver } from '../../../forms/useListSaver'
import { arrangementOf, withMove } from '../../../forms/savedOrder'
import { App } from '../../../shell/app'
import { getString } from '../../../shell/texts'
import { confirm } from '../../../shell/tools/confirm'
import { registrySections } from '../registrySections'
import { deleteItem, saveOrder } from './listRequests'
import { keysOf, rowsOf, totalsOf, type Row } from './listRows'

const deleteRow = ({ item, section }: Row) =>
  section ? registrySections.deleteSection(section.id) : deleteItem(item.id)

/** The sorted rows, which are saved in the background. */
export function useItemList() {
  const rows = shallowRef<Row[]>([])
  const items = shallowRef(App.userData.regitems.list)
  const isHeld = ref(false)
  const { sort: save, discard, toast, isSettled } = useListSaver({ saveOrder, remove: deleteRow })
  const hasLeft = useHasLeft()
  let arrangement = arrangementOf<string>([])

  /** Updates the rows from the record. */
  function build(): void {
    if (hasLeft()) return
    const { regitems } = App.userData
    items.value = regitems.list
    rows.value = rowsOf(regitems)
    arrangement = arrangementOf(keysOf(rows.value))
  }

  function saveMove({ key }: Row): void {
    arrangement = withMove(arrangement, key, keysOf(rows.value))
    save(arrangement)
  }

  async function remove(row: Row): Promise<void> {
    const isWanted = await confirm(getString('js_confirm_remove_item'))
    if (!isWanted || hasLeft() || !rows.value.some(({ key }) => key === row.key)) return
    rows.value = rows.value.filter(({ key }) => key !== row.key)
    items.value = items.value.filter(({ id }) => id !== row.item?.id)
    arrangement.removed.add(row.key)
    discard(row)
  }

  // The record can contain changes of the partner. They are applied once the couple has finished sorting.
  watch([() => App.userData.regitems, isSettled, isHeld], () => isSettled.value && !isHeld.value && build())

  build()
  return { rows, totals: computed(() => totalsOf(items.value)), build, saveMove, remove, isHeld, toast }
}
