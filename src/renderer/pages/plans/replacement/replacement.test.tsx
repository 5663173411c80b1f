import { screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { phaseAt } from '#renderer/model/elements/liveness.ts'
import { element, flow } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

import { ReplaceDialog } from './ReplaceDialog.tsx'
import { lifecyclesHold, type ReplacementDraft, retirableWith, seedOf } from './replacementDraft.ts'

const elements = [
  element('billing', 'application', { lifecycleDates: { live: '2020-01-01' } }),
  element('ledger', 'application'),
  element('theirs', 'application', { ref: 'it' }),
  element('desk', 'actor'),
]
const DRAFT: ReplacementDraft = {
  arrives: 'new',
  name: ' New billing ',
  existing: '',
  shape: 'stays',
  also: ['ledger'],
  shadowFrom: '2030-01-01',
  cutover: '2030-01-01',
}

test.each<{ what: string; draft: Partial<ReplacementDraft>; isReady: boolean }>([
  { what: 'equal days', draft: {}, isReady: true },
  { what: 'a blank name', draft: { name: ' ' }, isReady: false },
  { what: 'no successor chosen', draft: { arrives: 'existing' }, isReady: false },
  {
    what: 'a successor that retires along',
    draft: { arrives: 'existing', existing: 'ledger' },
    isReady: false,
  },
  { what: 'days that run backwards', draft: { cutover: '2029-12-31' }, isReady: false },
])('a replacement with $what can be started: $isReady', ({ draft, isReady }) => {
  expect(seedOf('billing', { ...DRAFT, ...draft }) !== undefined).toBe(isReady)
})

test('what another scope keeps does not retire along, nor does the successor', () => {
  const offered = (draft: Partial<ReplacementDraft>) =>
    retirableWith(elements, 'billing', { ...DRAFT, also: [], ...draft }).map(({ id }) => id)
  expect(offered({})).toEqual(['ledger'])
  expect(offered({ arrives: 'existing', existing: 'ledger' })).toEqual([])
})

test('nothing starts that would have an application retire before it goes live', () => {
  const seed = seedOf('billing', { ...DRAFT, shape: 'goes', shadowFrom: '2019-01-01' })!
  expect(lifecyclesHold(elements, seed)).toBe(false)

  // One that runs already is given no day on which it goes live.
  const running = element('post', 'application', { lifecycleDates: { retiring: '2029-01-01' } })
  const taken = seedOf('billing', { ...DRAFT, arrives: 'existing', existing: 'post' })!
  expect(lifecyclesHold([...elements, running], taken)).toBe(true)
})

test('a replacement leads to its plan, and is one step to take back', async () => {
  const { model, frame, command } = await openWorkspace(
    { elements },
    { children: <ReplaceDialog elementId="billing" onClose={() => {}} /> },
  )
  await userEvent.type(await screen.findByRole('textbox', { name: 'Both run from' }), '1/3/2030')
  await userEvent.type(screen.getByRole('textbox', { name: 'The old one ends on' }), '1/9/2030')
  await userEvent.click(screen.getByRole('button', { name: 'Make the plan' }))
  await waitFor(() => expect(frame.get().place.page).toBe('plan'))
  expect(model().transitions).toMatchObject([{ from: '2030-03-01', to: '2030-09-01' }])
  expect(model().elements).toHaveLength(5)
  command('undo')
  expect(model().transitions ?? []).toEqual([])
  expect(model().elements).toHaveLength(4)
})

const TODAY = '2030-01-01'

test('an application that runs today still runs today once it is to take over from another', async () => {
  const { frame, model } = await openWorkspace(
    {
      elements: [element('letters', 'application'), element('post', 'application')],
      relations: [flow('own', 'post', 'letters')],
    },
    { children: <ReplaceDialog elementId="letters" onClose={() => {}} /> },
  )
  await userEvent.click(await screen.findByRole('radio', { name: /there already/ }))
  await userEvent.click(screen.getByRole('combobox', { name: 'Which application' }))
  await userEvent.click(await screen.findByRole('option', { name: 'post' }))
  await userEvent.type(screen.getByRole('textbox', { name: 'Both run from' }), '1/3/2030')
  await userEvent.type(screen.getByRole('textbox', { name: 'The old one ends on' }), '1/9/2030')
  await userEvent.click(screen.getByRole('button', { name: 'Make the plan' }))
  await waitFor(() => expect(frame.get().place.page).toBe('plan'))
  const post = model().elements.find(({ id }) => id === 'post')!
  expect(phaseAt(post, TODAY)).toBe('live')
})
