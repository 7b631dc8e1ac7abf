import type { ServiceApp } from '../service'

export function sessionRoutes(app: ServiceApp): void {
  app.post('/login/mobile', async (context) => {
    const form = await context.req.parseBody()
    const { couple } = context.var
    if (form.username !== couple.email || form.password !== couple.password) {
      return context.json({ message: 'Wrong e-mail address or password.' }, 401)
    }
    return context.json({ data: { token: `token-of-${couple.id}` } })
  })
}
