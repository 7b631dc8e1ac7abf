import { expect, it } from 'vitest'
import { openClassicPage } from '@tests/support/classicPage'
import { App } from '../app'
import { classicPageOnWeb, pageAfterSignIn } from './keyedPages'

it('leads on the web site to a page of the couple, whose address no longer holds the key', async () => {
  const { service } = openClassicPage()
  async function visit(address: string) {
    const { headers } = await service.fetch(new Request(address))
    return headers.get('location')?.replace(new URL(address).origin, '')
  }
  const code = '/users/redemptions/lookup/5203?a=1&b=2'
  const brands = '/OurRegistry?screenhash=gifts%2Fbalance%2Fbrands'
  expect(await visit(classicPageOnWeb('gifts/balance/brands'))).toBe(brands)
  expect(await visit(pageAfterSignIn(code))).toBe(code)
  expect(await visit(pageAfterSignIn('//elsewhere.example'))).toBe('/')
  App.userData.token = 'guessed'
  expect(await visit(pageAfterSignIn(code))).toBe('/')
})
