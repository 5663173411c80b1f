import { screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { PersonMoved } from '#renderer/model/organisation/peopleMoveSteps.ts'
import { peopleToMove, placesIn } from '#renderer/model/organisation/peopleToMove.ts'
import type { ManagedReach } from '#renderer/model/people/managedReach.ts'
import type { LandedInScopes } from '#renderer/model/repositories/landInScopes.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useWorkspace } from '#renderer/workspace/workspaceParts.ts'

import { WithPeople } from '../../../../test/drivers/openUnit.tsx'
import { openWorkspace } from '../../../../test/drivers/openWorkspace.tsx'
import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { MovePeople } from './MovePeople.tsx'
import { SlotHolders } from './SlotHolders.tsx'
import { useMoveFacts } from './useMoveFacts.ts'

const TODAY = '2030-01-01'
const organisation = organisationOf({
  roles: { lead: { successors: ['head'] }, head: {}, clerk: {} },
  unitTypes: { team: { slots: ['lead', 'head', 'clerk'].map((role) => ({ role, min: 0 })) } },
  units: { desk: {}, shop: {} },
  assignments: [holds('ada', 'lead', 'desk'), holds('bob', 'lead', 'shop')],
})
const { units, unitTypes, roles, assignments } = organisation
const press = (name: string | RegExp, role = 'button') => userEvent.click(screen.getByRole(role, { name }))

test('the place for a role goes in one landing with the people who held the role through it', async () => {
  function Slot() {
    const { landInScopes } = useWorkspace()
    const parts = useParts()
    const [type] = parts.tree.index.operatingModel().unitTypes
    const people = { people: [], distinct: [] } as unknown as (typeof parts)['people']
    return (
      <WithPeople register={people}>
        <SlotHolders type={type!} roleId="lead" readOnly={false} land={landInScopes} onDone={() => {}} />
      </WithPeople>
    )
  }
  const opened = await openWorkspace(
    { elements: units, assignments },
    { others: { '': { unitTypes, roles } }, children: <Slot /> },
  )
  const [ada, bob] = screen.getAllByRole('combobox')
  expect(ada!.textContent).toContain('head in desk')
  await userEvent.click(bob!)
  await press(/^Only end/, 'option')
  await press('Write these moves')
  await screen.findByText(/2 ended, 1 begun/)

  expect((await opened.stored(''))?.model.unitTypes?.[0]?.slots.map(({ role }) => role)).toEqual([
    'head',
    'clerk',
  ])
  expect(opened.model().assignments).toMatchObject([
    { person: { person: 'ada' }, until: TODAY },
    { person: { person: 'bob' }, until: TODAY },
    { person: { person: 'ada' }, unitId: 'desk', roleId: 'head', from: '2030-01-02' },
  ])
})

const ends = peopleToMove(organisation, { roles: [{ roleId: 'lead', lastDay: TODAY }] })

async function openTable(given: {
  readonly readOnly?: boolean
  readonly manages?: ManagedReach
  readonly answers?: readonly (LandedInScopes | Error)[]
}) {
  const { readOnly = false, manages, answers = [] } = given
  const left = [...answers]
  const onWrite = vi.fn<(rows: readonly PersonMoved[]) => Promise<LandedInScopes>>(async () => {
    const answer = left.shift()
    if (!answer || answer instanceof Error) throw answer ?? new Error('nothing more to answer')
    return answer
  })
  await openWorkspace(
    {},
    {
      children: (
        <MovePeople
          moves={ends}
          organisation={organisation}
          placesFor={({ assignment }) => placesIn(organisation, [assignment.unitId], TODAY)}
          readOnly={readOnly}
          manages={manages}
          onWrite={onWrite}
        />
      ),
    },
  )
  return onWrite
}

test('what people were given stays until it is written, and a second try makes the same assignments', async () => {
  const onWrite = await openTable({
    answers: [
      { ok: false, reason: 'partial' },
      new Error('offline'),
      { ok: true, changed: ['sales'], ended: 2, begun: 2 },
    ],
  })
  await userEvent.click(screen.getAllByRole('combobox')[0]!)
  await press('clerk in desk', 'option')
  for (const said of ['Only other scopes', 'Nothing was written', '2 ended']) {
    await press('Write these moves')
    await screen.findByText(new RegExp(said))
  }
  const [first, second, third] = onWrite.mock.calls.map(([rows]) => rows)
  expect(first?.[0]).toMatchObject({ choice: { unitId: 'desk', roleId: 'clerk' } })
  expect([second, third]).toEqual([first, first])
  expect(screen.getAllByRole('combobox')[0]!.textContent).toContain('head in desk (suggested)')
})

test('once people of another scope have moved, no earlier try is left that would move them elsewhere', async () => {
  function Table() {
    const { landInScopes } = useWorkspace()
    const { organisation: now, stepsOf } = useMoveFacts()
    return (
      <MovePeople
        moves={peopleToMove(now, { roles: [{ roleId: 'lead', lastDay: TODAY }] })}
        organisation={now}
        placesFor={({ assignment }) => placesIn(now, [assignment.unitId], TODAY)}
        readOnly={false}
        onWrite={(rows) => landInScopes(stepsOf(rows))}
      />
    )
  }
  const others = { '': { unitTypes, roles }, shops: { elements: units, assignments } }
  const { failNext, refused, stored } = await openWorkspace({}, { others, children: <Table /> })
  failNext()
  await press('Write these moves')
  await screen.findByText(/Nothing was written/)
  await userEvent.click(screen.getAllByRole('combobox')[0]!)
  await press('clerk in desk', 'option')
  await press('Write these moves')
  await screen.findByText(/2 ended/)
  expect(refused.list()).toEqual([])
  const held = (await stored('shops'))?.model.assignments?.filter(({ person }) => person.person === 'ada')
  expect(held?.map(({ roleId }) => roleId)).toEqual(['lead', 'clerk'])
})

test('who manages one of two units moves its people there, and only within their reach', async () => {
  const none: ReadonlySet<string> = new Set()
  const manages: ManagedReach = {
    held: [],
    units: new Set(['desk']),
    below: none,
    elsewhere: none,
    lines: none,
    overrides: none,
    holders: none,
    away: none,
    managing: new Set(['head']),
  }
  const onWrite = await openTable({
    readOnly: true,
    manages,
    answers: [{ ok: true, changed: ['sales'], ended: 1, begun: 0 }],
  })
  const [desk, shop] = screen.getAllByRole<HTMLButtonElement>('combobox')
  expect([desk!.disabled, shop!.disabled]).toEqual([false, true])
  expect(desk!.textContent).toContain('Only end')
  await press('Write these moves')
  expect(onWrite.mock.calls[0]![0]).toMatchObject([{ move: ends[0], choice: 'end' }])
})
