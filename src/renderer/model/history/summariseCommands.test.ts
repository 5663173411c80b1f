/*
 * Checks that a step, given as a list of commands, is told in the one line that fits it. Most
 * cases run through one table against a small shared model, which stands for the state before the
 * step and lends names to what the commands mention only by id. The tests after it follow the line
 * into words, take a name from another scope, and summarise steps without any model.
 */
import { expect, test } from 'vitest'

import { type Command, transaction } from '../commands/command.ts'
import type { Comment } from '../kinds/comment.ts'
import type { Element } from '../kinds/element.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import { stepsSummary } from '../refusedWrites/stepsSummary.ts'
import { stepWords } from './stepWords.ts'
import { summariseCommands } from './summariseCommands.ts'

const application = (id: string, name: string): Element => ({
  id,
  kind: 'application',
  name,
  lifecycle: 'live',
})
/**
 * Rows end at mail and start at crm unless told otherwise. Sharing one source lets several 'uses'
 * rows be told as a single change to what CRM uses.
 */
const row = (id: string, type: 'uses' | 'flow', sourceId = 'crm') => ({
  id,
  type,
  sourceId,
  targetId: 'mail',
})

/**
 * About the element crm, so the lines for comments are expected to carry the name CRM and not the
 * comment's text.
 */
const comment = (id: string): Comment => ({
  id,
  about: { kind: 'element', id: 'crm' },
  by: { person: 'ada' },
  at: '2026-01-01T09:00:00Z',
  body: 'Why?',
})

/**
 * Holds what the cases look up: three uses that can be dropped, a cause, a comment, a role with
 * one duty and an assignment. The element bare has an empty name, so its renaming is told with the
 * new name alone.
 */
const model = fromArrays({
  name: 'Sales',
  elements: [application('crm', 'CRM'), application('mail', 'Mail'), application('bare', '')],
  relations: [row('u1', 'uses'), row('u2', 'uses'), row('u3', 'uses'), row('f', 'flow')],
  diagrams: [],
  causes: [{ id: 'late', number: 1, title: 'Late', state: 'assumed', body: '', explains: [] }],
  comments: [comment('asked')],
  roles: [{ id: 'lead', name: 'Lead', duties: [{ responsibility: 'pay', raci: 'R' }] }],
  assignments: [{ id: 'a1', unitId: 'crm', roleId: 'lead', person: { person: 'ada' } }],
})

const rename = (id: string, name: string): Command => ({ type: 'element.update', id, patch: { name } })
/**
 * The id serves as the name too, so a test can tell from the line which element was named.
 */
const created = (id: string): Command => ({ type: 'element.create', element: application(id, id) })
const drawn = (relation: object): Command => ({ type: 'relation.create', relation })
/**
 * Carries nothing but an id, so the type and source of the row have to come from the model before
 * the step. An id that is not in it could not be told as a change of uses.
 */
const dropped = (id: string): Command => ({ type: 'relation.delete', id })

// Each case gives the commands and the line expected from them. In the case of other things to
// use, the created element is not counted, and three dropped uses plus one drawn make 4. The
// restore case also holds a renaming inside it, which must not show, because a restore speaks for
// itself before its commands are looked at.
test.each<{ step: string; commands: Command[]; line: object }>([
  { step: 'nothing', commands: [transaction([])], line: { key: 'activity.changed' } },
  {
    step: 'one renaming',
    commands: [rename('crm', 'Sales force')],
    line: { key: 'activity.elementRenamed', name: 'CRM', to: 'Sales force' },
  },
  {
    step: 'a first name',
    commands: [rename('bare', 'Portal')],
    line: { key: 'activity.elementRenamedTo', to: 'Portal' },
  },
  {
    step: 'two renamings',
    commands: [transaction([rename('crm', 'A'), rename('mail', 'B')])],
    line: { key: 'activity.elementChanged', name: 'CRM', count: 2 },
  },
  {
    step: 'a name as it is typed',
    commands: [rename('crm', 'S'), rename('crm', 'Sa')],
    line: { key: 'activity.elementChanged', name: 'CRM', count: 1 },
  },
  {
    step: 'other things to use, and what had to be made for that',
    commands: [created('new'), dropped('u1'), dropped('u2'), dropped('u3'), drawn(row('u4', 'uses'))],
    line: { key: 'activity.usesSet', name: 'CRM', count: 4 },
  },
  {
    step: 'a use and an interface, by the first',
    commands: [drawn(row('u4', 'uses')), drawn(row('f2', 'flow'))],
    line: { key: 'activity.rowAdded', typeKey: 'relation.uses' },
  },
  {
    step: 'a card that moved',
    commands: [
      { type: 'member.set', diagramId: 'd', members: [{ id: 'crm' }] },
      { type: 'node.set', diagramId: 'd', nodes: [{ id: 'crm', x: 0, y: 0 }] },
    ],
    line: { key: 'activity.movedOne', count: 1 },
  },
  {
    step: 'a deletion, by the name before it',
    commands: [{ type: 'element.delete', id: 'crm' }],
    line: { key: 'activity.elementDeleted', name: 'CRM', count: 1 },
  },
  {
    step: 'a record told by the word of its list',
    commands: [{ type: 'decision.add', decision: { id: 'd', title: 'Buy' } }],
    line: { key: 'activity.decisionAdded', name: 'Buy' },
  },
  {
    step: 'a cause that ends its chain',
    commands: [{ type: 'cause.update', id: 'late', patch: { root: true } }],
    line: { key: 'activity.causeMadeRoot', name: 'Late' },
  },
  {
    step: 'a comment, by what it is about',
    commands: [{ type: 'comment.add', comment: comment('new') }],
    line: { key: 'activity.commentAdded', name: 'CRM' },
  },
  {
    step: 'a new comment that stands there by now',
    commands: [{ type: 'comment.add', comment: comment('asked') }],
    line: { key: 'activity.commentAdded', name: 'CRM' },
  },
  {
    step: 'a comment that is taken back',
    commands: [{ type: 'comment.take', id: 'asked' }],
    line: { key: 'activity.commentRemoved', name: 'CRM' },
  },
  {
    step: 'parts in responsibilities',
    commands: [
      {
        type: 'role.update',
        id: 'lead',
        patch: {
          duties: [
            { responsibility: 'pay', raci: 'A' },
            { responsibility: 'plan', raci: 'R' },
          ],
        },
      },
    ],
    line: { key: 'activity.raciSet', count: 2 },
  },
  {
    step: 'an assignment that ends, by its unit',
    commands: [{ type: 'assignment.update', id: 'a1', patch: { until: '2026-01-01' } }],
    line: { key: 'activity.assignmentEnded', name: 'CRM' },
  },
  {
    step: 'a restore, whatever it did',
    commands: [
      {
        type: 'restore',
        restored: { what: 'diagram', id: 'd', name: 'Board', asOf: '2026-01-01' },
        commands: [rename('crm', 'A')],
      },
    ],
    line: { key: 'activity.diagramRestored', name: 'Board', asOf: '2026-01-01' },
  },
  {
    step: 'a version that was kept over another',
    commands: [{ ...rename('crm', 'A'), said: { key: 'hosted.activity.keptOver', name: 'Bo' } }],
    line: { key: 'hosted.activity.keptOver', name: 'Bo' },
  },
])('$step is told in one line', ({ commands, line }) => {
  // toEqual ignores keys that are undefined, so a line may carry an undefined name where the table
  // has none.
  expect(summariseCommands(commands, model)).toEqual(line)
})

test('a step that did the same to several elements says how many more there are than it names', () => {
  const words = (...ids: string[]) =>
    stepWords(summariseCommands(ids.map(created), model), (key, values) => `${key} ${values?.more}`)
  expect(words('one')).toBe('activity.elementAdded 0')
  expect(words('one', 'two', 'three')).toBe('activity.elementsAdded 2')
})

test('what is weighed is told by the name that another scope gives it', () => {
  const evaluation = { id: '-~mail-block', block: { scope: '', id: 'mail-block' } }
  // The model has no element mail-block, so the name can only come from the function passed as
  // third argument.
  const line = summariseCommands([{ type: 'evaluation.add', evaluation }], model, (id) => `name of ${id}`)
  expect(line).toEqual({ key: 'activity.evaluationAdded', name: 'name of mail-block' })
})

test('steps that no session remembers are told by what they carry', () => {
  // Neither command names a record here, and the step is told as a change to the project's
  // settings.
  expect(stepsSummary([{ type: 'scope.describe' }, { type: 'image.add' }])).toEqual({
    key: 'activity.projectSettings',
  })
  // The image comes first but does not lead the line; the created element does. toMatchObject
  // checks just the two keys given and lets others pass.
  expect(stepsSummary([{ type: 'image.add' }, created('crm')])).toMatchObject({
    key: 'activity.elementAdded',
    name: 'crm',
  })
  // A creation that carries no element has nothing to name, and the summary must still answer with
  // a general line instead of throwing.
  expect(stepsSummary([{ type: 'element.create' }])).toEqual({ key: 'work.refusedChange' })
})
