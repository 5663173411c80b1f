import { render } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { lazyPart } from '#renderer/kit/lazy/lazyPart.tsx'
import type { Command } from '#renderer/model/commands/command.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Written } from '#renderer/model/repositories/writeInScope.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'

import { organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { type UnitDeletionPartsProps, unitDeletionSlot } from './unitDeletionSlot.tsx'

const { units } = organisationOf({
  units: {
    top: {},
    team: { parentId: 'top', lifecycleDates: { live: '2020-01-01' } },
    squad: { parentId: 'team' },
  },
})
const model: StoredModel = {
  name: '',
  elements: [...units.slice(0, 2), { id: 'copy', kind: 'actor', name: '', lifecycle: 'live', ref: 'it' }],
  relations: [],
  diagrams: [],
}
const index = indexScopes([{ path: 'below', model: { elements: units.slice(2), relations: [] } }])

async function openSlot(written: Promise<Written>, lands = true) {
  let shown: UnitDeletionPartsProps | undefined
  const Parts = lazyPart<UnitDeletionPartsProps>(async () => (props) => {
    shown = props
    return null
  })
  const at = {
    scope: '',
    model,
    index,
    today: '2025-06-01',
    s: (key: string) => key,
    Parts,
    nameOfScope: (path: string) => path,
    dispatch: vi.fn<(command: Command) => unknown>(() => (lands ? model : undefined)),
    land: vi.fn<(steps: ReadonlyMap<string, readonly Command[]>, barrier: string) => Promise<Written>>(
      () => written,
    ),
    onRefused: vi.fn<(text: string) => void>(),
  }
  await Parts.preload()
  const slot = unitDeletionSlot(at, ['team'])!
  const done = vi.fn<() => void>()
  render(slot.render('up', () => {}, done))
  return { at, slot, done, parts: shown! }
}

const landed = Promise.resolve<Written>({ ok: true })

test('deleting a unit lands in every scope at once, with what is deleted here', async () => {
  const { at, slot, parts } = await openSlot(landed)
  expect(parts.isAcross).toBe(true)
  const here: Command[] = [{ type: 'element.delete', id: 'team' }]
  slot.run('up', here)
  expect(at.land).toHaveBeenCalledWith(
    new Map<string, readonly Command[]>([
      ['below', [{ type: 'element.update', id: 'squad', patch: { parentId: 'top' } }]],
      ['', here],
    ]),
    'unitDelete.barrier',
  )
  expect(unitDeletionSlot(at, ['copy'])).toBeUndefined()
})

test.each<{ what: string; written: () => Promise<Written>; told: string[][] }>([
  { what: 'a landing', written: () => landed, told: [] },
  {
    what: 'a refusal',
    written: async () => ({ ok: false, reason: 'shell.scopeReadOnly' }),
    told: [['shell.scopeReadOnly']],
  },
  {
    what: 'half a landing',
    written: async () => ({ ok: false, reason: 'partial' }),
    told: [['unitDelete.partly']],
  },
  { what: 'a failure', written: () => Promise.reject(new Error('gone')), told: [['unitDelete.notDone']] },
])('$what is told as it went', async ({ written, told }) => {
  const { at, slot } = await openSlot(written())
  slot.run('up', [])
  await vi.waitFor(() => expect(at.onRefused.mock.calls).toEqual(told))
})

test.each([true, false])(
  'ending a unit instead keeps its other dates; it is done when it lands: %s',
  async (lands) => {
    const { at, parts, done } = await openSlot(landed, lands)
    parts.onEnd!('2025-12-31')
    const lifecycleDates = { live: '2020-01-01', retired: '2026-01-01' }
    expect(at.dispatch).toHaveBeenCalledWith({
      type: 'element.update',
      id: 'team',
      patch: { lifecycleDates },
    })
    expect(done).toHaveBeenCalledTimes(lands ? 1 : 0)
  },
)
