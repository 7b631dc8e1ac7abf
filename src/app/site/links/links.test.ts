import { beforeEach, expect, it } from 'vitest'
import { partnerPrograms, samplePrograms } from '@/platform/tracking/partnerPrograms'
import { outboundAddress, rewriteOutboundLink } from './outboundLink'
import { isPublicWebAddress, normalizeOutboundUrl, webAddressOf } from '@/shell/webAddress'

const { accounts } = samplePrograms
const behind = (prefix: string | undefined, link: string) => prefix + encodeURIComponent(link)

beforeEach(() => void Object.assign(partnerPrograms, samplePrograms))

it.each([
  ['shop.example/a b', 'http://shop.example/a b'],
  ['https://www.amazon.co.uk:8443/dp/1?tag=x&q=a%20b#top', 'https://www.amazon.co.uk/dp/1?tag=x&q=a+b&tag=wishvale-20#top'],
  ['booking.com/hotel', 'http://booking.com/hotel?aid=1000001'],
  ['https://www.holidayinnexpress.com/us?x=1#rooms', `${accounts.listedHosts}https://www.ihg.com/holidayinnexpress/us?x=1`],
  ['https://homedepot.com:81/p?cm_mmc=x&a=1#b', 'https://homedepot.com:81/p?cm_mmc=afl-wishvale&a=1&irgwc=1#b'],
  ['https://www.target.com/gift#list', behind(`${accounts.target}?u=`, 'https://www.target.com/gift#list')],
  ['www.RADDISONhotels.com/x', behind(accounts.radisson, 'http://www.radissonhotels.com/x')],
  ['https://me:pw@www.marriott.com:444/a?b=1#c', behind(accounts.marriott, 'https://www.marriott.com/a?b=1')],
  ['http://my-hilton.com', behind(accounts.hilton, 'http://my-hilton.com/')],
  ['https://choicehotels.com/', behind(accounts.choiceHotels, 'https://choicehotels.com/')],
  ['https://www.crateandbarrel.com/', behind(accounts.crateAndBarrel, 'https://www.crateandbarrel.com/')],
  ['https://www.etsy.com/r?a=1&b=2#c', `${accounts.etsy}https://www.etsy.com/r?a=1&b=2`],
])('rewrites %s', (typed, opened) => expect(rewriteOutboundLink(typed)).toBe(opened)) // prettier-ignore

it.each([
  '',
  null,
  'HTTPS://Shop.example:8080/?q=a%20b#top',
  'https://myhilton.com/',
  'https://shop.example/www.amazon.com',
  'https://gifts.crateandbarrel.com/',
  'https://target.partners.example/c/1?u=x',
  'https://homedepot.partners.example/c/1',
  'https://kohls.partners.example/c/1?u=x',
])('leaves %s as it is', (typed) => expect(rewriteOutboundLink(typed)).toBe(typed))

it('opens the merchant’s own page when the build has no account there', () => {
  partnerPrograms.accounts = {}
  expect(rewriteOutboundLink('https://www.marriott.com/')).toBe('https://www.marriott.com/')
})

it.each([
  'javascript:alert(1)',
  ' JavaScript:alert("http")',
  'data:text/html,http',
  'httpx://a.example',
  'a[b',
])('returns no URL for %s', (typed) => {
  expect(() => rewriteOutboundLink(typed)).toThrow()
  expect([outboundAddress(typed), webAddressOf(typed), isPublicWebAddress(typed)]).toEqual([
    undefined,
    undefined,
    false,
  ])
})

it.each([
  ['shuttle.example/?from=http', 'http://shuttle.example/?from=http', false],
  ['shuttle.example:8080/a', 'http://shuttle.example:8080/a', false],
  [' HTTPS://shuttle.example/a?b#c ', 'HTTPS://shuttle.example/a?b#c', true],
  ['https://shuttle', 'https://shuttle', false],
  ['java\nscript:alert(1)', undefined, false],
  ['', undefined, false],
])('reads the plain link %j', (typed, opened, isWhole) => {
  expect([webAddressOf(typed), isPublicWebAddress(typed)]).toEqual([opened, isWhole])
})

it('makes every scheme but the secure one plain', () => {
  expect(normalizeOutboundUrl('ftp://a.example:21/b?c#d')).toBe('http://a.example/b?c')
})
