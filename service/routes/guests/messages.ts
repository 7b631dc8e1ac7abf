import type { ServiceApp } from '../../service'
import { fieldsOf, ownRecord, refuse } from '../answers'

const MAX_RECIPIENTS = 200

export function messageRoutes(app: ServiceApp): void {
  ownRecord(app, 'rsvp_messages', ({ guests }) => ({
    rsvp_messages: guests.messages,
    max_recipients: MAX_RECIPIENTS,
  }))
  app.post('/users/resources/rsvp_message_send', async (context) => {
    const { messages } = context.var.couple.guests
    const { subject, body, recipients } = await fieldsOf(context)
    if (!Array.isArray(recipients) || !recipients.length)
      return refuse(context, { recipients: ['Nobody to send the e-mail to.'] })
    if (recipients.length > MAX_RECIPIENTS) return refuse(context, { recipients: ['Too many recipients.'] })
    messages.unshift({
      id: Math.max(200, ...messages.map(({ id }) => id)) + 1,
      subject: String(subject),
      sent_text: `Sent to ${recipients.length} guests`,
      email_content: String(body),
    })
    return context.json({ data: {} })
  })
}
