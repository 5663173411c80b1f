import { expect, test } from 'vitest'

import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { translator } from '#shared/words/translate.ts'

import { type ChangeWork, commitBelow } from './commitWork.ts'
import { tellingBelow } from './forms/changeBelow.ts'

test.each<{ when: string; change: ChangeWork; said: string }>([
  { when: 'whose record is gone', change: () => undefined, said: 'did not take the change' },
  {
    when: 'that a rule refuses by now',
    change: () => ({ refused: 'observation.changedMeanwhile' }),
    said: 'no longer fits',
  },
])('a change of a scope below $when says so', async ({ change, said }) => {
  const told: string[] = []
  const commit = tellingBelow(
    commitBelow(async (_scope, work) =>
      work({ model: { elements: [], relations: [], diagrams: [] } } as unknown as ScopeSnapshot)
        ? { ok: true }
        : { ok: false, reason: 'unchanged' },
    ),
    { notify: (text) => void told.push(text), nameOfScope: (path) => path, t: translator('en') },
  )
  expect(await commit('sales/shop', change)).toMatchObject({ ok: false })
  expect(told).toEqual([expect.stringContaining(said)])
})
