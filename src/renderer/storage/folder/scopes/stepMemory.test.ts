/*
 * Runs the step memory over one in-memory store and a clock set by hand, opening it anew before
 * reading, so that the answers come from what was stored.
 */
import { expect, test } from 'vitest'

import type { FolderSteps } from '../opening/folderOpening.ts'
import { storeInMemory } from '../opening/localStore.ts'
import { StepMemory } from './stepMemory.ts'

test('a step that landed unheard is known for two days', async () => {
  const store = storeInMemory<FolderSteps>()
  let now = 0
  const opening = () => new StepMemory(store, () => now)
  await opening().pend([
    { stepId: 'landed', scope: 'a', expected: 'revision 1' },
    { stepId: 'other', scope: 'b', expected: 'revision 1' },
  ])
  await opening().promote('a', 'revision 1')

  const later = opening()
  const places = () => Promise.all(['landed', 'other'].map((stepId) => later.where(stepId)))
  expect(await places()).toEqual([
    { scope: 'a', at: 0 },
    { scope: 'b', at: 0, expected: 'revision 1' },
  ])
  // Both rows date from 0, and three days exceed the two for which a row is known.
  now = 3 * 24 * 60 * 60 * 1000
  expect(await places()).toEqual([undefined, undefined])
})
