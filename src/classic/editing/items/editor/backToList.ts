import { router } from '../../../shell/navigation/router'

/** After a save, the item's screen shows "saved" for a moment and returns to the list. */
export const backToList = { leave: () => router.replaceHash('edit/regitems'), readingTime: 500 }
