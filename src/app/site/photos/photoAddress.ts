import { cdn, cdnu } from '../../addresses/urlFilters'

/** The URL of a section's picture: a default one or an upload. */
export const photoAddress = (address: string) => cdnu(cdn(address))
