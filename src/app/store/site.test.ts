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
