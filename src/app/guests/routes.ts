import type { RouteMeta } from 'vue-router'
import { guestsTab, screen } from '../common/routing/screen'

const viewMessage = () => import('./messages/ViewRsvpMessage.vue')
const editQuestion = () => import('./form/EditRsvpQuestionPage.vue')

const underMessages: RouteMeta = { ...guestsTab, menuItemName: 'message-guests' }

/** The same four screens are used for e-mails and RSVP reminders. The route's `type` says which. */
function composeRoutes(path: string, name: string, type: 'email' | 'rsvp') {
  const meta: RouteMeta = { ...underMessages, type }
  return [
    screen(path, name, meta, () => import('./messages/ComposeGuestMessage.vue')),
    screen(`${path}/preview`, 'Preview E-mail', meta, viewMessage),
    screen(
      `${path}/upload-image`,
      'Preview E-mail',
      meta,
      () => import('./messages/GuestMessageImagePicker.vue'),
    ),
    screen(
      `${path}/select-recipients`,
      'Select Message Recipients',
      meta,
      () => import('./messages/recipients/SelectMessageRecipients.vue'),
    ),
  ]
}

export const guestRoutes = [
  screen(
    '/guest/contact-collector',
    'Contact Collector',
    guestsTab,
    () => import('./collector/ContactCollectorPage.vue'),
  ),

  screen('/guest/guest-list', 'Guest List', guestsTab, () => import('./list/GuestListPage.vue')),
  screen('/guest/guest-list/add', 'Guest List', guestsTab, () => import('./editing/AddGuestPage.vue')),
  screen(
    '/guest/guest-list/add/many',
    'Guest List',
    guestsTab,
    () => import('./list/ImportGuestListPage.vue'),
  ),
  screen(
    '/guest/guest-list/view/:GUEST',
    'Guest List',
    guestsTab,
    () => import('./editing/EditGuestPage.vue'),
  ),
  screen(
    '/guest/guest-list/edit-party/:GUEST',
    'Guest List',
    guestsTab,
    () => import('./parties/EditPartyPage.vue'),
  ),
  screen(
    '/guest/guest-list/edit-party-search/:GUEST',
    'Guest List',
    guestsTab,
    () => import('./parties/PartySearchPage.vue'),
  ),

  screen('/guest/rsvp-form', 'Rsvp Form', guestsTab, () => import('./form/RsvpFormPage.vue')),
  screen('/guest/rsvp-form/add-question', 'Rsvp Form', guestsTab, editQuestion),
  screen('/guest/rsvp-form/edit-question/:QUESTION', 'Rsvp Form', guestsTab, editQuestion),
  screen('/guest/rsvp-settings', 'Rsvp Settings', guestsTab, () => import('./form/RsvpSettingsPage.vue')),
  screen(
    '/guest/password-protection',
    'Password Protection',
    guestsTab,
    () => import('./form/PasswordProtectionPage.vue'),
  ),
  screen(
    '/guest/rsvp-responses',
    'Rsvp Responses',
    guestsTab,
    () => import('./responses/RsvpResponsesPage.vue'),
  ),
  screen(
    '/guest/rsvp-responses/:ID',
    'Rsvp Responses for one Guest',
    { ...guestsTab, menuItemName: 'rsvp-responses' },
    () => import('./responses/RsvpOneGuestResponses.vue'),
  ),

  screen(
    '/guest/message-guests',
    'Message Guests',
    guestsTab,
    () => import('./messages/MessageGuestsPage.vue'),
  ),
  ...composeRoutes('/guest/message-guests/new-email', 'Compose New Email', 'email'),
  ...composeRoutes('/guest/message-guests/new-rsvp', 'Compose New RSVP Reminder', 'rsvp'),
  screen('/guest/message-guests/sent/:ID', 'View Message', { ...underMessages, type: 'sent' }, viewMessage),
  screen(
    '/guest/text-templates',
    'Text Templates',
    guestsTab,
    () => import('./messages/TextTemplatesPage.vue'),
  ),
]
