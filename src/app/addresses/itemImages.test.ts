import { expect, it } from 'vitest'
import { WV } from '@/shell/session/wv'
import { itemImages } from './itemImages'

const picture = { userid: 0, partnerid: 0, rid: 34, largeurl: '/lib/sail_l.jpg', thumburl: '/lib/sail_t.jpg' }
const experience = (image: object) => ({ type: 'EXPERIENCE', image: { ...picture, ...image } })

it.each([
  ['a library picture', experience({}), 'https://up/lib/sail_t.jpg'],
  ["the couple's upload", experience({ userid: 12 }), 'https://up/_assets/images/uploaded/item_12_34_t.jpg'],
  [
    "a partner's upload",
    experience({ partnerid: 9 }),
    'https://up/_assets/images/uploaded/item_p_9_34_t.jpg',
  ],
  [
    'an experience without one',
    { type: 'EXPERIENCE', image: null },
    'https://cdn/assets/img/items/default.jpg',
  ],
  ['a product without one', { type: 'PRODUCT', product: null }, 'https://cdn/assets/img/items/default.jpg'],
  ['no item', null, 'https://cdn/assets/img/items/default.jpg'],
])('finds the thumbnail of %s', (_, item, address) => {
  Object.assign(WV, { cdn: 'https://cdn', cdnu: 'https://up' })
  expect(itemImages.imageURL(item, 't')).toBe(address)
})

it('names a local picture before the session data are there', () => {
  Object.assign(WV, { cdn: undefined, cdnu: undefined })
  expect(itemImages.imageURL(experience({}))).toBe('/assets/img/items/default.jpg')
})
