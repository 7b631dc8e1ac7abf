/**
 * Everything that differs between builds: hosts, keys, app ids, store links, partner programs.
 * A value comes from the build's environment (`VITE_…`); what stands here works on a developer's machine.
 */
const env = import.meta.env

function text(value: unknown, fallback: string): string {
  return typeof value === 'string' && value !== '' ? value : fallback
}

export type Environment = 'local' | 'staging' | 'stage' | 'production'
export type Language = 'en_US' | 'en_GB' | 'es_US'

export const settings = {
  /** The version in package.json; the service can ask older ones to update. */
  version: text(env.VITE_VERSION, ''),
  environment: text(env.VITE_ENVIRONMENT, 'production') as Environment,

  /** Names the service outright in place of the tables below; `same-origin` is the address of the pages. */
  serviceAddress: text(env.VITE_SERVICE_ADDRESS, ''),
  subdomains: {
    local: { main: 'app-local', legacy: 'local' },
    staging: { main: 'staging' },
    stage: { main: 'stage' },
    production: { main: 'www' },
  } as Record<Environment, { main: string; legacy?: string }>,
  domains: {
    en_US: text(env.VITE_DOMAIN_US, '.wishvale.example/'),
    en_GB: text(env.VITE_DOMAIN_UK, '.wishvale-uk.example/'),
    es_US: text(env.VITE_DOMAIN_ES, '.solmara.example/'),
  } as Record<Language, string>,

  /** The service as the e-mails to guests name it. */
  publicDomain: text(env.VITE_PUBLIC_DOMAIN, 'wishvale.example'),

  supportContactUrl: text(env.VITE_SUPPORT_CONTACT_URL, 'https://help.wishvale.example/contact'),
  supportTeamContactUrl: text(
    env.VITE_SUPPORT_TEAM_CONTACT_URL,
    'https://help.wishvale.example/contact/team',
  ),
  supportEmail: text(env.VITE_SUPPORT_EMAIL, 'support@wishvale.example'),
  helpSite: text(env.VITE_HELP_SITE, 'https://help.wishvale.example'),
  helpArticles: {
    walletRequest: text(env.VITE_HELP_WALLET_REQUEST, 'https://help.wishvale.example/walletrequest'),
    paymentOptions: text(env.VITE_HELP_PAYMENT_OPTIONS, 'https://help.wishvale.example/payment-options'),
    payoutsToPayPalOrVenmo: text(env.VITE_HELP_PAYOUTS, 'https://help.wishvale.example/paypal-and-venmo'),
    linkingTheRegistry: text(env.VITE_HELP_LINKING, 'https://help.wishvale.example/link-your-registry'),
  },
  /** Where a picture is posted, and where a phone gets the app for it. */
  networks: {
    pinterestPins: text(env.VITE_PINTEREST_PINS, 'https://www.pinterest.com/pin/create/button/'),
    instagramApp: {
      android: text(env.VITE_INSTAGRAM_ANDROID, 'market://details?id=com.instagram.android'),
      ios: text(env.VITE_INSTAGRAM_IOS, 'https://apps.apple.com/app/instagram/id389801252'),
    },
    twitterApp: {
      android: text(env.VITE_TWITTER_ANDROID, 'market://details?id=com.twitter.android'),
      ios: text(env.VITE_TWITTER_IOS, 'https://apps.apple.com/app/id333903271'),
    },
  },
  /** Pages about the service on other sites, linked from the classic pages. */
  outsidePages: {
    careers: text(env.VITE_CAREERS_URL, 'https://jobs.example/wishvale'),
    newTicket: text(env.VITE_NEW_TICKET_URL, 'https://help.wishvale.example/help/kb-tickets/new'),
    blog: text(env.VITE_BLOG_URL, 'https://blog.wishvale.example'),
    resorts: text(env.VITE_RESORTS_URL, 'https://resorts.wishvale.example'),
    vendors: text(env.VITE_VENDORS_URL, 'https://blog.wishvale.example/wedding-vendors'),
    facebook: text(env.VITE_FACEBOOK_URL, 'https://www.facebook.com/'),
    twitter: text(env.VITE_TWITTER_URL, 'https://twitter.com/'),
    pinterest: text(env.VITE_PINTEREST_URL, 'https://www.pinterest.com/'),
    instagram: text(env.VITE_INSTAGRAM_URL, 'https://www.instagram.com/'),
    stripe: text(env.VITE_STRIPE_URL, 'https://stripe.com/'),
    stripeSupport: text(env.VITE_STRIPE_SUPPORT_URL, 'https://support.stripe.com/'),
    payPalSignIn: text(env.VITE_PAYPAL_SIGN_IN_URL, 'https://www.paypal.com/signin'),
    payPalActivity: text(env.VITE_PAYPAL_ACTIVITY_URL, 'https://www.paypal.com/myaccount/transactions/'),
    businessBureau: text(env.VITE_BUSINESS_BUREAU_URL, 'https://www.bbb.org/'),
    /** Where PayPal says what it still needs of an account. */
    payPalStatus: text(
      env.VITE_PAYPAL_STATUS_URL,
      'https://www.paypal.com/us/cgi-bin/webscr?cmd=_status&req_from=get_verified',
    ),
    payPalLegal: text(env.VITE_PAYPAL_LEGAL_URL, 'https://www.paypal.com/us/legalhub/home'),
  },
  wePay: {
    supportEmail: text(env.VITE_WEPAY_SUPPORT_EMAIL, 'support@wepay.com'),
    siteName: text(env.VITE_WEPAY_SITE_NAME, 'WePay.com'),
    signIn: text(env.VITE_WEPAY_SIGN_IN_URL, 'https://www.wepay.com/login'),
  },
  /** Where the web site's PayPal window starts: the page's host over https, unless named here or `same-origin`. */
  payPalWindowBase: text(env.VITE_PAYPAL_WINDOW_BASE, ''),
  /** Terms of the doubled gifts, on the service's web site. */
  doubledGiftsTerms: text(env.VITE_DOUBLED_GIFTS_TERMS, '/blog/2v-idaravuvi'),
  /** Player page of the film about the wedding website. */
  websiteFilm: text(env.VITE_WEBSITE_FILM, '/wedding-websites/film'),
  /** A playlist of films that show how to link the registry from other wedding sites. */
  linkingPlaylist: text(env.VITE_LINKING_PLAYLIST, 'https://videos.example/wishvale/linking'),
  /** Named as examples of stores whose products the couple's bookmark adds to the registry. */
  exampleStores: [
    text(env.VITE_EXAMPLE_STORE_1, 'www.rei.com'),
    text(env.VITE_EXAMPLE_STORE_2, 'www.etsy.com'),
  ],
  /** Promoted shops for the same bookmark; links through an affiliate network. */
  promotedShops: {
    qvc: text(env.VITE_SHOP_QVC, 'https://www.qvc.com/'),
    homeDepot: text(env.VITE_SHOP_HOME_DEPOT, 'https://www.homedepot.com/'),
    leCreuset: text(env.VITE_SHOP_LE_CREUSET, 'https://www.lecreuset.com/'),
  },
  /** A table sign on an outside design service, into which the couple puts its QR code. */
  qrSignTemplate: text(env.VITE_QR_SIGN_TEMPLATE, 'https://design.example/wishvale/qr-sign'),
  /** Stands before the bare file name of a design's thumbnail. */
  userContentHost: text(env.VITE_USER_CONTENT_HOST, 'https://content.wishvale.example/'),
  /** Where a redeemed gift card is spent: the shop's start page, the travel partner's log-in page. */
  amazonGCURL: text(env.VITE_AMAZON_GC_URL, 'https://www.amazon.com/'),
  amazonShopName: text(env.VITE_AMAZON_SHOP_NAME, 'Amazon.com'),
  /** Prepaid cards are sent from this address. */
  cardIssuerSender: text(env.VITE_CARD_ISSUER_SENDER, 'cards@card-issuer.example'),
  /** Stands in the small print of gift cards. */
  companyName: text(env.VITE_COMPANY_NAME, 'Wishvale, Inc.'),
  payoutTerms: {
    amazon: text(env.VITE_AMAZON_TERMS_URL, 'https://www.amazon.com/gc-legal'),
    payPal: text(env.VITE_PAYPAL_TERMS_URL, 'https://www.paypal.com/vg/webapps/mpp/ua/useragreement-full'),
    venmo: text(env.VITE_VENMO_TERMS_URL, 'https://venmo.com/legal/us-user-agreement/'),
    charity: text(env.VITE_GIVES_TERMS_URL, 'https://www.wishvale.example/about-us/wishvale-gives'),
  },
  /** Where guests' gifts of a membership are started; the code stands in the first address. */
  membershipPages: {
    prime: text(env.VITE_PRIME_CLAIM_URL, 'https://www.amazon.com/gp/prime/pipeline/promo_confirm'),
    audible: text(env.VITE_AUDIBLE_CLAIM_URL, 'https://www.audible.com/mt/giftmembership'),
  },
  /** Where the couple books its honeymoon; a path lies on the service's web site. */
  travelBooking: text(env.VITE_TRAVEL_BOOKING_URL, '/travel'),
  riduverGCURL: text(env.VITE_RIDUVER_GC_URL, 'https://travel-partner.example/login'),
  androidPackage: text(env.VITE_ANDROID_PACKAGE, 'com.wishvale.app'),
  appStoreId: text(env.VITE_APP_STORE_ID, '000000000'),

  /** Told to the attribution service together with the app's store id. */
  attributionKey: text(env.VITE_ATTRIBUTION_KEY, ''),
  pushAppIds: {
    production: text(env.VITE_PUSH_APP_ID, ''),
    testing: text(env.VITE_PUSH_APP_ID_TESTING, ''),
  },
  webAnalytics: {
    ios: { uaID: text(env.VITE_ANALYTICS_ID_IOS, ''), appID: text(env.VITE_IOS_BUNDLE, 'com.wishvale.app') },
    android: {
      uaID: text(env.VITE_ANALYTICS_ID_ANDROID, ''),
      appID: text(env.VITE_ANDROID_PACKAGE, 'com.wishvale.app'),
    },
  },

  socialAppId: text(env.VITE_SOCIAL_APP_ID, ''),
  socialGraph: text(env.VITE_SOCIAL_GRAPH, 'https://graph.facebook.com'),
  /** The maps service's browser key. A build for development asks `placesAddress` instead. */
  placesKey: text(env.VITE_PLACES_KEY, ''),
  placesAddress: text(env.VITE_PLACES_ADDRESS, ''),
  /** Shows an address, given as `q`, on a map. */
  mapSearch: text(env.VITE_MAP_SEARCH, 'https://www.google.com/maps'),
  /** The ad service's account number; without one, the pages carry no banners. */
  adAccount: text(env.VITE_AD_ACCOUNT, ''),
  /** Who signs in to the shop where it is only played. */
  amazonTestCustomer: text(env.VITE_AMAZON_TEST_CUSTOMER, 'amzn1.account.TEST'),
  amazonTestEmail: text(env.VITE_AMAZON_TEST_EMAIL, ''),
  instagram: text(env.VITE_INSTAGRAM, 'https://api.instagram.com'),
  instagramClientId: text(env.VITE_INSTAGRAM_CLIENT_ID, ''),
  /** Where the couple lets its outside address book be read, and what is asked for there. */
  contactsSignIn: text(env.VITE_CONTACTS_SIGN_IN, 'https://accounts.google.com/o/oauth2/auth'),
  contactsScope: text(env.VITE_CONTACTS_SCOPE, 'https://www.google.com/m8/feeds'),

  botProtectionPages: {
    privacy: text(env.VITE_BOT_PROTECTION_PRIVACY, 'https://policies.google.com/privacy'),
    terms: text(env.VITE_BOT_PROTECTION_TERMS, 'https://policies.google.com/terms'),
  },
  searchAds: {
    conversionId: text(env.VITE_SEARCH_AD_CONVERSION_ID, ''),
    conversionLabel: text(env.VITE_SEARCH_AD_CONVERSION_LABEL, ''),
  },
  /** The partner network that is told of new couples; without an address it is told nothing. */
  affiliateNetwork: {
    address: text(env.VITE_AFFILIATE_ADDRESS, ''),
    merchantId: text(env.VITE_AFFILIATE_MERCHANT_ID, ''),
  },

  /** Scripts of outside services; a page adds one when the couple gets to the control that needs it. */
  scripts: {
    productAnalytics: 'https://cdn.mxpnl.com/libs/mixpanel-2-latest.min.js',
    webAnalytics: 'https://www.google-analytics.com/analytics.js',
    places: 'https://maps.googleapis.com/maps/api/js',
    cardPayment: text(env.VITE_CARD_PAYMENT_SCRIPT, 'https://js.stripe.com/v3/'),
    botProtection: 'https://www.google.com/recaptcha/api.js',
    socialLogin: text(env.VITE_SOCIAL_LOGIN_SCRIPT, 'https://connect.facebook.net/en_US/sdk.js'),
    adTag: 'https://securepubads.g.doubleclick.net/tag/js/gpt.js',
    amazonLogin: 'https://assets.loginwithamazon.com/sdk/na/login1.js',
    payPalPartner: 'https://www.paypal.com/webapps/merchantboarding/js/lib/lightbox/partner.js',
  },
} as const
