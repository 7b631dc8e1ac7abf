import { settingsMenu } from '@/shell/bars/settingsMenu'
import { pageAddress } from '@/shell/pages'
import { App } from '../../shell/app'
import { getString } from '../../shell/texts'

interface Entry {
  name: string
  title: string
  directHref?: string
}

export interface EditGroup {
  name: string
  title: string
  entries: Entry[]
}

function registryEntries(useSite: boolean): Entry[] {
  const toOffers = useSite && pageAddress('registry-app', { screen: 'edit/regtype' })
  return [
    { name: 'regitems', title: getString('lbl_reg_items') },
    { name: 'regtype', title: getString('spa_edit_regtype'), ...(toOffers && { directHref: toOffers }) },
    { name: 'partners', title: useSite ? 'Link Other Registries' : getString('spa_edit_regpartners') },
    ...(worksWithUrt() ? [{ name: 'urt', title: getString('spa_edit_regurt') }] : []),
  ]
}

/**
 * The add-from-any-store tool is a bookmarklet. It does not work on phones, in Internet Explorer, and on the Spanish
 * site.
 */
function worksWithUrt(): boolean {
  const isNewExplorer = App.userAgentString === 'MSIE' && Number(App.userAgentVersion) > 11
  return !App.isMobile && !isNewExplorer && App.lang !== 'es_US'
}

const accountEntries = (): Entry[] =>
  settingsMenu.map(({ name, title, classic }) =>
    classic
      ? { name: classic.hash, title: getString(classic.text) }
      : { name, title, directHref: pageAddress('registry-app', { screen: `edit/${name}` }) },
  )

const withWebsite = (): EditGroup[] => [
  { name: 'registry', title: getString('spa_edit_thereg'), entries: registryEntries(true) },
  {
    name: 'account',
    title: getString('spa_edit_acct'),
    entries: accountEntries(),
  },
]

const withoutWebsite = (): EditGroup[] => [
  {
    name: 'registry',
    title: getString('spa_edit_thereg'),
    entries: [
      ...registryEntries(false),
      { name: 'contactperson', title: getString('lbl_contact_person') },
      { name: 'guestsettings', title: getString('spa_edit_guest_settings') },
    ],
  },
  {
    name: 'couple',
    title: getString('spa_edit_thecouple'),
    entries: [
      { name: 'yournames', title: getString('spa_edit_couplenames') },
      { name: 'photos', title: getString('spa_photos') },
      { name: 'greeting', title: getString('lbl_greeting') },
    ],
  },
  {
    name: 'wedding',
    title: getString('spa_edit_thewedding'),
    entries: [
      { name: 'dateloc', title: getString('lbl_wed_date_location') },
      ...(App.userData.feature.hotelInfo
        ? [{ name: 'hotels', title: getString('hotel_info_for_guests') }]
        : []),
      { name: 'addinfo', title: getString('spa_edit_weddingaddlinfo') },
    ],
  },
  {
    name: 'account',
    title: getString('spa_edit_acct'),
    // The groups above have the others.
    entries: accountEntries().filter(({ name }) => !['yournames', 'guestsettings'].includes(name)),
  },
]

/** The groups of the "edit" section's side menu. */
export const editGroups = () => (App.userData.useSite ? withWebsite() : withoutWebsite())
