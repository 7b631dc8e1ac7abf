import { expect, it, vi } from 'vitest'
import * as analytics from '@/shell/native/trackGA'
import { trackOffersStart, trackOffersStop } from './offers'

it('reports the first opening of an offer and every tap on its links, until it is stopped', () => {
  const reported = vi.spyOn(analytics, 'trackGAView').mockReturnValue()
  document.body.innerHTML = `<div class="offers">
    <button class="offer-heading" data-id="7"><b>Hotels</b></button>
    <div class="panel-collapse" data-id="7"><p>Half price</p><a href="#"><i>Book</i></a></div>
  </div>`
  const tap = (name: string) => document.querySelector<HTMLElement>(name)!.click()
  trackOffersStart()
  for (const name of ['b', 'b', 'p', 'i', 'i']) tap(name)
  expect(reported.mock.calls.flat()).toEqual(['/offer/7-open', '/offer/7-click', '/offer/7-click'])
  trackOffersStop()
  tap('i')
  expect(reported).toHaveBeenCalledTimes(3)
})
