import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { newAdr } from '#renderer/model/decisions/decisions.ts'
import { draftedBody } from '#renderer/model/decisions/madrTemplate.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import { translator } from '#shared/words/translate.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

const t = translator('en')
const body = draftedBody(t, {
  context: 'Meters send a value each hour.',
  drivers: ['Leaks at night'],
  options: ['Rent a store', 'Build a store'],
  outcome: 'We build a store.',
}).replaceAll(' …', ' it is ours')

const decision = (id: string, more: Partial<Decision> = {}): Decision => ({
  ...newAdr({ id, number: 1, title: `Decision ${id}`, date: '2029-01-01', t }),
  body,
  ...more,
})

async function openDecisions(decisions: readonly Decision[], id?: string) {
  const workspace = await openWorkspace(
    { decisions },
    {
      place: { page: 'decisions', ...(id && { id }) },
      children: (
        <>
          <WorkspacePages />
          <DraftQuestion />
        </>
      ),
    },
  )
  const held = (wanted: string) => workspace.model().decisions?.find((each) => each.id === wanted)
  /** What somebody else writes meanwhile. */
  const elsewhere = (wanted: string, patch: Partial<Decision>) =>
    workspace.act(() => workspace.parts.session.dispatch(plainCommands('decisions').update(wanted, patch)))
  return { ...workspace, held, elsewhere }
}

const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }))
const box = (name: string) => screen.findByRole('textbox', { name })
const write = async (name: string, words: string) => {
  await userEvent.click(await box(name))
  await userEvent.paste(words)
}

test('a decision is written, signed and accepted, and from then on only replaced', async () => {
  const { held } = await openDecisions([])
  await press('New decision')
  await write('Title', 'Own store')
  await press('Start writing')
  await write('Context and problem statement', 'Why now?')
  await write('Considered options', '* Rent\n* Build')
  await write('Decision outcome', 'Build')
  await write('Consequences', '* Good, because')
  await press('Add a signer')
  await userEvent.type(screen.getByRole('combobox', { name: 'Name' }), 'Mira')
  await press('Save')
  await press(/^A signer approves/)
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('combobox', { name: 'Name' })))
  await userEvent.click(screen.getByRole('combobox', { name: 'Verdict' }))
  await userEvent.click(screen.getByRole('option', { name: 'Approved' }))
  await press('Save')

  await press('Put to the signers')
  await screen.findByRole('button', { name: 'Cite a principle' })
  await press('Accept')
  await userEvent.click(
    within(await screen.findByRole('dialog', { name: /^Accept/ })).getByRole('button', { name: 'Accept' }),
  )
  await waitFor(() => expect(screen.queryByRole('button', { name: /^(Edit|Cite a principle)$/ })).toBeNull())
  const [accepted] = [held('adr-1')]
  expect(accepted).toMatchObject({
    number: 1,
    status: 'accepted',
    signers: [{ name: 'Mira', verdict: 'approved', signedAt: '2030-01-01' }],
  })
  expect(accepted?.body).toContain('## Decision drivers')
})

test('what two people write in one decision is kept, and where their words meet the second is asked', async () => {
  const { held, elsewhere } = await openDecisions([decision('a', { signers: [{ name: 'Mira' }] })], 'a')
  await press('Edit')
  await write('Decision outcome', ' Soon.')
  await write('Role', 'Lead')
  await elsewhere('a', {
    body: body.replace('each hour', 'each minute'),
    signers: [{ name: 'Mira', verdict: 'approved', signedAt: '2029-01-02' }],
  })
  await press('Save')
  await waitFor(() => expect(held('a')?.body).toContain('Soon.'))
  expect(held('a')?.body).toContain('each minute')
  expect(held('a')?.signers).toEqual([
    { name: 'Mira', role: 'Lead', verdict: 'approved', signedAt: '2029-01-02' },
  ])

  await press('Edit')
  await write('Decision outcome', ' Mine.')
  await elsewhere('a', { body: body.replace('We build', 'They build') })
  await press('Save')
  expect((await screen.findByRole('alert')).textContent).toBe(t('kit.draft.changedMeanwhile'))
  expect(held('a')?.body).toContain('They build')
  await press('Save')
  await waitFor(() => expect(held('a')?.body).toContain('Mine.'))
})

test('a decision to which somebody is led from elsewhere stands in the list, whatever they had looked for', async () => {
  const { act, frame } = await openDecisions([decision('a', { title: 'Wells' }), decision('b')])
  const find = await screen.findByRole('searchbox')
  await userEvent.type(find, 'Wells')
  expect(screen.queryByText('Decision b')).toBeNull()
  await act(() => frame.set({ place: { ...frame.get().place, id: 'b' } }))
  await press('Close')
  expect(find).toHaveProperty('value', '')
})

test('words that somebody changes behind the question are read before they are accepted', async () => {
  const signers = [{ name: 'Mira', verdict: 'approved', signedAt: '2029-01-02' }] as const
  const { held, elsewhere } = await openDecisions([decision('a', { status: 'reviewing', signers })], 'a')
  const answer = async (name: string) => {
    const question = await screen.findByRole('dialog', { name: /^Accept/ })
    await userEvent.click(within(question).getByRole('button', { name }))
  }
  await press('Accept')
  await elsewhere('a', { body: body.replace('each hour', 'each minute') })
  await answer('Accept')
  expect(held('a')?.status).toBe('reviewing')
  await answer('Cancel')
  await press('Accept')
  await answer('Accept')
  await waitFor(() => expect(held('a')?.status).toBe('accepted'))
})

test('whoever takes the place of a signer has not said yet what the other one said', async () => {
  const mira = { name: 'Mira', role: 'Lead', verdict: 'approved', signedAt: '2029-01-02' } as const
  const { held } = await openDecisions([decision('a', { signers: [mira] })], 'a')
  await press('Edit')
  const name = await screen.findByRole('combobox', { name: 'Name' })
  await userEvent.clear(name)
  await userEvent.type(name, 'Noor')
  await press('Save')
  await waitFor(() => expect(held('a')?.signers).toEqual([{ name: 'Noor', role: 'Lead' }]))
})

test('an open point leads to a field, not to the press that takes a signer away', async () => {
  await openDecisions([decision('a', { signers: [{ name: { person: 'p-1' } }] })], 'a')
  await press(/^A signer approves/)
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('textbox', { name: 'Role' })))
})

test('a proposer can be taken away again', async () => {
  const { model } = await openDecisions([decision('a', { proposedBy: 'Mira' })], 'a')
  await press('Edit')
  await userEvent.clear(await screen.findByRole('combobox', { name: t('adr.proposedBy') }))
  await userEvent.click(await box('Title'))
  await press('Save')
  await waitFor(() => expect(model().decisions?.[0]).not.toHaveProperty('proposedBy'))
})

test('words stay in the window when the decision has been accepted meanwhile', async () => {
  const { held, elsewhere } = await openDecisions([decision('a', { status: 'reviewing' })], 'a')
  await press('Edit')
  await write('Title', ' indeed')
  await elsewhere('a', { status: 'accepted' })
  await press('Save')
  expect((await box('Title')).textContent).toBe('Decision a indeed')
  expect(held('a')?.title).toBe('Decision a')
})

test.each([
  { status: 'proposed', verdict: undefined, opens: /Withdraw/, needsReason: true },
  { status: 'reviewing', verdict: 'rejected', opens: 'Reject', needsReason: false },
] as const)('ending a decision that is $status asks for a reason: $needsReason', async (given) => {
  const { status, verdict, opens, needsReason } = given
  const signers = verdict ? [{ name: 'Mira', verdict, signedAt: '2029-01-01' }] : []
  const { held } = await openDecisions([decision('a', { status, signers })], 'a')
  if (status === 'proposed') {
    await press('More')
    await userEvent.click(await screen.findByRole('menuitem', { name: opens }))
  } else await press(opens)

  const dialog = within(await screen.findByRole('dialog', { name: /\?$/ }))
  const outcome = dialog.getByRole('button', { name: /^(Reject|Withdraw)$/ })
  await userEvent.click(outcome)
  expect(held('a')?.status).toBe(needsReason ? status : 'rejected')
  if (!needsReason) return
  await userEvent.type(dialog.getByRole('textbox'), 'Too dear')
  await userEvent.click(outcome)
  expect(held('a')).toMatchObject({ status: 'rejected', reason: 'Too dear' })
})

test('an accepted decision is replaced by the one that is written for it, once that is accepted', async () => {
  const old = decision('old', { status: 'accepted', number: 4 })
  const { held } = await openDecisions([old], 'old')
  await press('More')
  await userEvent.click(await screen.findByRole('menuitem', { name: /Replace/ }))
  await press('Write the replacement')
  await press('Save')
  await waitFor(() =>
    expect(held('adr-1')).toMatchObject({ number: 5, title: 'Replaces: Decision old', supersedes: ['old'] }),
  )
  expect(held('old')).toEqual(old)
})

test('a decision gives up replacing what another has replaced meanwhile, and what is gone', async () => {
  const old = decision('old', { status: 'superseded', number: 4, supersededBy: 'other' })
  const { held } = await openDecisions([old, decision('a', { supersedes: ['old', 'gone'] })], 'a')
  await press('What it replaces is in force')
  await userEvent.click(await screen.findByRole('checkbox', { name: 'ADR-0004 Decision old' }))
  await userEvent.click(screen.getByRole('checkbox', { name: 'gone' }))
  await press('Save')
  await waitFor(() => expect(held('a')).not.toHaveProperty('supersedes'))
})

test('the contents lead to the heading that was pressed, also where another one reads the same', async () => {
  const twice = '## Rent\n\n### Costs\n\nMuch.\n\n## Build\n\n### Costs\n\nMore.'
  await openDecisions([decision('a', { body: twice, status: 'accepted' })], 'a')
  await screen.findAllByRole('heading', { name: 'Costs' })
  const led: Element[] = []
  vi.spyOn(Element.prototype, 'scrollIntoView').mockImplementation(function (this: Element) {
    led.push(this)
  })
  for (const entry of screen.getAllByRole('button', { name: 'Costs' })) await userEvent.click(entry)
  expect(led).toEqual(screen.getAllByRole('heading', { name: 'Costs' }))
})

test('an open point leads to its own box, also after a heading was typed in another', async () => {
  const decision = newAdr({ id: 'a', number: 1, title: 'Store', date: '2029-01-01', t })
  await openWorkspace(
    { decisions: [decision] },
    { place: { page: 'decisions', id: 'a' }, children: <WorkspacePages /> },
  )
  await userEvent.click(await screen.findByRole('button', { name: 'Edit' }))
  await userEvent.click(await screen.findByRole('textbox', { name: t('adr.tplContext') }))
  await userEvent.paste('Meters send too much.\n\n### Since when\n\nMay.')
  await userEvent.click(screen.getByRole('button', { name: t('adr.gate.options') }))
  await waitFor(() =>
    expect(document.activeElement).toBe(screen.getByRole('textbox', { name: t('adr.tplOptions') })),
  )
})
