import type { Component } from 'vue'
import IconFacebook from '~icons/lucide/facebook'
import IconInstagram from '~icons/lucide/instagram'
import IconPin from '~icons/lucide/pin'
import IconTwitter from '~icons/lucide/twitter'
import { settings } from '@/platform/settings'

export interface FooterLink {
  text: string
  href: string
  icon?: Component
}

const { outsidePages } = settings
const to = (text: string, href: string, icon?: Component): FooterLink => ({ text, href, icon })

export const aboutLinks = [
  to('About us', '/about-us'),
  to('News', '/news'),
  to('RSVP Tool', '/wedding-rsvp-and-guest-management'),
  to('Find a registry', '/give-a-gift'),
  to('Careers', outsidePages.careers),
  to('Help', '/help'),
  to('Contact us', outsidePages.newTicket),
  to('Blog', outsidePages.blog),
  to('Anniversary Fund', '/anniversary-fund'),
]

export const partnerLinks = [
  to('Advertise With Us', '/Advertising'),
  to('Affiliate Program', '/affiliate-program'),
  to('Get the Wishvale App', '/registry-app'),
]

export const tipLinks = [
  to('Honeymoon Registry FAQs', '/honeymoon-registry#faq'),
  to('Etiquette & Planning', '/WeddingPlanning'),
  to('Honeymoon Travel Deals', '/honeymoon-deals-and-packages'),
  to('Honeymoon Destinations', '/Destinations'),
  to('Honeymoon Resort Directory', outsidePages.resorts),
  to('Wedding Vendor Directory', outsidePages.vendors),
  to('Starter Registries', '/starter-registries'),
  to('Real Couples', '/RealCouples'),
  to('Our Crowdfunding Platforms', '/crowdfunding'),
  to('More on Fundraising', '/fundraising'),
  to(
    'Unique Wedding Registry',
    '/online-wedding-registry?utm_source=homepage&utm_medium=link&utm_campaign=homepage',
  ),
]

export const socialLinks = [
  to('Facebook', outsidePages.facebook, IconFacebook),
  to('Twitter', outsidePages.twitter, IconTwitter),
  to('Pinterest', outsidePages.pinterest, IconPin),
  to('Instagram', outsidePages.instagram, IconInstagram),
]
