/*
 * Derives the rows of the checklist from the checklist store: title, screen and state of each
 * step. Whether the couple uses the website decides the screens, and also whether the eighth step
 * is the RSVP or the contact person. The paths have no leading slash and are not yet links. The
 * order matters, because the tests of the checklist find rows by position.
 */
import type { useChecklistStore } from '../../store/checklist'

interface Step {
  title: string
  /** The path of the screen for this step. */
  to: string
  checked: boolean
  /**
   * Payment is the one step that sets this and the next field. If payment is not done, the row
   * warns; once payments are stopped, warning is false and international is true instead.
   */
  warning?: boolean
  international?: boolean
}

/** The ten steps in their order. Couples with the wedding website do some of them on other screens. */
export function checklistSteps(list: ReturnType<typeof useChecklistStore>): Step[] {
  // Plain values are taken from the store here, so the list is a snapshot; to stay current it must
  // be built again, for example inside a computed.
  const { usingSite, paymentDone, isStopped } = list
  return [
    {
      title: list.weddingDateTitle,
      to: usingSite ? 'site/wedding-date' : 'edit/dateloc',
      checked: list.dateAndLocation,
    },
    { title: 'Verified Email Address', to: 'edit/contact', checked: list.emailVerified },
    {
      title: list.honeymoonTitle,
      to: usingSite ? 'site/honeymoon-destination' : 'edit/regtype',
      checked: list.honeymoonDestination,
    },
    { title: 'Choose Your Wishvale URL', to: 'share/url', checked: list.hasHashTag },
    { title: 'Add Registry Items', to: 'edit/regitems', checked: list.hasItems && list.hasAddedItems },
    { title: 'Add A Photo', to: usingSite ? 'site/cover' : 'edit/photos', checked: list.haveImage },
    {
      title: 'Customize Registry Design',
      to: usingSite ? 'site' : 'edit/regdesign',
      checked: list.hasCustomizedRegistry,
    },
    usingSite
      ? { title: 'Set Up RSVP', to: 'guest/rsvp-form', checked: list.rsvpFormEnabled }
      : { title: 'Set Contact Person', to: 'edit/contactperson', checked: list.hasContactPerson },
    {
      title: 'Payment',
      to: 'edit/payments',
      checked: paymentDone,
      warning: !paymentDone && !isStopped,
      international: isStopped,
    },
    { title: 'Share with Friends and Family', to: 'share/url', checked: list.hasSharedActivity },
  ]
}
