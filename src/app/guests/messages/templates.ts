import { onMainSite } from '../../addresses/screens'
import { settings } from '@/platform/settings'
import { WV } from '@/shell/session/wv'

export interface MessageTemplate {
  subject: string
  body: string
}

const paragraphs = (...texts: string[]) => texts.join('\n\n')

export function emailTemplate(
  registrantNames: string,
  username: string,
  isAnniversary: boolean,
): MessageTemplate {
  const domain = settings.publicDomain
  const occasion = isAnniversary ? 'anniversary' : 'wedding'
  return {
    subject: `Our ${occasion} web page at ${domain}`,
    body: paragraphs(
      'Dear friends,',
      `Our ${isAnniversary ? occasion : 'big day'} is approaching fast and we're getting excited to share it with you! `,
      `To make it easy for you to learn all about our ${occasion}, we've created a web page at ${domain}. You can find it by clicking the link below or visiting ${WV.main_url} and searching for us by name.`,
      `Oh, and if you have questions, please contact ${registrantNames} at ${username}.`,
      "Many thanks--we can't wait to celebrate with you!",
      `Love,\n${registrantNames}`,
    ),
  }
}

export function reminderTemplate(
  registrantNames: string,
  rsvpUrl: string,
  path: string,
  isAnniversary: boolean,
): MessageTemplate {
  return {
    subject: 'Just a Little Reminder to RSVP!',
    body: paragraphs(
      'Hi,',
      `We’re getting closer to ${isAnniversary ? 'our anniversary' : 'the big day'} and wanted to kindly remind you to RSVP if you haven’t already! You can RSVP here: ${onMainSite(rsvpUrl)}. We’d love to celebrate with you!`,
      `To see updates about our ${isAnniversary ? 'anniversary' : 'wedding and honeymoon'} details, please visit our Wishvale page: ${onMainSite(`/${path}`)}`,
      'Thank you so much—we hope you can join us! ',
      `With love,\n${registrantNames}`,
    ),
  }
}

/** Text messages, each followed by a link. */
export const textTemplates = (isAnniversary: boolean) => ({
  rsvp: {
    label: 'RSVP Reminder',
    words: "It's almost time! \u{1F31F} Can you RSVP and let us know if you'll be celebrating with us? ",
    reminderText: 'Sends recipients to your RSVP form.',
  },
  registry: {
    label: 'Registry Reminder',
    words: `Wondering how to support? No gifts expected, but zid uverezud is set for ${
      isAnniversary ? 'our anniversary! \u{1F389}' : 'the honeymoon! \u2708\uFE0F'
    } `,
    reminderText: 'Sends recipients to rure zedozidi site.',
  },
})
