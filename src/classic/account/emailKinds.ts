/*
 * Pairs each kind of e-mail with its title and hint. The list is a function, so the texts are
 * looked up at each call and not when the module loads, when they may not be there yet.
 */
import type { EmailKind } from '@/shell/records/classicSetup'
import { getString } from '../shell/texts'

interface KindTexts {
  /**
   * Shares its type with the argument of saveEmailKind, so a kind from this list can be passed on
   * unchanged.
   */
  kind: EmailKind
  title: string
  hint: string
}

/** The kinds of e-mail, in the order of the screen. */
export const emailKinds = (): KindTexts[] => [
  {
    kind: 'gift_notifications',
    title: getString('email_prefs_gift_notifications'),
    hint: getString('email_extra_info_gift_notifications'),
  },
  {
    kind: 'partner_offers',
    title: getString('email_prefs_partner_offers'),
    hint: getString('email_extra_info_partner_offers'),
  },
  { kind: 'travel', title: getString('email_prefs_travel'), hint: getString('email_extra_info_travel') },
  {
    kind: 'time_to_wedding',
    title: getString('email_prefs_time_to_wedding'),
    hint: getString('email_extra_info_time_to_wedding'),
  },
  {
    kind: 'promotions',
    title: getString('email_prefs_promotions'),
    hint: getString('email_extra_info_promotions'),
  },
]
