/**
 * Everything that differs between builds: hosts, keys, app ids, store links, partner programs. The values come from
 * environment variables (`VITE_…`) at build time; the defaults here are enough for development.
 */

export type Environment = 'local' | 'staging' | 'stage' | 'production'
export type Language = 'en_US' | 'en_GB' | 'es_US'

export const settings = {
  /** The version in package.json. The server can ask older ones to update. */
  version: import.meta.env.VITE_VERSION || '',
  environment: (import.meta.env.VITE_ENVIRONMENT || 'production') as Environment,

  /** The server's URL, in place of the tables below; `same-origin` if it also serves the pages. */
  serviceAddress: import.meta.env.VITE_SERVICE_ADDRESS || '',
  subdomains: {
    local: { main: 'app-local', legacy: 'local' },
    staging: { main: 'staging' },
    stage: { main: 'stage' },
    production: { main: 'www' },
  } as Record<Environment, { main: string; legacy?: string }>,
  domains: {
    en_US: import.meta.env.VITE_DOMAIN_US || '.wishvale.example/',
    en_GB: import.meta.env.VITE_DOMAIN_UK || '.wishvale-uk.example/',
    es_US: import.meta.env.VITE_DOMAIN_ES || '.solmara.example/',
  } as Record<Language, string>,

  /** The domain shown in e-mails to guests. */
  publicDomain: import.meta.env.VITE_PUBLIC_DOMAIN || 'wishvale.example',

  supportContactUrl: import.meta.env.VITE_SUPPORT_CONTACT_URL || 'https://help.wishvale.example/contact',
  supportTeamContactUrl:
    import.meta.env.VITE_SUPPORT_TEAM_CONTACT_URL || 'https://help.wishvale.example/contact/team',
  supportEmail: import.meta.env.VITE_SUPPORT_EMAIL || 'support@wishvale.example',
  helpSite: import.meta.env.VITE_HELP_SITE || 'https://help.wishvale.example',
  helpArticles: {
    walletRequest: import.meta.env.VITE_HELP_WALLET_REQUEST || 'https://help.wishvale.example/walletrequest',
    paymentOptions:
      import.meta.env.VITE_HELP_PAYMENT_OPTIONS || 'https://help.wishvale.example/payment-options',
    payoutsToPayPalOrVenmo:
      import.meta.env.VITE_HELP_PAYOUTS || 'https://help.wishvale.example/paypal-and-venmo',
    linkingTheRegistry:
      import.meta.env.VITE_HELP_LINKING || 'https://help.wishvale.example/link-your-registry',
  },
  /** URLs for sharing pictures, and the store pages of the apps that this needs. */
  networks: {
    pinterestPins: import.meta.env.VITE_PINTEREST_PINS || 'https://www.pinterest.com/pin/create/button/',
    instagramApp: {
      android: import.meta.env.VITE_INSTAGRAM_ANDROID || 'market://details?id=com.instagram.android',
      ios: import.meta.env.VITE_INSTAGRAM_IOS || 'https://apps.apple.com/app/instagram/id389801252',
    },
    twitterApp: {
      android: import.meta.env.VITE_TWITTER_ANDROID || 'market://details?id=com.twitter.android',
      ios: import.meta.env.VITE_TWITTER_IOS || 'https://apps.apple.com/app/id333903271',
    },
  },
  /** External pages that the classic pages link to. */
  outsidePages: {
    careers: import.meta.env.VITE_CAREERS_URL || 'https://jobs.example/wishvale',
    newTicket: import.meta.env.VITE_NEW_TICKET_URL || 'https://help.wishvale.example/help/kb-tickets/new',
    blog: import.meta.env.VITE_BLOG_URL || 'https://blog.wishvale.example',
    resorts: import.meta.env.VITE_RESORTS_URL || 'https://resorts.wishvale.example',
    vendors: import.meta.env.VITE_VENDORS_URL || 'https://blog.wishvale.example/wedding-vendors',
    facebook: import.meta.env.VITE_FACEBOOK_URL || 'https://www.facebook.com/',
    twitter: import.meta.env.VITE_TWITTER_URL || 'https://twitter.com/',
    pinterest: import.meta.env.VITE_PINTEREST_URL || 'https://www.pinterest.com/',
    instagram: import.meta.env.VITE_INSTAGRAM_URL || 'https://www.instagram.com/',
    stripe: import.meta.env.VITE_STRIPE_URL || 'https://stripe.com/',
    stripeSupport: import.meta.env.VITE_STRIPE_SUPPORT_URL || 'https://support.stripe.com/',
    payPalSignIn: import.meta.env.VITE_PAYPAL_SIGN_IN_URL || 'https://www.paypal.com/signin',
    payPalActivity:
      import.meta.env.VITE_PAYPAL_ACTIVITY_URL || 'https://www.paypal.com/myaccount/transactions/',
    businessBureau: import.meta.env.VITE_BUSINESS_BUREAU_URL || 'https://www.bbb.org/',
    /** PayPal's page about what an account still lacks. */
    payPalStatus:
      import.meta.env.VITE_PAYPAL_STATUS_URL ||
      'https://www.paypal.com/us/cgi-bin/webscr?cmd=_status&req_from=get_verified',
    payPalLegal: import.meta.env.VITE_PAYPAL_LEGAL_URL || 'https://www.paypal.com/us/legalhub/home',
  },
  wePay: {
    supportEmail: import.meta.env.VITE_WEPAY_SUPPORT_EMAIL || 'support@wepay.com',
    siteName: import.meta.env.VITE_WEPAY_SITE_NAME || 'WePay.com',
    signIn: import.meta.env.VITE_WEPAY_SIGN_IN_URL || 'https://www.wepay.com/login',
  },
  /**
   * Base URL of the web site's PayPal window. Default: the page's host over https; `same-origin` keeps protocol and
   * port.
   */
  payPalWindowBase: import.meta.env.VITE_PAYPAL_WINDOW_BASE || '',
  /** Terms of the doubled gifts, on our web site. */
  doubledGiftsTerms: import.meta.env.VITE_DOUBLED_GIFTS_TERMS || '/blog/2v-idaravuvi',
  /** Page with the video about the wedding website. */
  websiteFilm: import.meta.env.VITE_WEBSITE_FILM || '/wedding-websites/film',
  /** Videos about linking the registry from other wedding sites. */
  linkingPlaylist: import.meta.env.VITE_LINKING_PLAYLIST || 'https://videos.example/wishvale/linking',
  /** Examples of stores whose products can be added to the registry with a bookmarklet. */
  exampleStores: [
    import.meta.env.VITE_EXAMPLE_STORE_1 || 'www.rei.com',
    import.meta.env.VITE_EXAMPLE_STORE_2 || 'www.etsy.com',
  ],
  /** Promoted shops for the same bookmarklet; affiliate links. */
  promotedShops: {
    qvc: import.meta.env.VITE_SHOP_QVC || 'https://www.qvc.com/',
    homeDepot: import.meta.env.VITE_SHOP_HOME_DEPOT || 'https://www.homedepot.com/',
    leCreuset: import.meta.env.VITE_SHOP_LE_CREUSET || 'https://www.lecreuset.com/',
  },
  /** A template on an external design site, for a table sign with the couple's QR code. */
  qrSignTemplate: import.meta.env.VITE_QR_SIGN_TEMPLATE || 'https://design.example/wishvale/qr-sign',
  /** Base URL of the designs' thumbnails. */
  userContentHost: import.meta.env.VITE_USER_CONTENT_HOST || 'https://content.wishvale.example/',
  /** Where a gift card can be spent; see also `riduverGCURL`. */
  amazonGCURL: import.meta.env.VITE_AMAZON_GC_URL || 'https://www.amazon.com/',
  amazonShopName: import.meta.env.VITE_AMAZON_SHOP_NAME || 'Amazon.com',
  /** Sender of the e-mails with prepaid cards. */
  cardIssuerSender: import.meta.env.VITE_CARD_ISSUER_SENDER || 'cards@card-issuer.example',
  /** For the terms of gift cards. */
  companyName: import.meta.env.VITE_COMPANY_NAME || 'Wishvale, Inc.',
  payoutTerms: {
    amazon: import.meta.env.VITE_AMAZON_TERMS_URL || 'https://www.amazon.com/gc-legal',
    payPal:
      import.meta.env.VITE_PAYPAL_TERMS_URL || 'https://www.paypal.com/vg/webapps/mpp/ua/useragreement-full',
    venmo: import.meta.env.VITE_VENMO_TERMS_URL || 'https://venmo.com/legal/us-user-agreement/',
    charity: import.meta.env.VITE_GIVES_TERMS_URL || 'https://www.wishvale.example/about-us/wishvale-gives',
  },
  /** Where a membership that guests have given is activated. The first URL gets the code as a parameter. */
  membershipPages: {
    prime: import.meta.env.VITE_PRIME_CLAIM_URL || 'https://www.amazon.com/gp/prime/pipeline/promo_confirm',
    audible: import.meta.env.VITE_AUDIBLE_CLAIM_URL || 'https://www.audible.com/mt/giftmembership',
  },
  /** Where the couple books its honeymoon. A path is relative to our web site. */
  travelBooking: import.meta.env.VITE_TRAVEL_BOOKING_URL || '/travel',
  riduverGCURL: import.meta.env.VITE_RIDUVER_GC_URL || 'https://travel-partner.example/login',
  androidPackage: import.meta.env.VITE_ANDROID_PACKAGE || 'com.wishvale.app',
  appStoreId: import.meta.env.VITE_APP_STORE_ID || '000000000',

  /** Developer key of the attribution service. */
  attributionKey: import.meta.env.VITE_ATTRIBUTION_KEY || '',
  pushAppIds: {
    production: import.meta.env.VITE_PUSH_APP_ID || '',
    testing: import.meta.env.VITE_PUSH_APP_ID_TESTING || '',
  },
  webAnalytics: {
    ios: {
      uaID: import.meta.env.VITE_ANALYTICS_ID_IOS || '',
      appID: import.meta.env.VITE_IOS_BUNDLE || 'com.wishvale.app',
    },
    android: {
      uaID: import.meta.env.VITE_ANALYTICS_ID_ANDROID || '',
      appID: import.meta.env.VITE_ANDROID_PACKAGE || 'com.wishvale.app',
    },
  },

  socialAppId: import.meta.env.VITE_SOCIAL_APP_ID || '',
  socialGraph: import.meta.env.VITE_SOCIAL_GRAPH || 'https://graph.facebook.com',
  /** Browser key of the maps service. Development builds use `placesAddress` instead. */
  placesKey: import.meta.env.VITE_PLACES_KEY || '',
  placesAddress: import.meta.env.VITE_PLACES_ADDRESS || '',
  /** Shows a postal address, given as `q`, on a map. */
  mapSearch: import.meta.env.VITE_MAP_SEARCH || 'https://www.google.com/maps',
  /** Account number of the ad service. Without one there are no banners. */
  adAccount: import.meta.env.VITE_AD_ACCOUNT || '',
  /** The Amazon account in environments where signing in is only simulated. */
  amazonTestCustomer: import.meta.env.VITE_AMAZON_TEST_CUSTOMER || 'amzn1.account.TEST',
  amazonTestEmail: import.meta.env.VITE_AMAZON_TEST_EMAIL || '',
  instagram: import.meta.env.VITE_INSTAGRAM || 'https://api.instagram.com',
  instagramClientId: import.meta.env.VITE_INSTAGRAM_CLIENT_ID || '',
  /** OAuth URL and scope for importing contacts. */
  contactsSignIn: import.meta.env.VITE_CONTACTS_SIGN_IN || 'https://accounts.google.com/o/oauth2/auth',
  contactsScope: import.meta.env.VITE_CONTACTS_SCOPE || 'https://www.google.com/m8/feeds',

  botProtectionPages: {
    privacy: import.meta.env.VITE_BOT_PROTECTION_PRIVACY || 'https://policies.google.com/privacy',
    terms: import.meta.env.VITE_BOT_PROTECTION_TERMS || 'https://policies.google.com/terms',
  },
  searchAds: {
    conversionId: import.meta.env.VITE_SEARCH_AD_CONVERSION_ID || '',
    conversionLabel: import.meta.env.VITE_SEARCH_AD_CONVERSION_LABEL || '',
  },
  /** The affiliate network to which sign-ups are reported, if there is a URL. */
  affiliateNetwork: {
    address: import.meta.env.VITE_AFFILIATE_ADDRESS || '',
    merchantId: import.meta.env.VITE_AFFILIATE_MERCHANT_ID || '',
  },

  /** Scripts of external services. A page loads one only when a control needs it. */
  scripts: {
    productAnalytics: 'https://cdn.mxpnl.com/libs/mixpanel-2-latest.min.js',
    webAnalytics: 'https://www.google-analytics.com/analytics.js',
    places: 'https://maps.googleapis.com/maps/api/js',
    cardPayment: import.meta.env.VITE_CARD_PAYMENT_SCRIPT || 'https://js.stripe.com/v3/',
    botProtection: 'https://www.google.com/recaptcha/api.js',
    socialLogin: import.meta.env.VITE_SOCIAL_LOGIN_SCRIPT || 'https://connect.facebook.net/en_US/sdk.js',
    adTag: 'https://securepubads.g.doubleclick.net/tag/js/gpt.js',
    amazonLogin: 'https://assets.loginwithamazon.com/sdk/na/login1.js',
    payPalPartner: 'https://www.paypal.com/webapps/merchantboarding/js/lib/lightbox/partner.js',
  },
} as const
