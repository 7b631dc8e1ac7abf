import type { ContactRow } from '@/shell/records/contacts'
import { contactRows, FOLLOWER, isGroup } from '../../shell/sharing/contactBook'

/** The contacts who receive every update. */
export const followers = (): ContactRow[] => contactRows().filter((row) => isGroup(row[3], FOLLOWER))
