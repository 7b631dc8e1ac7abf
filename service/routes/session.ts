import type { ServiceApp } from '../service'
import { issueToken } from '../session'

export function sessionRoutes(app: ServiceApp): void {
  app.post('/login/mobile', async (context) => {
    const form = await context.req.parseBody()
    const { account } = context.var.couple
    if (form.username !== account.email || form.password !== account.password) {
      return context.json({ message: 'Wrong e-mail address or password.' }, 401)
    }
    return context.json({ data: { token: issueToken(account.id) } })
  })
}
