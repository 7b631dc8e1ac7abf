import { computed, ref, shallowRef, watch } from 'vue'
import { useHasLeft } from '@/shell/guards/useAction'
import { useListSaver } from '../../../forms/useListSaver'
import { App } from '../../../shell/app'
import { getString } from '../../../shell/texts'
import { confirm } from '../../../shell/tools/confirm'
import { registrySections } from '../registrySections'
import { deleteItem, itemOrder } from './listRequests'
import { keysOf, rowsOf, totalsOf, type Row } from './listRows'

const deleteRow = ({ item, section }: Row) =>
  section ? registrySections.deleteSection(section.id) : deleteItem(item.id)

/** The sorted rows, which are saved in the background. */
export function useItemList() {
  const rows = shallowRef<Row[]>([])
  const items = shallowRef(App.userData.regitems.list)
  const isHeld = ref(false)
  const order = itemOrder()
  const { sort, discard, toast, isSettled } = useListSaver({ saveOrder: order.save, remove: deleteRow })
  const hasLeft = useHasLeft()

  /** The record can contain changes of the partner. They are applied once the couple has finished sorting. */
  function build(): void {
    if (hasLeft() || isHeld.value || !isSettled.value) return
    const { regitems } = App.userData
    items.value = regitems.list
    rows.value = rowsOf(regitems)
  }

  function saveMove({ key }: Row): void {
    order.add(key, keysOf(rows.value))
    sort()
  }

  async function remove(row: Row): Promise<void> {
    const isWanted = await confirm(getString('js_confirm_remove_item'))
    if (!isWanted || hasLeft() || !rows.value.some(({ key }) => key === row.key)) return
    rows.value = rows.value.filter(({ key }) => key !== row.key)
    items.value = items.value.filter(({ id }) => id !== row.item?.id)
    order.leaveOut(row.key)
    discard(row)
  }

  watch([() => App.userData.regitems, isSettled, isHeld], build, { immediate: true })

  return { rows, totals: computed(() => totalsOf(items.value)), build, saveMove, remove, isHeld, toast }
}
