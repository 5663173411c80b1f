import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import { useWritesAcross, WritesAcrossContext } from '#renderer/session/acrossScopes/writesAcross.ts'
import { choose } from '#renderer/shell/frame/usePlace.ts'
import { PersonNamesProvider } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import { cause, observation, solution } from '#test/drivers/analysisRecords.ts'
import { element, landscape } from '#test/drivers/openBoard.ts'
import { openWorkspace, type WorkspaceOptions } from '#test/drivers/openWorkspace.tsx'

import { ObservationsPage } from './ObservationsPage.tsx'

interface Opening extends Omit<WorkspaceOptions, 'children'> {
  readonly page?: ReactNode
}

const openObservations = (model: Partial<StoredModel>, { page, place, ...options }: Opening = {}) =>
  openWorkspace(model, {
    ...options,
    place: { page: 'observations', ...place },
    children: (
      <>
        {page ?? <WorkspacePages />}
        <DraftQuestion />
      </>
    ),
  })

const button = (name: string) => screen.findByRole('button', { name })
const press = async (name: string) => userEvent.click(await button(name))
async function write(name: RegExp | string, words: string) {
  await userEvent.click(await screen.findByRole('textbox', { name }))
  await userEvent.paste(words)
}
async function describe(title: string) {
  await write(/^In a few words/, title)
  await write(/^Where/, 'Depot')
  await userEvent.click(await screen.findByRole('combobox', { name: /^Seen by/ }))
  await userEvent.paste('Ada Quist')
  await write(/^Who is affected/, 'Fitters')
}

test('what was seen is recorded in one step, and then traced down to its root', async () => {
  const { model, command } = await openObservations({})
  await press('New observation')
  await press('Record')
  expect((await screen.findByTestId('form-problems')).textContent).toContain('4')

  await describe('Two meters hang at one address')
  await press('Record')
  await press('Ask why')
  await write('The cause, in a few words', 'A swap is two records')
  await press('Add this cause')
  await screen.findByRole('complementary', { name: 'And why is that?' })
  await press('This is a root cause')

  await waitFor(() => expect(screen.queryByRole('complementary', { name: 'And why is that?' })).toBeNull())
  const [seen] = model().observations!
  expect(seen).toMatchObject({ title: 'Two meters hang at one address', where: 'Depot', by: 'Ada Quist' })
  expect(model().causes).toMatchObject([{ root: true, explains: [{ id: seen!.id }] }])
  command('undo')
  command('undo')
  expect(model().causes ?? []).toEqual([])
})

test('what follows a recording makes room for a record that somebody is led to', async () => {
  const { act, frame } = await openObservations({ observations: [observation('held')] })
  await press('New observation')
  await describe('Queues at noon')
  await press('Record')
  await button('Ask why')
  await act(() => choose(frame, { id: 'held' }))
  await screen.findByRole('dialog', { name: /held/ })
  expect(screen.queryByRole('button', { name: 'Not now' })).toBeNull()
})

test('once the form has gone the focus is back on what opened it', async () => {
  await openObservations({ observations: [observation('held')] })
  await press('New observation')
  await screen.findByTestId('form-title')
  await userEvent.keyboard('{Escape}')
  await waitFor(() => expect(screen.queryByTestId('form-title')).toBeNull())
  expect(document.activeElement?.textContent).toBe('New observation')
})

test('what is there already is counted once more, and is read then', async () => {
  const { model } = await openObservations({
    observations: [observation('held', { title: 'Two meters hang at one address' })],
  })
  await press('New observation')
  await write(/^In a few words/, 'Meters hang at wrong address')
  await press('Seen again')
  await userEvent.click(await screen.findByTestId('seen-confirm'))
  await waitFor(() => expect(screen.queryByTestId('form-title')).toBeNull())
  expect(model().observations).toMatchObject([{ id: 'held', seen: 2 }])
  await screen.findByRole('dialog', { name: /Two meters hang/ })
})

test('Enter takes a cause that is known already, and does not record what was seen', async () => {
  const { model } = await openObservations({ observations: [observation('held')] })
  await press('New observation')
  await describe('Queues at noon')
  await userEvent.click(await screen.findByText('I know why'))
  await userEvent.click(await screen.findByTestId('form-new-cause'))
  await userEvent.type(await screen.findByTestId('cause-draft-title'), 'One desk is open{Enter}')
  expect((await screen.findByTestId('form-link-row')).textContent).toContain('One desk is open')
  expect(model().observations).toHaveLength(1)
})

function ClosedBelow() {
  const writes = useWritesAcross()
  const writeIn = async () => ({ ok: false, reason: 'shell.scopeReadOnly' }) as const
  return (
    <WritesAcrossContext value={{ ...writes, writeIn }}>
      <ObservationsPage />
    </WritesAcrossContext>
  )
}

test('a scope below that refuses leaves all that was typed, and says why', async () => {
  const { toasts } = await openObservations(
    { observations: [observation('held')] },
    {
      others: { 'sales/shop': { observations: [observation('below')] } },
      page: <ClosedBelow />,
    },
  )
  await press('New observation')
  await userEvent.click(await screen.findByRole('combobox', { name: /^Belongs to/ }))
  await userEvent.click(await screen.findByRole('option', { name: /shop/ }))
  await describe('Queues at noon')
  await press('Record')
  expect((await screen.findByTestId('form-problems')).textContent).toContain('sales/shop')
  expect(screen.getByTestId<HTMLTextAreaElement>('form-title').value).toBe('Queues at noon')
  expect(toasts).toEqual([])
})

test('typed words ask before another record takes their place', async () => {
  await openObservations({ observations: [observation('held')] })
  await press('New observation')
  await write(/^In a few words/, 'Queues')
  await userEvent.click(await screen.findByRole('tab', { name: 'Solve' }))
  const question = await screen.findByRole('dialog')
  await userEvent.click(within(question).getAllByRole('button')[0]!)
  expect(screen.getByTestId<HTMLTextAreaElement>('form-title').value).toBe('Queues')
})

test('a half-written cause asks before it goes, also while somebody looks at the known ones', async () => {
  await openObservations({
    observations: [observation('held')],
    causes: [cause('known', [], { title: 'Waste' })],
  })
  await userEvent.click(await screen.findByRole('row', { name: /held/ }))
  await press('Ask why')
  await write('The cause, in a few words', 'Haste')
  await press('Link a cause')
  await press('Cancel')
  const question = await screen.findByRole('dialog')
  await userEvent.click(within(question).getAllByRole('button')[0]!)
  await press('Write a new cause')
  expect(screen.getByTestId<HTMLInputElement>('ladder-title').value).toBe('Haste')
})

test('a known cause is linked as strongly as was chosen', async () => {
  const { model } = await openObservations({
    observations: [observation('held')],
    causes: [cause('known', [], { title: 'Waste' })],
  })
  await userEvent.click(await screen.findByRole('row', { name: /held/ }))
  await press('Ask why')
  await userEvent.click(await screen.findByText('Reason and strength'))
  await userEvent.click(await screen.findByRole('combobox', { name: 'How strongly' }))
  await userEvent.click(await screen.findByRole('option', { name: 'Strong' }))
  await press('Link a cause')
  await press('CA-0001 Waste')
  expect(model().causes).toMatchObject([{ explains: [{ id: 'held', strength: 'strong' }] }])
})

test('the cause that was asked about becomes the root, once the person lets go of what they have typed', async () => {
  const { model } = await openObservations({ causes: [cause('late', [])] }, { place: { id: 'late' } })
  await userEvent.click((await screen.findAllByRole('button', { name: 'Ask why' }))[0]!)
  await userEvent.type(await screen.findByTestId('ladder-title'), 'Haste')
  await press('This is a root cause')
  const question = await screen.findByRole('dialog')
  expect(model().causes?.[0]?.root).toBeFalsy()
  await userEvent.click(within(question).getAllByRole('button').at(-1)!)
  await waitFor(() => expect(model().causes).toMatchObject([{ title: 'late', root: true }]))
})

test('a reason stays while somebody else removes its solution', async () => {
  const { parts, act, toasts } = await openObservations(
    { solutions: [solution('gone', [], { title: 'More vans' })] },
    { place: { id: 'gone' } },
  )
  await press('More')
  await userEvent.click(await screen.findByRole('menuitem', { name: 'Drop…' }))
  await userEvent.click(await screen.findByTestId('drop-note'))
  await userEvent.paste('Too dear')
  await act(() => parts.session.dispatch({ type: 'solution.remove', id: 'gone' } as never))
  await userEvent.click(screen.getByTestId('drop-confirm'))
  expect(screen.getByTestId<HTMLTextAreaElement>('drop-note').value).toBe('Too dear')
  expect(toasts).toHaveLength(1)
})

test('a new solution names no cause that somebody else has removed while it was written', async () => {
  const { parts, act, model } = await openObservations(
    { causes: [cause('kept', [], { root: true }), cause('gone', [], { root: true })] },
    { place: { id: 'gone' } },
  )
  await userEvent.click((await screen.findAllByRole('button', { name: 'Propose a solution' }))[0]!)
  await write(/^In a few words/, 'More vans')
  await act(() => parts.session.dispatch({ type: 'cause.remove', id: 'gone' } as never))
  await userEvent.click(screen.getByTestId('new-solution-create'))
  expect(model().solutions).toMatchObject([{ title: 'More vans', addresses: [] }])
})

test('an older observation that never said where can be written, but loses nothing that it says', async () => {
  const { model } = await openObservations(
    { observations: [observation('old', { title: 'Queues', by: 'Ada' })] },
    { place: { id: 'old' } },
  )
  await press('Edit')
  await write('In a few words', ' at noon')
  await userEvent.clear(await screen.findByRole('combobox', { name: /^Seen by/ }))
  expect((await button('Save')).getAttribute('aria-disabled')).toBe('true')
  await userEvent.click(screen.getByRole('combobox', { name: /^Seen by/ }))
  await userEvent.paste('Bo')
  await press('Save')
  await waitFor(() => expect(model().observations).toMatchObject([{ title: 'Queues at noon', by: 'Bo' }]))
})

test('a record is written in a window of its own, and asks before it replaces the words of others', async () => {
  const { model, parts, act, toasts } = await openObservations(
    { causes: [cause('why', [], { title: 'Haste', body: 'Old\n\nEnd' })] },
    { place: { id: 'why' } },
  )
  const others = (patch: object) =>
    act(() => parts.session.dispatch({ type: 'cause.update', id: 'why', patch } as never))
  await press('Edit')
  await write('In a few words', ' and waste')
  await write('Description', '\n\nMore')
  await others({ body: 'New\n\nEnd', title: 'Hurry' })
  await press('Save')
  expect(toasts).toHaveLength(1)
  expect(model().causes).toMatchObject([{ title: 'Hurry', body: 'New\n\nEnd' }])

  await press('Save')
  await waitFor(() => expect(screen.queryByRole('dialog', { name: /Write the cause/ })).toBeNull())
  expect(model().causes).toMatchObject([{ title: 'Haste and waste', body: 'New\n\nEnd\n\nMore' }])
})

test('a list that two people write at once keeps the entries of both', async () => {
  const { model, parts, act } = await openObservations(
    { solutions: [solution('vans', [], { validatedWith: ['Ada'] })] },
    { place: { id: 'vans' } },
  )
  await press('Edit')
  await write(/^Checked with/, '\nBo')
  const patch = { validatedWith: ['Ada', 'Cor'] }
  await act(() => parts.session.dispatch({ type: 'solution.update', id: 'vans', patch } as never))
  await press('Save')
  await waitFor(() => expect(model().solutions?.[0]?.validatedWith.toSorted()).toEqual(['Ada', 'Bo', 'Cor']))
})

test('an observation of a scope below names what stands there, and is explained there', async () => {
  const said = observation('below', { body: 'Seen in [[Till]].' })
  const { stored } = await openObservations(
    { observations: [observation('held')] },
    {
      others: {
        'sales/shop': { elements: [element('till', 'application', { name: 'Till' })], observations: [said] },
      },
      place: { id: 'sales/shop#below' },
    },
  )
  expect(await screen.findByRole('link', { name: 'Till' })).toBeTruthy()
  await press('Ask why')
  await write('The cause, in a few words', 'Haste')
  await press('Add this cause')
  await screen.findByRole('complementary', { name: 'And why is that?' })
  expect((await stored('sales/shop'))?.model.causes).toMatchObject([
    { title: 'Haste', explains: [{ id: 'below' }] },
  ])
})

test.each([
  { focus: 'on the page', leave: () => {} },
  { focus: 'nowhere', leave: () => (document.activeElement as HTMLElement).blur() },
])('Escape leaves a field first, and with the focus $focus the record beside the map', async ({ leave }) => {
  const { frame } = await openObservations(
    { causes: [cause('known', [], { title: 'Waste' })] },
    { place: { id: 'known', tab: 'analysis-map' } },
  )
  await userEvent.click(await screen.findByRole('searchbox', { name: 'Find a record' }))
  await userEvent.keyboard('{Escape}')
  expect(frame.get().place).toMatchObject({ page: 'observations', id: 'known' })
  leave()
  await userEvent.keyboard('{Escape}')
  await waitFor(() => expect(screen.queryByRole('complementary', { name: 'Waste' })).toBeNull())
  expect(frame.get().place).toMatchObject({ page: 'observations' })
})

test('several observations are asked about at once, and get one cause', async () => {
  const { model } = await openObservations({
    observations: [observation('late'), observation('slow', { number: 2 })],
  })
  for (const name of [/late/, /slow/]) {
    await userEvent.click(within(await screen.findByRole('row', { name })).getByRole('checkbox'))
  }
  await press('Ask why of 2')
  await write('The cause, in a few words', 'Haste')
  await press('Add it to all 2')
  await waitFor(() => expect(model().causes).toMatchObject([{ explains: [{ id: 'late' }, { id: 'slow' }] }]))
  expect(screen.queryByRole('button', { name: /^Ask why of/ })).toBeNull()
})

const MERGED = [{ date: '2026-03-02', kind: 'merged', id: 'held' }] as const
const SAID = {
  id: 'c',
  about: { kind: 'observation', id: 'left' },
  by: { person: 'ada' },
  at: '2026-03-02T10:00:00Z',
  body: 'Since when?',
}
const { id, at, by } = SAID
test.each([
  {
    when: 'it is merged away',
    model: { observations: [observation('held'), observation('left')] },
    command: { type: 'observation.update', id: 'left', patch: { history: MERGED } },
  },
  {
    when: 'its thread empties after it was merged away',
    model: {
      observations: [observation('held'), observation('left', { history: MERGED })],
      comments: [SAID],
    },
    command: { type: 'comment.remove', id, removed: { at, by } },
  },
])('who writes a comment on an observation keeps their words when $when', async ({ model, command }) => {
  const names = personNames({ people: [{ id: 'ada', name: 'Ada' }], me: 'ada' } as never, String)
  const page = (
    <PersonNamesProvider names={names}>
      <WorkspacePages />
    </PersonNamesProvider>
  )
  const { act, parts } = await openObservations(model, { page, place: { id: 'left' } })
  await press('Open in full')
  await write('Write a comment', 'Since May')
  await act(() => parts.session.dispatch(command as never))
  const field = screen.getByRole<HTMLTextAreaElement>('textbox', { name: 'Write a comment' })
  expect(field.value).toBe('Since May')
})

test('what a search hides is counted, and comes back', async () => {
  await openObservations({ observations: [observation('late'), observation('slow', { number: 2 })] })
  await userEvent.type(await screen.findByRole('searchbox'), 'late')
  await waitFor(() => expect(screen.queryByRole('row', { name: /slow/ })).toBeNull())
  await press('Show all')
  await screen.findByRole('row', { name: /slow/ })
  expect(screen.getByRole<HTMLInputElement>('searchbox').value).toBe('')

  // Also where a map has nothing left to draw.
  await userEvent.click(screen.getByRole('tab', { name: 'Why' }))
  await userEvent.type(screen.getByRole('searchbox'), 'nowhere')
  await press('Show all')
  expect(screen.getByRole<HTMLInputElement>('searchbox').value).toBe('')
})

test('a list that two people write at once keeps the entries of both', async () => {
  const { model, parts, act } = await openWorkspace(
    { solutions: [solution('vans', [], { validatedWith: ['Ada'] })] },
    { place: { page: 'observations', id: 'vans' }, children: <WorkspacePages /> },
  )
  await userEvent.click(await screen.findByRole('button', { name: 'Edit' }))
  await userEvent.click(await screen.findByRole('textbox', { name: /^Checked with/ }))
  await userEvent.paste('\nBo')
  const patch = { validatedWith: ['Ada', 'Cor'] }
  await act(() => parts.session.dispatch({ type: 'solution.update', id: 'vans', patch } as never))
  await userEvent.click(screen.getByRole('button', { name: 'Save' }))
  await waitFor(() => expect(model().solutions?.[0]?.validatedWith.toSorted()).toEqual(['Ada', 'Bo', 'Cor']))
})

test('what is deleted here comes back by undo, also while the board behind shows another day', async () => {
  const { act, command, frame, model } = await openWorkspace(
    {
      elements: [element('crm', 'application', { lifecycleDates: { retired: '2031-01-01' } })],
      diagrams: [landscape('now')],
      observations: [observation('one'), observation('two', { number: 2 })],
    },
    { place: { page: 'roadmap' }, pageUp: true, children: <WorkspacePages /> },
  )
  const handle = await screen.findByRole('slider')
  handle.focus()
  await userEvent.keyboard('{ArrowRight}')

  await act(() => choose(frame, { page: 'observations', id: 'one' } as never))
  await userEvent.click(await screen.findByTestId('reader-more'))
  await userEvent.click(await screen.findByTestId('record-delete'))
  await userEvent.click(screen.getAllByRole('button', { name: 'Delete' }).at(-1)!)
  await waitFor(() => expect(model().observations).toHaveLength(1))
  command('undo')
  expect(model().observations).toHaveLength(2)
})

test.each([
  { what: 'merge', event: { kind: 'merged', id: 'stays' } },
  { what: 'move', event: { kind: 'moved', id: 'goes', scope: 'care', number: 1 } },
])(
  'what one writes on an observation that others $what meanwhile is not saved into its history',
  async ({ event }) => {
    const goes = observation('goes', { number: 2, where: 'Depot', by: 'Ada' })
    const { act, model, parts } = await openWorkspace(
      { observations: [observation('stays'), goes] },
      { place: { page: 'observations', id: 'goes' }, children: <WorkspacePages /> },
    )
    await userEvent.click(await screen.findByRole('button', { name: 'Edit' }))
    await userEvent.click(await screen.findByRole('textbox', { name: /^In a few words/ }))
    await userEvent.paste(' and more')

    const patch = { history: [...goes.history, { date: '2030-01-01', ...event }] }
    await act(() => parts.session.dispatch({ type: 'observation.update', id: 'goes', patch }))
    const save = await screen.findByRole('button', { name: 'Save' })
    await waitFor(() => expect(save.getAttribute('aria-disabled')).toBe('true'))
    await userEvent.click(save)
    expect(model().observations?.[1]?.title).toBe('goes')
  },
)
