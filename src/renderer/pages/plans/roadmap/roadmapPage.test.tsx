import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

const plan = (id: string, more: Partial<Transition> = {}): Transition => ({
  id,
  number: 3,
  title: `Plan ${id}`,
  status: 'running',
  elements: [],
  decisions: [],
  milestones: [],
  body: '',
  ...more,
})

async function openRoadmap(id?: string, kind: StoredDiagram['kind'] = 'layer7') {
  const workspace = await openWorkspace(
    {
      elements: [
        element('old', 'application', { lifecycleDates: { retired: '2030-06-01' } }),
        element('crm', 'application'),
        element('desk', 'actor', { unitTypeId: 'team', lifecycleDates: { retired: '2030-07-01' } }),
      ],
      relations: [flow('line', 'crm', 'old', { label: 'orders', validUntil: '2030-12-31' })],
      diagrams: [landscape('now', { kind })],
      transitions: [
        plan('late', { to: '2029-12-01', elements: [{ elementId: 'old', role: 'retires' }] }),
        plan('over', { status: 'done' }),
      ],
    },
    {
      others: {
        'sales/shops': { transitions: [plan('theirs', { initiative: true, from: '2030-01-01' })] },
      },
      place: { page: 'roadmap', ...(id && { id }) },
      children: <WorkspacePages />,
    },
  )
  await screen.findByRole('heading', { name: 'Roadmap' })
  return workspace
}

const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }))
const reader = (name: string) => screen.findByRole('complementary', { name })

test('a row opens its reader, and from there the page of the plan, which leads back', async () => {
  const { frame } = await openRoadmap()
  await press('Plan late')
  const about = within(await reader('Plan late'))
  expect(about.getByText('old')).toBeTruthy()
  expect(about.getByRole('heading', { name: 'Checks' })).toBeTruthy()
  await press('Open the plan')
  expect(frame.get().place).toMatchObject({ page: 'plan', id: 'late' })
  await press('Roadmap')
  expect(frame.get().place).toMatchObject({ page: 'roadmap', id: 'late' })
})

test('units that come or go stand apart from the applications, which are counted by themselves', async () => {
  await openRoadmap()
  expect(screen.getByText('Applications with dates').textContent).toContain('1 of 2')
  expect(screen.getByText('Units').textContent).toContain('1')
})

test('an address picks what it names, also a plan of a scope below', async () => {
  await openRoadmap('sales/shops/theirs')
  expect(within(await reader('Plan theirs')).getByRole('button', { name: /^Open in/ })).toBeTruthy()
})

test.each(['chart', 'layer7'] as const)(
  'the handle sets the day of the view behind (%s), and until that is back nothing is planned',
  async (kind) => {
    const workspace = await openRoadmap(undefined, kind)
    screen.getByRole('slider').focus()
    await userEvent.keyboard('{ArrowRight}')
    expect(workspace.parts.viewing.days['now']).toEqual({ day: '2030-01-02' })
    await press('New plan')
    expect(screen.queryByRole('dialog')).toBeNull()

    screen.getByRole('slider').focus()
    await userEvent.keyboard('{Escape}')
    await press('New plan')
    await userEvent.type(screen.getByRole('textbox'), 'Shops online{Enter}')
    await waitFor(() => expect(workspace.frame.get().place.page).toBe('plan'))
    expect(workspace.model().transitions?.at(-1)).toMatchObject({ title: 'Shops online', number: 4 })
  },
)

test('a finding may be accepted as intended, and that taken back', async () => {
  const { model } = await openRoadmap()
  await press(/^.*Plan past its end/)
  await press(/^Plan late was to be done/)
  await press(/^Mark as intended/)
  await userEvent.click(within(screen.getByRole('dialog')).getByRole('button', { name: /Mark as intended/ }))
  expect(model().checkMarks).toMatchObject([{ check: 'check.planOverdue' }])
  await press(/^Marked as intended/)
  await press(/^Take back/)
  expect(model().checkMarks ?? []).toEqual([])
})

test('the find field stays for as long as its words leave rows out', async () => {
  const theirs = ['a', 'b', 'c', 'd'].map((id) =>
    element(id, 'application', { lifecycleDates: { retired: '2030-06-01' } }),
  )
  const elements = theirs.map(({ id }) => ({ elementId: id, role: 'retires' as const }))
  await openWorkspace(
    { transitions: ['one', 'two', 'three'].map((id) => plan(id)) },
    {
      others: {
        'sales/shops': {
          elements: theirs,
          transitions: [plan('theirs', { initiative: true, from: '2030-01-01', elements })],
        },
      },
      place: { page: 'roadmap' },
      children: <WorkspacePages />,
    },
  )
  expect((await screen.findByText('Applications with dates')).textContent).toContain('4 of 4')
  await userEvent.type(await screen.findByRole('searchbox'), 'theirs')
  await waitFor(() => expect(screen.queryByText('Plan one')).toBeNull())
  // Fewer than eight rows are left once those of the scopes below are switched off.
  await userEvent.click(screen.getByRole('checkbox'))
  expect(screen.queryByRole('searchbox') ?? screen.queryByText('Plan one')).toBeTruthy()
})
