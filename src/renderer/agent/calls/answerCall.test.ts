/*
 * Checks what holds for agent calls whichever tool is meant: the guards before a change, the
 * answer after it, and what becomes of faults. Most tests connect an agent to a small project,
 * switch one condition in agent.now, the shell or the session, and call a tool. They look at the
 * answer and also at the model, revision or screen, since a refused call must leave these as they
 * were. Two tests go below the calls and use commandFor and landCommand directly.
 */
import { expect, test } from 'vitest'

import { TOOLS } from '#shared/agentTools/toolList.ts'

import { connectAgent, refusal } from '../../../../test/drivers/agentDriver.ts'
import { unit } from '../../../../test/drivers/smallRecords.ts'
import type { RendererOperations } from '../session/rendererOperations.ts'
import { writeView } from '../session/toolView.ts'
import { prepared } from './call.ts'
import { commandFor } from './callTable.ts'
import { landCommand } from './landCommand.ts'

test('a change is one undo step, answered with the revision by which the next one is guarded', async () => {
  const agent = await connectAgent()
  const before = agent.session.revision()
  const { id, revision } = await agent.change('element.add', { name: ' Billing ', ifRevision: before })
  expect(agent.element(String(id))?.name).toBe('Billing')
  expect(revision).toBeGreaterThan(before)

  // The revision taken before the first change is out of date by now, and the refusal names both
  // numbers so that the agent can catch up.
  const stale = { name: 'Late', ifRevision: before }
  const current = agent.session.revision()
  expect(await agent.call('element.add', stale)).toEqual(
    refusal('agent.stale', `the project is at revision ${current}, not ${before}`),
  )
  agent.now.isReadOnly = true
  // The same outdated arguments now get the answer for a read-only project, so that guard comes
  // before the one on the revision.
  expect(await agent.call('element.add', stale)).toEqual(refusal('agent.readOnly'))
  expect(agent.session.revision()).toBe(current)
})

// Rows without a tool use element.add. The last row sends its arguments as JSON text, which is
// refused and not parsed, even for a tool that only reads.
test.each([
  {
    call: 'a change to another scope than the open one',
    args: { name: 'x', scope: 'care' },
    answer: refusal('agent.scopeNotOpen', 'care is not the scope open in the app'),
  },
  {
    call: 'an argument that the tool does not have',
    args: { name: 'x', scope: 'sales', colour: 1 },
    answer: refusal('agent.badArguments', '"colour" is not an argument of this tool'),
  },
  {
    call: 'a list that is asked for in a text',
    tool: 'elements.list',
    args: '{"kind":"actor"}',
    answer: refusal('agent.badArguments', 'arguments must be an object'),
  },
])('$call is refused', async ({ tool = 'element.add', args, answer }) => {
  const agent = await connectAgent()
  expect(await agent.answer(tool, args)).toMatchObject(answer)
})

test('while no scope is open nothing can be changed, and no banner goes up', async () => {
  const agent = await connectAgent({ open: null })
  const home =
    'only the home of the organisation is up; app.open with scope "" and page decisions opens the scope itself'
  // The two refusals differ in code: without a scope there is no project to change, while a named
  // scope is one that is not open. Both carry the same hint on how to open it.
  expect(await agent.call('element.add', {})).toEqual(refusal('agent.noProject', home))
  expect(await agent.call('element.add', { scope: '' })).toEqual(refusal('agent.scopeNotOpen', home))
  expect(await agent.call('activity.list', { scope: 'care' })).toMatchObject({
    refusal: 'agent.scopeNotOpen',
  })
  // No driving session has begun, so a refused change does not tell the person that an agent is at
  // work.
  expect(agent.shell.driving.current()).toEqual({})
})

test('nothing is changed or opened before the person has chosen where work is kept', async () => {
  const agent = await connectAgent({ open: null })
  agent.now.sourceNeeded = true
  // The three tools need no open scope, so it is the missing choice of a place that stops them.
  for (const [tool, args] of [
    ['scope.create', { name: 'Shops' }],
    ['person.add', { name: 'Ann' }],
    ['app.open', { scope: '' }],
  ] as const) {
    expect(await agent.call(tool, args)).toEqual(
      refusal('agent.noProject', expect.stringContaining('choose where their work is kept')),
    )
  }
  // Reading where the app stands still works, and tells the agent what the person has to do first.
  expect(await agent.call('app.current')).toMatchObject({
    hint: expect.stringContaining('choose where their work is kept'),
  })
  expect(agent.shell.driving.current()).toEqual({})
})

test('a read answers for the open scope as it is now, and for any other as it is stored', async () => {
  const agent = await connectAgent()
  await agent.call('element.add', { name: 'Billing' })
  // The count of 4 includes Billing, which was added a moment ago and never saved by this test.
  const open = { name: 'Sales', elements: 4, revision: agent.session.revision() }
  expect(await agent.call('project.current')).toMatchObject(open)
  expect(await agent.call('project.current', { scope: 'sales' })).toMatchObject(open)

  const stored = await agent.call('project.current', { scope: 'care' })
  expect(stored).toMatchObject({ name: 'Care', path: 'care', elements: 2 })
  // A revision belongs to the open session; a stored scope has none by which a change could be
  // guarded.
  expect(stored).not.toHaveProperty('revision')
  expect(await agent.call('project.current', { scope: 'gone' })).toEqual(
    refusal('agent.unknownScope', 'gone'),
  )

  // With nothing open, a read must say which scope it means. The empty path is such an answer: it
  // names the root scope.
  const closed = await connectAgent({ open: null })
  expect(await closed.call('project.current')).toEqual(refusal('agent.noProject'))
  expect(await closed.call('project.current', { scope: '' })).toMatchObject({ name: 'Acme' })
})

test('a name that is no tool is refused, also one that every object has', async () => {
  // Every plain object inherits a constructor, so looking the name up without checking for own
  // keys would find a function.
  const agent = await connectAgent()
  const answer = await agent.answer('constructor')
  expect(answer).toEqual({ ok: false, ...refusal('agent.unknownTool', 'constructor') })
})

test('once the person has pressed Stop nothing changes until a new session is begun, and reads still answer', async () => {
  const agent = await connectAgent()
  await agent.call('element.add', { name: 'Billing' })
  const steps = agent.session.history().length
  // Ends the session as the person does with Stop, which is what the later calls must respect.
  agent.shell.driving.end('person')

  expect(await agent.call('element.add', { name: 'More' })).toEqual(refusal('agent.stopped'))
  expect(await agent.call('project.save')).toEqual(refusal('agent.stopped'))
  expect(agent.session.history()).toHaveLength(steps)
  expect(await agent.call('rules.read')).toHaveProperty('topics')
  // This start gives a reason where a purpose is asked for, so it is refused and must not lift the
  // Stop; the next change shows that it did not.
  expect(await agent.call('session.start', { reason: 'Go on' })).toHaveProperty('refusal')
  expect(await agent.call('element.add', { name: 'More' })).toEqual(refusal('agent.stopped'))

  await agent.call('session.start', { purpose: 'Go on' })
  expect(agent.shell.driving.current()).toMatchObject({ session: { client: 'Scribe', purpose: 'Go on' } })
  await agent.change('element.add', { name: 'More' })
})

test('Stop answers a call that is still under way', async () => {
  // A save that never settles, so the call can end only through the Stop. If Stop did not answer
  // it, the await below would hang.
  const agent = await connectAgent({ session: { save: () => new Promise(() => {}) } })
  const saving = agent.call('project.save')
  agent.shell.driving.end('person')
  expect(await saving).toMatchObject({ refusal: 'agent.stopped' })
})

// Each row replaces one function of the session: a dispatch that returns nothing, a save that
// rejects, and a lookup that throws. An agent must get a refusal in each case, not an answer that
// reads like success.
test.each([
  {
    what: 'a session that refuses the change',
    session: { dispatch: () => undefined },
    tool: 'element.add',
    answer: refusal('agent.failed', 'the change did not land'),
  },
  {
    what: 'a scope that could not be written',
    session: { save: () => Promise.reject(new Error('disk full')) },
    tool: 'project.save',
    answer: refusal('agent.saveFailed', 'disk full'),
  },
  {
    what: 'a fault in the tool',
    session: {
      people: () => {
        throw new Error('odd')
      },
    },
    tool: 'element.add',
    answer: refusal('agent.failed', 'odd'),
  },
] as const)('$what is not told as done', async ({ session, tool, answer }) => {
  const agent = await connectAgent({ session })
  expect(await agent.call(tool, tool === 'element.add' ? { name: 'x' } : {})).toEqual(answer)
})

test('a place out of reach is no fault, and what waits for it is not told as saved', async () => {
  const agent = await connectAgent()
  // The same kind of rejection would be a fault while connected. With connected answering false it
  // becomes agent.noTree, which tells the agent that the place is out of reach.
  agent.shell.people.read = () => Promise.reject(new Error('Failed to fetch'))
  Object.assign(agent.shell, { connected: () => false })
  expect(await agent.call('people.list')).toEqual(refusal('agent.noTree', 'Failed to fetch'))
  expect(await agent.call('project.save')).toMatchObject({ refusal: 'agent.saveFailed' })
})

test('a scope takes the type of a unit that comes to serve it, and the agent is told where it could not', async () => {
  // The scope shops has no type yet and web already has team, so only shops appears in scopeTypes
  // although the unit comes to serve both.
  const scopes = { shops: { name: 'Shops' }, web: { name: 'Web', unitTypeId: 'team' } }
  const asked = { id: 'sales-team', scopes: ['shops', 'web'] }
  const typed = { scope: 'shops', unitTypeId: 'team', unitType: 'Team' }

  const agent = await connectAgent({ scopes })
  expect(await agent.call('element.update', asked)).toMatchObject({ scopeTypes: [{ ...typed, set: true }] })
  expect((await agent.stored('shops')).unitTypeId).toBe('team')

  // The type of the scope cannot be written here. The update is still answered, with set false and
  // a hint that begins with the scope concerned.
  const alone = await connectAgent({
    scopes,
    session: { followScopeTypes: () => Promise.reject(new Error()) },
  })
  const answer = await alone.call('element.update', asked)
  expect(answer).toMatchObject({ scopeTypes: [{ ...typed, set: false }] })
  expect(answer.hint).toMatch(/^shops: /)

  // Inside a script the update is refused as a whole, so the unit must be just as it was, without
  // the new scopes.
  const script = await connectAgent({ scopes, session: { inScript: true } })
  expect(await script.call('element.update', asked)).toMatchObject({ refusal: 'agent.notInScript' })
  expect(script.element('sales-team')).toEqual(unit('sales-team', { parentId: 'board' }))
})

// Goes through the whole tool list with null for each required argument. The command is only
// prepared and never landed; a refusal is a good result, and an exception is the failure looked
// for.
test('every argument that is required may be null, and is then read or refused', async () => {
  const agent = await connectAgent()
  const view = writeView(agent.session, agent.shell)
  for (const { name, inputSchema } of TOOLS) {
    const args = Object.fromEntries((inputSchema.required ?? []).map((field) => [field, null]))
    expect(() => commandFor(name, args, view)).not.toThrow()
  }
})

test('another view comes up with a change only while the person is writing nothing', async () => {
  const agent = await connectAgent()
  // A prepared change that also asks for another view, so the test can tell the change itself from
  // the switch of view.
  const change = (name: string) => ({
    ...prepared({ type: 'element.update', id: 'crm', patch: { name } }, {}),
    activeDiagramId: 'other',
  })
  // While the person is writing, the new name lands but the view stays, since switching would take
  // away what they are working on.
  agent.now.isWriting = true
  await landCommand(change('One'), agent.session, { shell: agent.shell })
  expect(agent.element('crm')?.name).toBe('One')
  expect(agent.activeDiagramId()).toBe('landscape')

  agent.now.isWriting = false
  await landCommand(change('Two'), agent.session, { shell: agent.shell })
  expect(agent.activeDiagramId()).toBe('other')
})

test.each(['diagram.create', 'batch'] as const)(
  'a new view made by %s is what the person sees, laid out, once that is answered',
  async (tool) => {
    // Stands in for the layout that follows when a new view is shown: it dispatches one more
    // change, after the one that made the view.
    const agent = await connectAgent({
      session: {
        renderer: {
          async show(id) {
            agent.session.dispatch({ type: 'board.set', diagramId: id, patch: { needsLayout: undefined } })
          },
        } as RendererOperations,
      },
    })
    // The person starts on the decisions page, so the new view is seen only if that page is left.
    agent.now.screen = { open: { path: 'sales', name: 'Sales' }, page: { page: 'decisions' } }
    const args = { kind: 'container', applicationId: 'crm' }
    const made = await agent.call(
      tool,
      tool === 'batch' ? { steps: [{ tool: 'diagram.create', args }] } : args,
    )
    expect(agent.now.screen).not.toHaveProperty('page')
    // The answer must carry the revision after the layout. With the one from before it, the
    // guarded element.add below would be refused as stale.
    expect(made.revision).toBe(agent.session.revision())
    expect(await agent.call('element.add', { name: 'Store', ifRevision: made.revision })).toHaveProperty('id')
  },
)

test('the record on which the person is writing stays, and so do its card and the words', async () => {
  // The selected record is crm. Together with isWriting this makes it the record that must not
  // vanish, while shop can still be removed.
  const renderer = { selected: () => 'crm' } as RendererOperations
  const agent = await connectAgent({ session: { renderer } })
  agent.now.isWriting = true
  const refused = { refusal: 'agent.draftOpen' }
  expect(await agent.call('element.remove', { id: 'crm' })).toMatchObject(refused)
  expect(await agent.call('element.undraw', { id: 'crm' })).toMatchObject(refused)
  expect(await agent.call('element.remove', { id: 'shop' })).toMatchObject({ removed: true })

  await agent.call('element.update', { id: 'crm', description: 'Half a sen' })
  // The text under the cursor now equals the stored description, which marks that field as the one
  // being written. Changing it is refused, but the vendor of the same record may change.
  agent.now.textUnderCursor = 'Half a sen'
  expect(await agent.call('element.update', { id: 'crm', description: 'Other' })).toMatchObject(refused)
  expect(await agent.call('element.update', { id: 'crm', vendor: 'Northwind' })).toHaveProperty('changed')
  agent.now.isWriting = false
  // Once the writing is over, the removal that was refused at first goes through.
  expect(await agent.call('element.remove', { id: 'crm' })).toMatchObject({ removed: true })
})
