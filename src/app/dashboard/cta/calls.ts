/*
 * Maps the name of a call to action to the component that shows it and, where needed, its props.
 * Calls that consist of a text and a link share LinkCall and differ just in their props; the
 * others have a component of their own. The order of the entries has no effect on which call is
 * shown, since they are looked up by name. The Record type makes a name without an entry a type
 * error.
 */
import type { Component } from 'vue'
import AddItem from './calls/AddItem.vue'
import AddPhoto from './calls/AddPhoto.vue'
import DesignCallback from './calls/DesignCallback.vue'
import DownloadYourQrCode from './calls/DownloadYourQrCode.vue'
import EmailNotVerified from './calls/EmailNotVerified.vue'
import HoneymoonHub from './calls/HoneymoonHub.vue'
import LinkCall from './calls/LinkCall.vue'
import Published from './calls/Published.vue'
import PublishedTwox from './calls/PublishedTwox.vue'
import SetUpRsvp from './calls/SetUpRsvp.vue'
import type { CallToActionName } from './useCallToAction'

type LinkCallProps = InstanceType<typeof LinkCall>['$props']

/**
 * Checks the props against LinkCall here, because the type of the map accepts any object as props
 * and would let a misspelt name pass.
 */
const leadTo = (props: LinkCallProps) => ({ is: LinkCall, props })
/**
 * Shared by the three calls that send the couple to the payment settings under the same label.
 * NoPayment and EnableWithdrawals lead to the same screen, but with labels of their own.
 */
const updateSettings = { actionName: 'Update Settings', actionUrl: 'edit/payments' }

/** The component of each call to action. */
export const calls: Record<CallToActionName, { is: Component; props?: object }> = {
  NoPayment: leadTo({
    lead: "You're almost there!",
    linkText: 'Add payment settings',
    text: "and you're ready to share!",
    actionName: 'Add Payment',
    actionUrl: 'edit/payments',
  }),
  NotPublished: leadTo({
    lead: 'Choose Your Wishvale URL',
    text: 'for your page.',
    actionName: 'Choose URL',
    actionUrl: 'publish',
    mixPanelEventOnAction: 'CTA Banner Dash Edit URL',
  }),
  StripeInternationalNoPayment: leadTo({
    lead: 'URGENT!',
    text: 'Your Wishvale is not able to receive gifts',
    ...updateSettings,
  }),
  AddItem: { is: AddItem },
  HoneymoonHub: { is: HoneymoonHub },
  DesignCallback: { is: DesignCallback },
  EmailNotVerified: { is: EmailNotVerified },
  PendingPaymentType: leadTo({
    lead: 'Action Required:',
    text: 'Link PayPal account in settings.',
    ...updateSettings,
  }),
  UnhandledIssue: leadTo({
    lead: 'Action Required:',
    text: 'Please update payment settings.',
    ...updateSettings,
  }),
  EnableWithdrawals: leadTo({
    lead: 'Action Required:',
    linkText: 'Visit payment settings',
    text: 'to enable withdrawals.',
    actionName: 'Enable Withdrawals',
    actionUrl: 'edit/payments',
  }),
  AddPhoto: { is: AddPhoto },
  SetUpRsvp: { is: SetUpRsvp },
  DownloadYourQrCode: { is: DownloadYourQrCode },
  PublishedTwox: { is: PublishedTwox },
  Published: { is: Published },
}
