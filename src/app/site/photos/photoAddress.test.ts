/*
 * Checks that a picture is shown in the wanted size, else in the nearest larger one, and in a
 * smaller one only if no larger one exists.
 */
import { expect, it } from 'vitest'
import type { SiteImageUrls } from '@/shell/records/site'
import { addressIn } from './photoAddress'

/**
 * An empty string counts as a missing size.
 */
const none = { thumbnail: '', mobile: '', tablet: '', desktop: '', original: '' }

it.each<[size: keyof SiteImageUrls, existing: Partial<SiteImageUrls>, shown: string]>([
  ['mobile', { mobile: '/m.jpg', tablet: '/t.jpg' }, '/m.jpg'],
  ['mobile', { thumbnail: '/s.jpg', desktop: '/d.jpg', original: '/o.jpg' }, '/d.jpg'],
  ['desktop', { thumbnail: '/s.jpg', tablet: '/t.jpg' }, '/t.jpg'],
])('shows a picture in the size %s, or in the next one that exists: %j', (size, existing, shown) => {
  expect(addressIn(size, { ...none, ...existing })).toBe(shown)
})
