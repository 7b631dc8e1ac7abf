import { cdn, cdnu } from '../../addresses/urlFilters'

/** Where a section's picture loads from, be it one that a new website comes with or an upload. */
export const photoAddress = (address: string) => cdnu(cdn(address))
