import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

const PLAN: Transition = {
  id: 'plan',
  number: 3,
  title: 'New shop',
  status: 'draft',
  owner: 'Mira',
  elements: [
    { elementId: 'old', role: 'retires' },
    { elementId: 'new', role: 'introduces' },
  ],
  decisions: [],
  milestones: [
    { date: '2030-02-01', name: 'Trial' },
    { date: '2030-06-01', name: 'Sale' },
  ],
  body: 'We move on.',
}

const transitions = plainCommands('transitions')

async function openPlan(more: Partial<Transition> = {}, tab?: string) {
  const workspace = await openWorkspace(
    {
      elements: [element('old', 'application'), element('new', 'application'), element('crm', 'application')],
      relations: [flow('line', 'old', 'crm', { label: 'orders' })],
      diagrams: [landscape('now', { members: [{ id: 'old' }] })],
      transitions: [{ ...PLAN, ...more }],
    },
    {
      place: { page: 'plan', id: 'plan', ...(tab && { tab }) },
      children: (
        <>
          <WorkspacePages />
          <DraftQuestion />
        </>
      ),
    },
  )
  await screen.findByRole('heading', { name: /New shop/ })
  const elsewhere = (command: ReturnType<typeof transitions.update>) =>
    workspace.act(() => workspace.parts.session.dispatch(command))
  return { ...workspace, plan: () => workspace.model().transitions?.[0], elsewhere }
}

const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }))

async function fill(name: string, words: string) {
  const box = await screen.findByRole('textbox', { name })
  await userEvent.clear(box)
  await userEvent.type(box, words)
}

test('a plan moves on once its gate is clear, and an open item leads to where it is answered', async () => {
  const { plan } = await openPlan()
  await press('Move to Agreed')
  expect(plan()?.status).toBe('draft')

  await press(/keeps it from Agreed/)
  await userEvent.click(screen.getByRole('menuitem', { name: /first and a last day/ }))
  await press('Draft')
  await userEvent.click(screen.getByRole('menuitem', { name: /first and a last day/ }))
  await fill('To', '1/3/2030')
  await fill('From', '1/5/2030')
  expect(screen.getByRole('alert').textContent).toMatch(/before the first/)
  expect(plan()).not.toHaveProperty('from')

  await fill('To', '1/9/2030')
  expect(plan()).toMatchObject({ from: '2030-05-01', to: '2030-09-01' })
  await press('Move to Agreed')
  await waitFor(() => expect(plan()?.status).toBe('agreed'))
})

test('days that were kept in the wrong order hold nobody in their form, but a day that was refused stays', async () => {
  await openPlan({ from: '2030-05-01', to: '2030-03-01' })
  const open = () => userEvent.click(screen.getByRole('button', { name: /^Edit Window/ }))
  const leave = () => userEvent.click(screen.getByRole('heading', { name: /New shop/ }))
  await open()
  expect(screen.getByRole('alert').textContent).toMatch(/before the first/)
  await leave()
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull())

  await open()
  await fill('To', '1/4/2030')
  await leave()
  expect(screen.getByRole('alert')).toBeTruthy()
})

test('an open item leads to its section from any other', async () => {
  await openPlan({ elements: [] }, 'comments')
  await press(/keep it from Agreed/)
  await userEvent.click(screen.getByRole('menuitem', { name: /Names what it changes/ }))
  await waitFor(() =>
    expect(document.activeElement).toBe(screen.getByRole('heading', { name: 'What it changes' })),
  )
})

test('a system that a plan retires is given its day there, and a day that was refused stays with the reason', async () => {
  const { model } = await openPlan()
  await press('no retirement day yet')
  await userEvent.keyboard('1/9/2030{Tab}')
  expect(model().elements[0]?.lifecycleDates).toEqual({ retired: '2030-09-01' })

  await userEvent.type(screen.getByRole('textbox', { name: /^old: .*live/i }), '1/10/2030')
  await userEvent.click(screen.getByRole('heading', { name: /New shop/ }))
  expect(screen.getByText('The dates are not in order.')).toBeTruthy()
})

test('a milestone keeps what was written, also when others removed one before it', async () => {
  const { plan, elsewhere } = await openPlan()
  await press(/Edit .*Sale/)
  await fill('Milestone', 'Great sale')
  await elsewhere(transitions.update('plan', { milestones: PLAN.milestones.slice(1) }))
  expect(screen.getByRole('textbox', { name: 'Milestone' })).toHaveProperty('value', 'Great sale')

  await userEvent.keyboard('{Enter}')
  expect(plan()?.milestones).toEqual([{ date: '2030-06-01', name: 'Great sale' }])
})

test('a milestone with half a day stays as it was, and its form stays open', async () => {
  const { plan } = await openPlan()
  await press(/Edit .*Sale/)
  await fill('Milestone', 'Great sale')
  await fill('Day of the milestone', '15/1')
  for (const leave of [/Edit .*Trial/, '+ Milestone', 'Roadmap']) await press(leave)
  expect(plan()?.milestones).toEqual(PLAN.milestones)

  await userEvent.click(screen.getByText('Keep writing'))
  await userEvent.type(screen.getByRole('textbox', { name: 'Day of the milestone' }), '/2031{Enter}')
  expect(plan()?.milestones[1]).toEqual({ date: '2031-01-15', name: 'Great sale' })
})

test('a board opens on the day of the milestone that was picked, though the press leaves its form', async () => {
  const { frame } = await openPlan()
  await press(/^1 Jun 2030 Sale/)
  await press('Open on 1 Jun 2030')
  await waitFor(() => expect(frame.get().place).toMatchObject({ page: 'board', day: '2030-06-01' }))
})

test('a last day before the first stays in its field on Enter, with the reason', async () => {
  const { plan } = await openPlan({ from: '2030-05-01' })
  await press(/^Edit Window/)
  await fill('To', '1/3/2030')
  await userEvent.keyboard('{Enter}')
  expect(screen.getByRole('alert')).toBeTruthy()
  expect(plan()).not.toHaveProperty('to')

  await fill('To', '31/12/2030')
  await userEvent.keyboard('{Enter}')
  expect(plan()?.to).toBe('2030-12-31')
  expect(screen.queryByRole('textbox', { name: 'To' })).toBeNull()
})

test('the text of a plan outlives the plan while it is written, and lands once that is back', async () => {
  const { plan, elsewhere } = await openPlan()
  await press('Edit')
  const text = await screen.findByRole('textbox', { name: 'Text of the plan' })
  await userEvent.type(text, ' Soon.')
  await elsewhere(transitions.remove('plan'))
  await press('Save')
  expect(screen.getByRole('textbox', { name: 'Text of the plan' })).toHaveProperty(
    'value',
    'We move on. Soon.',
  )

  await elsewhere(transitions.add(PLAN))
  await press('Save')
  await waitFor(() => expect(plan()?.body).toBe('We move on. Soon.'))
  expect(screen.queryByRole('textbox', { name: 'Text of the plan' })).toBeNull()
})

test('an interface moves on a day, and only a day that is left empty takes it back', async () => {
  const { model } = await openPlan({ to: '2030-03-01' }, 'interfaces')
  const days = () =>
    model().relations.map(({ sourceId, validFrom, validUntil }) => [sourceId, validFrom ?? validUntil])
  await press('Give the rest a day')
  await press('Give 1 a day')
  expect(days()).toEqual([
    ['old', '2030-02-28'],
    ['new', '2030-03-01'],
  ])

  await userEvent.click(await screen.findByText('crm · orders'))
  const day = within(await screen.findByRole('dialog', { name: 'crm' })).getByRole('textbox', { name: 'On' })
  await userEvent.clear(day)
  expect(days()).toHaveLength(2)
  await userEvent.type(day, '1/4/2030')
  expect(days()[1]).toEqual(['new', '2030-04-01'])

  await userEvent.clear(day)
  await userEvent.click(screen.getByText('orders'))
  await waitFor(() => expect(days()).toEqual([['old', undefined]]))
})

test('a plan moves by days that can be written, and says first what moves along', async () => {
  const { plan } = await openPlan()
  await press('Move the days…')
  await fill('Days', '99999999')
  expect(screen.queryByText('What moves along')).toBeNull()
  await fill('Days', '28')
  expect(screen.getByText('2, the last to 29 Jun 2030')).toBeTruthy()
  await press('Move by 28 days')
  expect(plan()?.milestones.map(({ date }) => date)).toEqual(['2030-03-01', '2030-06-29'])
})
