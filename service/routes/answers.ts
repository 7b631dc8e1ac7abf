import type { Couple } from '../records/couple'
import type { ServiceApp } from '../service'

/** Answers GET of one of the couple's own records ("/users/resources/users/4711/accounts"). */
export function ownRecord(app: ServiceApp, name: string, read: (couple: Couple) => object): void {
  app.get(`/users/resources/users/:user/${name}`, (context) => context.json({ data: read(context.var.couple) }))
}

/** Answers GET of a list that is the same for every couple ("/users/resources/countries"). */
export function catalogue(app: ServiceApp, name: string, read: (couple: Couple) => object): void {
  app.get(`/users/resources/${name}`, (context) => context.json({ data: read(context.var.couple) }))
}
