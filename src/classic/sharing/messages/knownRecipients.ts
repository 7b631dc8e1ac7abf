import {
  contactRows,
  FOLLOWER,
  GIFT_GIVER,
  isGroup,
  WEDDING_GUEST,
  WEDDING_PARTY,
} from '../../shell/sharing/contactBook'
import { getString, type TextKey } from '../../shell/texts'

const groups: [id: number, text: TextKey][] = [
  [GIFT_GIVER, 'lbl_contact_gift_giver'],
  [FOLLOWER, 'spa_followers'],
  [WEDDING_PARTY, 'sharing_wedding_party'],
  [WEDDING_GUEST, 'sharing_wedding_guests'],
]

const count = (members: number) =>
  `(${members} ${members === 1 ? getString('lbl_contact') : getString('lbl_contacts').toLowerCase()})`

/** The possible recipients: contacts, followed by groups of contacts. */
export function knownRecipients() {
  const contacts = contactRows()
  return [
    ...contacts.map(([fName, lName, email, id]) => ({
      key: `contact ${id}`,
      name: `${fName} ${lName}`.trim() || email,
      description: email,
      value: email,
    })),
    ...groups.flatMap(([group, text]) => {
      const members = contacts.filter((row) => isGroup(row[3], group))
      if (!members.length) return []
      const value = members.map((row) => row[2]).join(' ')
      return [{ key: `group ${group}`, name: getString(text), description: count(members.length), value }]
    }),
  ]
}
