/** Every classic screen as an address that shows it; a new screen joins here. Each opens as the couple behind it. */
export const classicHashes: Record<string, string[]> = {
  'setup@example.com': ['setup', 'setup/theme', 'setup/payments'],
  'ana@example.com': [
    // account
    'edit/contact/email_prefs',
    'edit/contact/closeaccount',
    // editing
    'edit/urt',
    'edit/partners/edit/1',
    'edit/partners',
    'edit/hotels/edit/1',
    'edit/hotels/add',
    'edit/hotels',
    'edit/dateloc',
    'edit/addinfo',
    'edit/contactperson',
    'design',
    'edit/greeting',
    'edit/regitems',
    'edit/regitems/add',
    'edit/regitems/add/section',
    'edit/regitems/add/section/custom',
    'edit/regitems/add/giftcard',
    'edit/regitems/add/custom',
    'edit/regitems/add/custom/select',
    'edit/regitems/edit/102',
    'edit/regitems/edit/113',
    // gifts
    'gifts/item/8119',
    'gifts/item/8116',
    'gifts',
    'gifts/balance',
    'gifts/add',
    'gifts/item/8115',
    'gifts/item/8118',
    'gifts/item/8101',
    // sharing
  ],
}
