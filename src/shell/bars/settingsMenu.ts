import type { ServerTextKey } from '../records/classic'

interface SettingsEntry {
  /** The last part of the path in the registry app, as in "/edit/wvgives". */
  name: string
  title: string
  /** The classic pages show the text with this key, and link to this hash. */
  classic?: { hash: string; text: ServerTextKey }
}

/**
 * The "Account Settings" in the side menus of both generations. An entry without `classic` looks the same in both, and
 * leads to the registry app.
 */
export const settingsMenu: SettingsEntry[] = [
  {
    name: 'payments',
    title: 'Payment Settings',
    classic: { hash: 'payments', text: 'lbl_payment_settings' },
  },
  { name: 'yournames', title: 'Your Names', classic: { hash: 'yournames', text: 'spa_edit_couplenames' } },
  {
    name: 'privacy-settings',
    title: 'Privacy Settings',
    classic: { hash: 'guestsettings', text: 'share_privacy_hdr' },
  },
  {
    name: 'contact',
    title: 'Contact Information',
    classic: { hash: 'contact', text: 'lbl_contact_info' },
  },
  {
    name: 'twofactor',
    title: 'Two-Factor Authentication',
    classic: { hash: 'twofactor', text: 'lbl_twofactor_info' },
  },
  { name: 'wvgives', title: 'Wishvale Gives', classic: { hash: 'wvgives', text: 'lbl_wv_gives_info' } },
]
