import { screen } from '@testing-library/vue'
import { expect } from 'vitest'
import { untilQuiet, type useLocalService } from './localService'

type Connection = ReturnType<typeof useLocalService>['connection']

const GOOD = { losesChanges: false, losesLoads: false, breaks: false }
const rounds = [
  {},
  {},
  { losesChanges: true },
  {},
  { breaks: true },
  {},
  { breaks: true },
  { opensAgain: true },
]

/**
 * Saves the same fields again and again on one phone, also after responses got lost. No save may be taken for the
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
    const isGood = Object.keys(fault).length === 0
    const { textContent } = await screen.findByText(isGood ? /saved|again/i : /saved|confirm|again/i)
    expect([index + 1, textContent]).toEqual([
      index + 1,
      expect.stringMatching(isGood ? /saved$/i : /saved$|confirm/i),
    ])
    await untilQuiet()
  }
}
