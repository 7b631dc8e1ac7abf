import { screen } from '@testing-library/vue'
import { expect } from 'vitest'
import { untilQuiet, type useLocalService } from './localService'

type Connection = ReturnType<typeof useLocalService>['connection']

const GOOD = { losesChanges: false, losesLoads: false, breaks: false, rewrites: false }
const rounds = [
  { rewrites: true },
  { rewrites: true },
  { losesChanges: true },
  {},
  { breaks: true },
  {},
  { breaks: true },
  { opensAgain: true },
]

/**
 * Saves the same fields again and again on one phone, also after responses got lost, and if the server stores them in a form of its own. No save may be taken for the
 * partner's. `save` types something new and presses Save; `open` opens the form anew.
 */
export async function saveAgainAndAgain(
  connection: Connection,
  open: () => unknown,
  save: (round: number) => Promise<unknown>,
): Promise<void> {
  await open()
  for (const [index, { opensAgain, ...fault }] of rounds.entries()) {
    Object.assign(connection, GOOD, fault)
    if (opensAgain) await open()
    await save(index + 1)
    const isGood = Object.keys(fault).every((name) => name === 'rewrites')
    const { textContent } = await screen.findByText(isGood ? /saved|again/i : /saved|confirm|again/i)
    expect([index + 1, textContent]).toEqual([
      index + 1,
      expect.stringMatching(isGood ? /saved$/i : /saved$|confirm/i),
    ])
    await untilQuiet()
  }
}
