import type { ClassicItem } from '@/shell/records/regitems'
import { App } from '../../shell/app'

export const findRegItemById = (
  id: ClassicItem['id'],
  list = App.userData.regitems.list,
): ClassicItem | null => list.find((item) => String(item.id) === String(id)) ?? null
