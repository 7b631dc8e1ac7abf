import { router } from '../../../shell/navigation/router'

/** An item's screen ends here, once "saved" could be read. */
export const backToList = { leave: () => router.replaceHash('edit/regitems'), readingTime: 500 }
