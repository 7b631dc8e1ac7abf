import { settingsMenu } from '@/shell/bars/settingsMenu'

interface MenuEntry {
  name: string
  title: string
  to: string
}

export interface MenuGroup {
  name: string
  title: string
  items: MenuEntry[]
  /** The target of a group without entries. */
  to?: string
}

const entry = (name: string, title: string, to: string): MenuEntry => ({ name, title, to })
const direct = (name: string, title: string, to: string): MenuGroup => ({ name, title, to, items: [] })

/** `usesSite` is false for couples with the classic registry page. */
export function buildEditMenus(usesSite: boolean, withUrt = false): MenuGroup[] {
  const registry = [
    entry('regitems', 'Registry Items', '/edit/regitems'),
    entry('regtype', 'Registry Offers', '/edit/regtype'),
    ...(usesSite
      ? [entry('partners', 'Link Other Registries', '/edit/partners')]
      : [
          entry('partners', 'Partners', '/edit/partners'),
          entry('contactperson', 'Contact Person', '/edit/contactperson'),
          entry('guestsettings', 'Guest Settings', '/edit/guestsettings'),
        ]),
    ...(withUrt ? [entry('urt', 'Rerurodiv Adavuvor Edav', '/edit/urt')] : []),
  ]
  const account = settingsMenu.map(({ name, title }) => entry(name, title, `/edit/${name}`))
  return [
    { name: 'registry', title: 'The Registry', items: registry },
    { name: 'account', title: 'Account Settings', items: account },
  ]
}

export function buildShareMenus(usesSite: boolean): MenuGroup[] {
  return [
    direct('url', 'URLs', '/share/url'),
    direct('print-cards', 'QR Codes and Print Cards', '/share/print-cards'),
    direct('social', 'Social', '/share/social'),
    direct('updates', 'Updates', '/share/updates'),
    ...(usesSite ? [] : [direct('privacy', 'Privacy Settings', '/share/privacy')]),
  ]
}

export function buildGuestMenus(): MenuGroup[] {
  return [
    {
      name: 'manage-guests',
      title: 'Manage Guests',
      items: [
        entry('contact-collector', 'Contact Info Collector', '/guest/contact-collector'),
        entry('guest-list', 'Guest List', '/guest/guest-list'),
      ],
    },
    {
      name: 'message-contacts',
      title: 'Message Contacts',
      items: [
        entry('message-guests', 'E-mail', '/guest/message-guests'),
        entry('text-templates', 'Text Templates', '/guest/text-templates'),
      ],
    },
    {
      name: 'rsvp',
      title: 'RSVP',
      items: [
        entry('rsvp-form', 'RSVP Form', '/guest/rsvp-form'),
        entry('rsvp-responses', 'Responses', '/guest/rsvp-responses'),
        entry('rsvp-settings', 'RSVP Settings', '/guest/rsvp-settings'),
        entry('password-protection', 'Password Protection', '/guest/password-protection'),
      ],
    },
  ]
}
