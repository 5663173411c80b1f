/*
 * Plays a series of looks at the screen through `lookWithMark`, handing the mark that each look
 * returns to the next, and compares who is held to have caused each change.
 */
import { expect, test } from 'vitest'

import type { Screen } from '../places/screenOf.ts'
import { lookWithMark, type ProviderMove } from './providerMove.ts'

const at = (path: string, page?: string): Screen => ({
  open: { path, name: path, view: { id: 'main', name: 'Main', kind: 'layer7' } },
  ...(page && { page: { page } }),
})
const ROADMAP = at('sales', 'roadmap')

// In the second row the roadmap shows before it has settled, so the mark is kept as reached. The
// same screen, now settled, ends it without counting as a change, and the step to the plain scope
// is the person's.
test.each<{ what: string; looks: readonly [Screen, boolean][]; provider: readonly boolean[] }>([
  {
    what: 'each change up to the landing is the source’s, and the next one the person’s',
    looks: [
      [at('sales'), false],
      [ROADMAP, true],
      [at('sales'), true],
    ],
    provider: [true, true, false],
  },
  {
    what: 'a scope that settles late still ends the move',
    looks: [
      [ROADMAP, false],
      [ROADMAP, true],
      [at('sales'), true],
    ],
    provider: [true, false, false],
  },
  {
    what: 'a change into another scope is the person’s and ends the move',
    looks: [
      [at('it'), true],
      [ROADMAP, true],
    ],
    provider: [false, false],
  },
])('$what', ({ looks, provider }) => {
  let mark: ProviderMove | undefined = { to: { scope: 'sales', page: 'roadmap' }, reached: false }
  let before: Screen | undefined
  const isProviders = looks.map(([screen, isSettled]) => {
    // Sameness is by identity, so rows repeat the one `ROADMAP` object to say that nothing
    // changed.
    const look = lookWithMark(mark, { screen, isSame: screen === before, isSettled })
    before = screen
    mark = look.mark
    return look.isProviders
  })
  expect(isProviders).toEqual(provider)
})
