import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { useSiteStore } from './site'

it('knows an anniversary in any letter case, and keeps only a milestone that was taken', async () => {
  const { service } = signIn()
  service.couple.website.site.life_event = 'Anniversary'
  const site = useSiteStore()
  await site.saveMilestone('25')
  await expect(site.saveMilestone(0)).rejects.toThrow()
  expect([site.isAnniversaryEvent, site.milestone, service.couple.website.site.milestone]).toEqual([
    true,
    25,
    25,
  ])
})

it('finds the id of the website in the wedding’s details, too', async () => {
  const { service } = signIn(({ url }) =>
    url.endsWith('/site') ? Response.json({ data: { site: { life_event: 'WEDDING' } } }) : undefined,
  )
  expect(await useSiteStore().siteId()).toBe(service.couple.website.site.id)
})

it('forgets a value that the server omits since the partner has removed it', async () => {
  const sites = [{ id: 5, milestone: 25, password_protected: true }, { id: 5 }]
  signIn(() => Response.json({ data: { site: sites.shift() } }))
  const site = useSiteStore()
  await site.load()
  await site.load()
  expect(site).toMatchObject({ id: 5, milestone: null, password_protected: false })
})
