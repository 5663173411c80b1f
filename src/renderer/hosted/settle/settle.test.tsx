import { act, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { beforeEach, expect, test, vi } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { type OpenShell, ShellContext } from '#renderer/shell/sources/useShell.ts'
import { openSession } from '#test/drivers/openSession.ts'

import { conflictOf } from '../pending/conflict.ts'
import { pendingWork } from '../pending/pendingWork.ts'
import { registerHostedStrings } from '../words/hostedWords.ts'
import { SettlePanel } from './SettlePanel.tsx'

registerHostedStrings()
beforeEach(() => sessionStorage.clear())

const register: Element = {
  id: 'register',
  kind: 'application',
  name: 'Register',
  lifecycle: 'retiring',
  category: 'Theirs',
}
const billing: Element = { id: 'billing', kind: 'application', name: 'Billing', lifecycle: 'live' }
const update = (patch: object, id = 'register'): Command => ({ type: 'element.update', id, patch })
const before = update({ lifecycle: 'retiring', category: 'Theirs' })
const ours = update({ lifecycle: 'live', category: 'Ours' })

const drawing = (label: string) => ({
  xml: `<mxGraphModel><root><mxCell id="2" value="${label}" vertex="1"/></root></mxGraphModel>`,
  picture: label,
  links: [],
})
const flow = { id: 'flow', kind: 'drawing', name: 'Flow', members: [], drawing: drawing('Theirs') } as const
const asked = {
  id: 'asked',
  number: 1,
  title: 'Ask',
  status: 'reviewing',
  date: '',
  body: '',
  signers: [],
} as const
const agreed = { ...asked, id: 'agreed', number: 2, status: 'accepted' } as const
const SCOPE_ID = 'the id of the scope'
const bytesAt = async (scope: string) =>
  scope === SCOPE_ID
    ? { mediaType: 'image/svg+xml', bytes: new TextEncoder().encode('<svg></svg>') }
    : undefined
const shell = { repositories: { images: { bytesAt } } } as unknown as OpenShell

interface Met {
  readonly command?: Command
  readonly theirs?: Command
  readonly reason?: string
  /** Nobody wrote the same. */
  readonly alone?: true
  readonly mayWrite?: boolean
}

/** The panel over a scope in which Ada was before us. */
function settling(...met: readonly Met[]) {
  const mayWrite = met.every((each) => each.mayWrite !== false)
  const model = {
    name: 'Metering',
    elements: [register],
    relations: [],
    diagrams: [flow],
    decisions: [asked, agreed],
  }
  const scope = openSession(model)
  const session = Object.assign(scope, {
    scope: 'metering',
    current: () => storedForm(scope.indexed()),
    history: () => [{ stepId: 'ada', inverses: [{ type: 'element.create', element: billing }] }],
    steps: { onChange: () => () => {} },
  }) as unknown as ScopeSession
  const work = pendingWork()
  const by = { scope: 'metering', seq: 2, stepId: 'ada', by: 'ada', byName: 'Ada', at: 1 }
  work.restore(
    met.map(({ command = ours, theirs = before, reason = 'command.overlap', alone }, at) => {
      const step = { changeId: `c${at}`, stepId: `c${at}`, scope: 'metering', scopeId: SCOPE_ID }
      return conflictOf(
        { ...step, base: 1, command, at: 1 },
        reason,
        alone ? [] : [{ ...by, command: theirs }],
      )
    }),
  )
  const closePanel = vi.fn()
  const notify = vi.fn<Notify>()
  render(
    <ShellContext value={shell}>
      <SettlePanel
        {...{ work, session, closePanel, mayWrite, notify }}
        open={() => {}}
        copyText={async () => {}}
      />
    </ShellContext>,
  )
  return {
    scope,
    work,
    closePanel,
    now: () => scope.indexed().elements.get('register'),
    press: (name: string) => userEvent.click(screen.getByRole('button', { name })),
    choose: (name: string) => userEvent.click(screen.getByRole('radio', { name })),
  }
}

const answers = () =>
  screen
    .getAllByRole('button')
    .map(({ textContent }) => textContent)
    .filter(Boolean)

test('each field can be chosen by itself, and the choice outlives the page', async () => {
  const { choose, press, now, closePanel, work } = settling({})
  const keepChosen = () => screen.getByRole('button', { name: 'Keep what I chose' })
  expect(keepChosen()).toHaveProperty('disabled', true)
  await choose('Category: You: Ours')
  expect(sessionStorage.length).toBe(1)
  await choose('Lifecycle: Ada: Retiring')
  await press('Keep what I chose')

  expect(now()).toMatchObject({ category: 'Ours', lifecycle: 'retiring' })
  expect([work.unresolved(), closePanel.mock.calls.length, sessionStorage.length]).toEqual([[], 1, 0])
})

test.each([
  ['Keep mine', { category: 'Ours', lifecycle: 'live' }],
  ['Keep Ada’s', { category: 'Theirs', lifecycle: 'retiring' }],
])('either side can hold as a whole: %s', async (answer, holds) => {
  const { press, now, work } = settling({}, { command: update({ name: 'Later' }) })
  await press(answer)
  expect(now()).toMatchObject(holds)
  expect(work.unresolved().map(({ changeId }) => changeId)).toEqual(['c1'])
})

test('after all was settled elsewhere the next questions begin with the first', async () => {
  const { press, work } = settling({}, { command: update({ name: 'Later' }) })
  const met = work.unresolved()
  await press('Next')
  act(() => void work.settle('c0', 'c1'))
  act(() => work.restore(met))
  expect(screen.getByRole('button', { name: 'Previous' })).toHaveProperty('disabled', true)
})

const GIVE_UP = ['Drop my change', 'Copy']
const CHOOSE = ['Keep mine', ...GIVE_UP]
const refused = (reason: string, mayWrite = true): Met => ({ reason, mayWrite, alone: true })
const lost = (id: string): Met => ({
  command: update({ vendor: 'x' }, id),
  theirs: { type: 'element.delete', id },
})

test.each<[string, Met, string, readonly string[]]>([
  ['the record is gone', lost('billing'), 'Ada has removed Billing', GIVE_UP],
  ['nobody knows what it was', lost('gone'), 'Ada has removed what your change was', GIVE_UP],
  ['they have removed it since', { command: update({ vendor: 'x' }, 'gone') }, 'no longer there', GIVE_UP],
  ['a newer server wrote there', refused('scope.newer'), 'a newer version', GIVE_UP],
  ['the scope is only read', refused('agent.readOnly', false), 'You may read', GIVE_UP],
  ['the rights are back', refused('agent.readOnly'), 'it can be now', CHOOSE],
  ['the scope is there again', refused('shell.scopeGone'), 'it can be now', CHOOSE],
  ['what others did cannot be shown', refused('command.overlap'), 'cannot show', CHOOSE],
  ['it follows from another change', refused('hosted.buildsOn'), 'was waiting for your choice', CHOOSE],
  ['a rule of the model is in the way', refused('command.taken'), 'exists already', CHOOSE],
  ['the reason is new', refused('command.ofTomorrow'), 'did not take', CHOOSE],
])('a question names nobody who is not there, and says why there is one: %s', (_, met, says, offered) => {
  settling(met)
  expect(document.body.textContent).toContain(says)
  expect(document.body.textContent).not.toContain('Somebody')
  expect(answers()).toEqual(offered)
})

test.each([
  ['was accepted on words that others have changed', 'asked', { status: 'accepted' }, { body: 'Never' }],
  ['others have accepted while its words were put back', 'agreed', { body: 'Never' }, { status: 'accepted' }],
])('a decision that %s stays as it is', (_, id, ours, others) => {
  const change = (patch: object): Command => ({ type: 'decision.update', id, patch })
  settling({ command: { ...change(ours), put: true }, theirs: change(others) })
  expect(answers()).toEqual(GIVE_UP)
})

test('whoever has accepted a decision once more, on the words that others have changed, is asked nothing', () => {
  const change = (patch: object): Command => ({ type: 'decision.update', id: 'agreed', patch })
  settling({ command: change({ status: 'accepted' }), theirs: change({ body: '' }) })
  expect(answers()).toEqual([])
})

test('a question says what somebody did to a decision without codes and ids', () => {
  const patch = { status: 'superseded', date: '2026-05-01', supersededBy: 'agreed' }
  settling({ command: { type: 'decision.update', id: 'asked', patch } })
  expect(screen.getByText('Superseded')).toBeTruthy()
  expect(document.body.textContent).not.toMatch(/superseded|agreed|Other details/)
})

test('drawings that cannot be put together are shown as pictures, and not as their text', async () => {
  const drawn = (label: string): Command => ({
    type: 'diagram.update',
    id: 'flow',
    patch: { drawing: drawing(label) },
  })
  const { press, scope } = settling({ command: drawn('Mine'), theirs: drawn('Theirs') })
  await screen.findByRole('img', { name: 'You' })
  screen.getByRole('img', { name: 'Ada' })
  expect(document.body.textContent).not.toContain('mxGraphModel')
  await press('Keep mine')
  expect(scope.indexed().diagrams.get('flow')?.drawing?.xml).toContain('Mine')
})

test('a question about two arrangements names only what was put to different places', () => {
  const arranged = (x: number): Command => ({
    type: 'transaction',
    commands: [
      {
        type: 'node.set',
        diagramId: 'flow',
        nodes: [
          { id: 'register', x, y: 0 },
          { id: 'sell', x: 9, y: 9 },
        ],
      },
      { type: 'box.set', diagramId: 'flow', boxes: [{ id: 'column', x: 0, y: 0, width: 9, height: 9 }] },
    ],
  })
  settling({ command: arranged(1), theirs: arranged(2) })
  expect(screen.getByText(/^Ada moved Register too/)).toBeTruthy()
  for (const side of ['Where Ada put it', 'Where you put it']) expect(screen.getByText(side)).toBeTruthy()
})

test('an answer that the scope refuses leaves the change, which can then only be dropped', async () => {
  const { scope, press, work } = settling({})
  scope.closed = true
  await press('Keep mine')
  expect(work.unresolved()).toHaveLength(1)
  expect(answers()).toEqual(GIVE_UP)
  expect(screen.getByText('Ours')).toBeTruthy()
  await press('Drop my change')
  expect(work.unresolved()).toEqual([])
})
