import { render } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { Transition } from '#renderer/model/kinds/transition.ts'
import { WorkspaceBar } from '#renderer/workspace/bar/WorkspaceBar.tsx'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

import { usePlanWrites } from './usePlanWrites.ts'

const plan: Transition = {
  id: 'plan',
  number: 3,
  title: 'New shop',
  status: 'draft',
  from: '2030-01-01',
  elements: [
    { elementId: 'old', role: 'retires' },
    { elementId: 'new', role: 'introduces' },
    { elementId: 'kept', role: 'changes' },
  ],
  decisions: [],
  milestones: [
    { date: '2030-02-01', name: 'Trial' },
    { date: '', name: 'Some day' },
  ],
  body: '',
}
const dated = (id: string, live: string, going: object = {}) =>
  element(id, 'application', { lifecycleDates: { live, ...going } })
const records = {
  elements: [
    dated('old', '2020-01-01', { retiring: '2029-06-01', retired: '2030-03-01' }),
    dated('new', '2030-01-01'),
    dated('kept', '2021-01-01'),
    element('crm', 'application'),
  ],
  relations: [flow('line', 'old', 'crm')],
  diagrams: [landscape('now')],
  transitions: [plan],
}

type PlanWrites = ReturnType<typeof usePlanWrites>

async function open(readOnly = false) {
  const drawn: { actions?: PlanWrites } = {}
  const Probe = () => {
    Object.assign(drawn, { actions: usePlanWrites() })
    return <WorkspaceBar />
  }
  const workspace = await openWorkspace(records, { readOnly, children: <Probe /> })
  const ask = <Answer,>(does: (actions: PlanWrites) => Answer) => workspace.act(() => does(drawn.actions!))
  return { ...workspace, ask, parts: () => workspace.parts }
}

test('a plan moves with all that is dated in it, but for how things were before it, as one step', async () => {
  const { ask, command, model } = await open()
  expect(await ask(({ shiftTransition }) => shiftTransition('plan', 31))).toBe(true)
  const datesNow = () => [
    model().transitions?.[0]?.from,
    ...(model().transitions?.[0]?.milestones ?? []).map(({ date }) => date),
    ...model().elements.flatMap(({ lifecycleDates = {} }) => Object.values(lifecycleDates)),
  ]
  expect(datesNow()).toEqual([
    '2030-02-01',
    '2030-03-04',
    '',
    '2020-01-01',
    '2029-06-01',
    '2030-04-01',
    '2030-02-01',
    '2021-01-01',
  ])
  command('undo')
  expect(datesNow()).toEqual([
    '2030-01-01',
    '2030-02-01',
    '',
    '2020-01-01',
    '2029-06-01',
    '2030-03-01',
    '2030-01-01',
    '2021-01-01',
  ])
})

test.each([
  {
    what: 'a phase-out',
    from: '2030-01-01',
    days: -365,
    dates: { retiring: '2029-03-01', retired: '2029-03-01' },
  },
  {
    what: 'the plan',
    from: '2030-04-01',
    days: 31,
    dates: { retiring: '2029-06-01', retired: '2030-04-01' },
  },
])('the end of what a plan takes away moves along, also where it lies before $what', async (row) => {
  const { ask, model } = await open()
  await ask(({ updateTransition }) => updateTransition('plan', { from: row.from }))
  expect(await ask(({ shiftTransition }) => shiftTransition('plan', row.days))).toBe(true)
  expect(model().elements[0]?.lifecycleDates).toEqual({ live: '2020-01-01', ...row.dates })
})

test('the shadow run of a replacement moves with its plan', async () => {
  const { ask, model } = await open()
  const days = { shadowFrom: '2031-01-01', cutover: '2031-06-01' }
  const from = [{ elementId: 'crm', role: 'retires' as const }]
  const id = await ask(({ replace }) => replace({ from, to: { name: 'Newer' }, ...days }))
  await ask(({ shiftTransition }) => shiftTransition(id!, 31))
  expect(model().relations.at(-1)).toMatchObject({ validFrom: '2031-02-01', validUntil: '2031-07-01' })
})

test('a plan that is abandoned no longer moves any interface, and says so with a way back', async () => {
  const { act, ask, model, toasts } = await open()
  await ask(({ portAll }) => portAll('plan', 'new', '2030-02-01'))
  await ask(({ updateTransition }) => updateTransition('plan', { status: 'abandoned' }))
  expect(model().relations).toEqual(records.relations)
  await act(() => toasts.at(-1)?.act?.())
  expect(model().relations).toHaveLength(2)
  expect(model().transitions).toEqual([plan])

  const moves = [{ unitId: 'sales', on: '2030-02-01' }]
  await ask(({ updateTransition }) => updateTransition('plan', { moves }))
  await ask(({ updateTransition }) => updateTransition('plan', { status: 'abandoned' }))
  expect(toasts.at(-1)?.words).toMatch(/taken back\. New units, and the places that people got/)
})

test('what somebody types in one field is one step, and every press another', async () => {
  const { ask, command, model } = await open()
  await ask(({ updateTransition }) => {
    updateTransition('plan', { status: 'agreed' })
    updateTransition('plan', { title: 'N' }, 'title')
    updateTransition('plan', { title: 'Ne' }, 'title')
  })
  command('undo')
  expect(model().transitions?.[0]).toMatchObject({ title: 'New shop', status: 'agreed' })
  command('undo')
  expect(model().transitions?.[0]).toMatchObject({ status: 'draft' })
})

test('interfaces move to what a plan brings, and back', async () => {
  const { ask, model } = await open()
  const lines = () => model().relations.map(({ sourceId, validUntil }) => [sourceId, validUntil])
  expect(await ask(({ portAll }) => portAll('plan', 'new', '2030-02-01'))).toBe(true)
  expect(lines()).toEqual([
    ['old', '2030-01-31'],
    ['new', undefined],
  ])
  expect(await ask(({ portAll }) => portAll('plan', 'new', '2030-02-01'))).toBe(false)
  expect(await ask(({ unport }) => unport('plan', 'line'))).toBe(true)
  expect(lines()).toEqual([['old', undefined]])
})

test.each([
  { who: 'may write', readOnly: false, plans: 2 },
  { who: 'may only read', readOnly: true, plans: 1 },
])(
  'whoever $who finds $plans plans after a replacement, and hears of no other',
  async ({ readOnly, plans }) => {
    const { ask, model } = await open(readOnly)
    const asked = {
      from: [{ elementId: 'old', role: 'retires' as const }],
      to: { name: 'Newer' },
      shadowFrom: '2031-01-01',
      cutover: '2031-06-01',
    }
    const id = await ask(({ replace }) => replace(asked))
    expect(model().transitions).toHaveLength(plans)
    expect(id).toBe(readOnly ? undefined : model().transitions?.[1]?.id)
  },
)

test('a plan comes along to a board, and is left behind with the look', async () => {
  const { act, facts, frame, parts } = await open()
  await act(() => parts().planAlong.showBoard('plan', 'now', '2030-02-01'))
  const [band] = facts().bands ?? []
  expect([band?.detail, band?.position?.total]).toEqual(['TR-0003 New shop: Trial', 1])
  const { getByTestId } = render(<>{band?.action}</>)
  await userEvent.click(getByTestId('looking-plan'))
  expect(frame.get().place).toMatchObject({ page: 'plan', id: 'plan' })

  await act(() => parts().viewing.show('now', '2031-01-01'))
  expect(parts().planAlong.plan).toBeUndefined()
})

test('who stays with what they are writing goes on writing today', async () => {
  const { act, frame, parts } = await open()
  frame.set({ guard: () => true })
  await act(() => parts().planAlong.showBoard('plan', 'now', '2030-02-01'))
  expect(parts().viewing.days).toEqual({})
})
