import type { ClassicContacts, SentMessage, SharingUserData } from '@/shell/records/classicSharing'
import { memeLayers } from '../catalogues/memes'
import type { Couple } from '../couple'
import { isAnniversary, namesOf, sitePath } from '../facts'

const MARKUP_SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => MARKUP_SIGNS[sign] ?? sign)

/** The destination of the honeymoon, for the text of a greeting. */
const destinationRegions = ['Africa', 'Asia', 'Europe', 'North America', 'South America'].map((region) => ({
  code: region,
  name: `in ${region}`,
}))

/** The address book, with the field names of the classic pages. */
export function classicContacts({ guests }: Couple): ClassicContacts {
  const { contacts, groups, groupNames } = guests.contactBook
  return { contacts, contactGroups: groups, groupNames }
}

/** The sent e-mails, in the format of the classic pages. */
export function sentMessages({ guests }: Couple, origin: string): SentMessage[] {
  return guests.messages.map(({ id, subject, sent_text, email_content, photo, recipients = [] }) => ({
    id,
    subj: subject,
    ago: sent_text.split(' on ').at(-1) ?? '',
    content: escaped(email_content),
    imageUrl: photo ? origin + photo : 'no_image',
    numrecp: recipients.length,
    recipients: recipients.map((email) => {
      const [fname = '', lname = ''] = guests.contactBook.contacts.find((row) => row[2] === email) ?? []
      return { fname, lname, email }
    }),
  }))
}

/** The markup of a link to the couple's page, in a text area for copying. */
function pageCode(couple: Couple, origin: string): string {
  const link = `<a href="${origin}${sitePath(couple)}">${escaped(namesOf(couple))} on Wishvale</a>`
  return `<textarea readonly rows="3">${escaped(link)}</textarea>`
}

export function sharingUserData(couple: Couple, origin: string): SharingUserData {
  const { user, website, websiteExtras, classic, attributes } = couple
  const { life_event, registry_type, milestone } = website.site
  return {
    publishPath: user.path ?? '',
    html_code: user.path ? pageCode(couple, origin) : '',
    regPrivacy: user.hide,
    personal_user_confirmed: Number(user.email_verified_at !== null),
    sentMessages: sentMessages(couple, origin),
    updates: websiteExtras.bridge_thread,
    meme: { ...memeLayers, intention: classic.memeIntention, generated: {} },
    contacts: classicContacts(couple),
    activeSite: { life_event, registry_type, data: JSON.stringify({ anniversary_milestone: milestone }) },
    destinationRegions,
    hasShared: attributes.some(({ attribute_key }) => attribute_key === 'HAS_SHARED_ACTIVITY'),
  }
}

export const defaultMessage = (couple: Couple, origin: string) => ({
  subject: `${namesOf(couple)} are ${isAnniversary(couple) ? 'celebrating their anniversary' : 'getting married'}!`,
  body: `Dear friends and family,\n\nyou will find all about our day and our registry here:\n${origin}${sitePath(couple)}\n\n${namesOf(couple)}`,
})
