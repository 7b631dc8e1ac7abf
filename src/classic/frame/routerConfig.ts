import { App } from '../shell/app'
import type { ScreenName } from './screens'

/**
 * An entry of the screen table: a screen, or a table for the next part of the hash, with its own screen under "#".
 */
type Place = ScreenName | Branch
interface Branch {
  /** Empty: no screen. */
  '#'?: ScreenName | ''
  [segment: string]: Place | '' | undefined
}

export interface Found {
  screen: ScreenName | undefined
  recognizedPath: string
  argument: string
}

const photoChooser: Branch = {
  '#': 'PhotosAddChooseSource',
  facebook: 'Facebook',
  fb_album: 'FacebookAlbum',
  instagram: 'Instagram',
}
const photoChooserWithSearch: Branch = { ...photoChooser, web_search: 'GoogleImageSearch' }

const editPayments: Branch = {
  '#': 'HandOver',
  online: 'HandOver',
  offline: 'PaymentsOffline',
  custom: 'PaymentsCustom',
  wepay: 'PaymentsWePay',
  'wepay-legacy': 'PaymentsWePayLegacy',
  balance: 'PaymentsBalance',
  paypal: 'PaymentsPayPal',
  paypal_start: 'PayPalStart',
  paypal_confirm: 'PayPalConfirm',
  paypal_verify: 'PayPalVerify',
}

const editItems: Branch = {
  '#': 'RegistryItems',
  add: {
    '#': 'RegistryItemsAdd',
    giftcard: 'RegistryItemsAddGC',
    section: { '#': 'RegistryItemsAddSection', custom: 'RegistryItemsAddCustomSection' },
    custom: {
      '#': 'RegistryItemsAddItem',
      image: 'RegistryItemsAddItem',
      edit_image: 'ItemImageCrop',
      add_image: photoChooserWithSearch,
    },
  },
  edit: { '#': 'RegistryItemsEditItem', edit_image: 'ItemImageCrop', add_image: photoChooserWithSearch },
  editgc: 'RegistryItemsEditItem',
}

const hotels: Branch = { '#': 'HotelLinks', add: 'HotelAdd', edit: 'HotelEdit' }

const edit: Branch = {
  regdesign: { '#': 'RegistryDesign', edit_image: 'CoverCrop', add_cover: photoChooser },
  regtype: 'HandOver',
  regitems: editItems,
  partners: { '#': 'Partners', add: 'RegistryPartnerAdd', edit: 'RegistryPartnerEdit' },
  urt: 'UnivRegTool',
  contactperson: 'ContactPerson',
  guestsettings: 'HandOver',
  yournames: 'HandOver',
  photos: { '#': 'Photos', slideshow: 'SlideShow', edit: 'SlideshowCrop', add: photoChooser },
  greeting: 'Greeting',
  dateloc: 'DateLocation',
  addinfo: 'AdditionalInfo',
  wvgives: 'HandOver',
  twofactor: 'HandOver',
  payments: editPayments,
  contact: { '#': 'HandOver', email_prefs: 'EmailPreferences', closeaccount: 'CloseAccount' },
  ...(App.isApp || App.userData?.feature?.hotelInfo ? { hotels } : {}),
  flights: 'FlightSavings',
}

const gifts: Branch = {
  '#': 'GiftsList',
  add: 'GiftsItem',
  item: 'GiftsItem',
  // The redemption history is a tab of the list.
  balance: { '#': 'GiftsList', brands: 'HandOver', view: 'RedeemedItem' },
  partners: { '#': '', target: { '#': 'HandOver', brands: 'HandOver' } },
  notes: {
    '#': 'NotesItem',
    email: 'MessageComposeThanks',
    greeting: 'MessageComposeHoneymoon',
    compose: { message_image: photoChooser, preview: 'MessagePreview' },
  },
}

const share: Branch = {
  url: 'HandOver',
  social: {
    '#': 'ShareSocial',
    choose: 'ShareSocialChoose',
    facebook: 'ShareSocialFB',
    pinterest: 'ShareSocialPinterest',
    instagram: 'InstagramShare',
    twitter: 'TwitterShare',
    edit_image: 'SlideshowCrop',
    add_for_meme: photoChooser,
  },
  online: 'ShareWebsite',
  print: {
    '#': 'HandOver',
    'save-the-date': 'HandOver',
    add_for_meme: photoChooser,
    edit_image: 'SlideshowCrop',
  },
  updates: {
    '#': 'ShareUpdates',
    new: { '#': 'ShareNewUpdate', update_picture: photoChooser },
    edit: 'ShareEditUpdate',
    followers: 'ShareFollowers',
  },
  privacy: 'SharePrivacy',
  compose: { '#': 'MessageCompose', message_image: photoChooser, preview: 'MessagePreview' },
  sent: { '#': 'ShareSentMessages', view: 'MessageViewSent' },
  contacts: {
    '#': 'ShareContacts',
    add: {
      '#': 'ContactsAdd',
      one: 'ContactsAddOne',
      many: 'ImportContactsCSV',
      google: 'ImportContactsGoogle',
    },
    edit: 'ContactsEdit',
  },
}

const pagesDone: Branch = {
  dashboard: 'HandOver',
  offers: { '#': '' },
  gifts,
  design: { '#': 'RegistryDesign', edit_image: 'CoverCrop', add_cover: photoChooser },
  edit,
  publish: 'ShareRoadblock',
  guest: 'HandOver',
  share,
}

const pagesSetup: Branch = {
  setup: {
    '#': 'CreateRegistry',
    setup_photo: { ...photoChooser, edit: 'SlideshowCrop' },
    theme: 'SetupTheme',
    payments: 'SetupPayments',
    claimed: 'SetupClaimed',
    giftcards: 'RegistryItemsAddGC',
  },
}

const defaultSubPages: Partial<Record<string, string>> = { edit: 'regitems', share: 'url' }

function placeOf(branch: Branch, segment: string): Place | undefined {
  return segment !== '#' && Object.hasOwn(branch, segment) ? branch[segment] || undefined : undefined
}

/** The screen for each hash. */
export const RouterConfig = {
  pagesDone,
  pagesSetup,
  /** The current table. */
  get pages(): Branch {
    return App.userData?.needToSetupAccount ? pagesSetup : pagesDone
  },
  defaultSubPage(section: string): string | undefined {
    return Object.hasOwn(defaultSubPages, section) ? defaultSubPages[section] : undefined
  },
  getDefaultSection(): string {
    if (App.userData?.needToSetupAccount) return 'setup'
    return App.isFirstLaunch || App.firstWithAppPromo ? 'design' : 'dashboard'
  },
  getDefaultHash(): string {
    const section = RouterConfig.getDefaultSection()
    const subPage = App.isMobile ? undefined : RouterConfig.defaultSubPage(section)
    return subPage ? `${section}/${subPage}` : section
  },
  /** Finds the screen for the longest known beginning of the hash. The rest of the hash is its argument. */
  findComponent(hash: string): Found {
    const path = hash.replace(/^#/, '')
    const recognized: string[] = []
    let place: Place = RouterConfig.pages
    let screen: ScreenName | undefined
    for (const segment of path.split('/')) {
      const next: Place | undefined = typeof place === 'string' ? undefined : placeOf(place, segment)
      if (!next) break
      place = next
      recognized.push(segment)
      if (typeof place === 'string') screen = place
      else if (place['#'] !== undefined) screen = place['#'] || undefined
    }
    const recognizedPath = recognized.join('/')
    return { screen, recognizedPath, argument: path.slice(recognizedPath.length + 1) }
  },
}
