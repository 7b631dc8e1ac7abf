import { beforeEach, describe, expect, it, vi } from 'vitest'

async function openPage(stored?: unknown, shell_user?: object | null) {
  vi.resetModules()
  if (stored !== undefined) {
    localStorage.setItem('SignupData', typeof stored === 'string' ? stored : JSON.stringify(stored))
  }
  const { WV } = await import('@/shell/session/wv')
  WV.data = { shell_user }
  return (await import('./signupData')).SignupDataStore
}

const stored = () =>
  JSON.parse(localStorage.getItem('SignupData') ?? 'null') as Record<string, unknown> | null

describe('the answers of the sign-up', () => {
  beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue())

  it('are stored as they are given and found again on the next visit, but not after the account exists', async () => {
    const answers = await openPage(undefined, null)
    expect(answers.get('event_types')).toEqual([])
    expect(stored()).toBeNull()
    answers.set('fname', 'Ana')
    expect((await openPage()).get('fname')).toBe('Ana')

    const last = await openPage()
    last.set('user', { id: 7 })
    last.reset()
    last.set('phone', last.get('phone'))
    expect(last.get('user')).toEqual({ id: 7 })
    expect(stored()).toBeNull()
  })

  it('of the next couple on the same phone are not treated as a finished sign-up', async () => {
    const { hasSignedUp } = await import('./signupData')
    ;(await openPage()).reset()
    expect(hasSignedUp()).toBe(true)
    ;(await openPage()).set('fname', 'Zoe')
    expect(hasSignedUp()).toBe(false)
  })

  it.each([
    ['an older single type', { event_type: 'honeymoon', event_types: [] }, ['honeymoon']],
    ['an older list of types', { event_type: ['home', 'other'] }, ['home', 'other']],
    ['a newer list beside the older type', { event_type: 'honeymoon', event_types: ['home'] }, ['home']],
    ['broken text', '{"event_types":', []],
    ['something that is no record', '[1,2]', []],
    ['types that are no list', { event_types: 'home' }, []],
  ])('are read from %s', async (_what, record, types) => {
    const answers = await openPage(record)
    expect(answers.get('event_types')).toEqual(types)
    answers.set('lname', 'Silva')
    expect(stored()).not.toHaveProperty('event_type')
  })

  it('are completed by the account that the server already holds', async () => {
    const known = { fname: 'Ana', lname: 'Silva', event_types: [], email: 'ana@example.com', extra: 1 }
    const answers = await openPage({ fname: 'Anna', event_types: ['home'], user: { id: 1 } }, known)
    expect(answers.get('fname')).toBe('Anna')
    expect(answers.get('lname')).toBe('Silva')
    expect(answers.get('event_types')).toEqual([])
    expect(answers.get('user')).toBeUndefined()
    answers.set('email', 'a@example.com')
    expect(stored()).toMatchObject({ extra: 1, lname: 'Silva' })
  })
})
