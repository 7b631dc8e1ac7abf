import type { ServiceApp } from '../../app'
import type { Couples } from '../../couples'
import { fieldsOf, refuse } from '../answers'
import { isAddressFree } from './classicSetup'

const PAGE_ADDRESS = /^[a-z\d][\w-]{4,30}$/i

/** The URL of the couple's page, which links, QR codes and cards contain. */
export function pageAddressRoutes(app: ServiceApp, couples: Couples): void {
  app.post('/users/settings/publish/available', async (context) => {
    const path = String((await fieldsOf(context)).path ?? '').trim()
    const passed = PAGE_ADDRESS.test(path) && isAddressFree(app, couples, context.var.couple, path)
    return context.json({ data: { passed } })
  })

  app.post('/users/settings/publish/publish', async (context) => {
    const { couple } = context.var
    const path = String((await fieldsOf(context)).path ?? '').trim()
    if (!PAGE_ADDRESS.test(path)) return refuse(context, { path: ['This is no page address.'] })
    if (!isAddressFree(app, couples, couple, path))
      return refuse(context, { path: ['This address is taken.'] })
    couple.user.path = path
    return context.json({ data: { path } })
  })

  app.get('/users/published', (context) => context.json({ data: {} }))
}
