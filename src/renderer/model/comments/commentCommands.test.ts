/*
 * Runs the comment commands, and the removals that take comments and citations along, against one
 * small model. Commands that should succeed go through landsAndReturns, and what it gives back is
 * compared with the wanted lists. Commands that should be refused go straight to apply, where the
 * reason is compared. The last tests cover a merged observation and the commands that turn one
 * list of comments into another.
 */
import { expect, test } from 'vitest'

import { observation } from '../../../../test/drivers/analysisRecords.ts'
import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import { commentsToCommands } from '../allCommands/listsToCommands.ts'
import { type Command, transaction } from '../commands/command.ts'
import type { Citation } from '../kinds/citation.ts'
import type { Comment } from '../kinds/comment.ts'
import { commentList, fromArrays, type Model, toArrays } from '../kinds/workingModel.ts'

const by = { person: 'ada' }
const comment = (id: string, about: string, more: Partial<Comment> = {}): Comment => ({
  id,
  about: { kind: 'decision', id: about },
  by,
  at: '2025-01-01T10:00:00Z',
  body: id,
  ...more,
})
const citation = (id: string, about: string): Citation => ({
  id,
  about: { kind: 'decision', id: about },
  principle: { scope: '', id: 'open' },
  stance: 'supports',
  on: '2025-01-01',
})
const decision = (id: string) =>
  ({ id, number: 1, title: id, status: 'proposed', date: '2025-01-01', body: '', signers: [] }) as const

/**
 * Already removed, yet still a row in the thread of two: it counts as held, but can no longer be
 * edited.
 */
const gone = comment('gone', 'two', { body: '', removed: { at: '2025-01-02', by } })
/**
 * The order of the rows matters to the tests below. Decision one has the comments a and c at
 * places 0 and 2 and the citation y at 1, so its rows stand between those of two and undo has to
 * put them back in among them.
 */
const model = fromArrays({
  name: 'Sales',
  elements: [],
  relations: [],
  diagrams: [],
  decisions: ['one', 'two'].map(decision),
  comments: [comment('a', 'one'), comment('b', 'two'), comment('c', 'one', { replyTo: 'a' }), gone],
  citations: [citation('x', 'two'), citation('y', 'one'), citation('z', 'two')],
})
/**
 * Comments come first and citations after them, in one list; a list that the model lacks counts as
 * empty.
 */
const idsAfter = (command: Command, from: Model = model) => {
  const { comments = [], citations = [] } = toArrays(landsAndReturns(from, command))
  return [...comments, ...citations].map(({ id }) => id)
}
const add = (said: Comment): Command => ({ type: 'comment.add', comment: said })

test('a removed record takes its thread and its citations along, and undo brings each back to its place', () => {
  // One takes a, its reply c and the citation y along; the four ids left all belong to two.
  expect(idsAfter({ type: 'decision.remove', id: 'one' })).toEqual(['b', 'gone', 'x', 'z'])
  const both = ['one', 'two'].map((id): Command => ({ type: 'decision.remove', id }))
  expect(idsAfter(transaction(both))).toEqual([])
})

// An empty object matches any comment, so each row names only the fields that matter while the
// length of the array still fixes how many comments there are. Taking out a leaves three, among
// them its reply c, which stays. Putting a comment under the held id a replaces the first one and
// adds none.
test.each<{ change: string; command: Command; comments: object[] }>([
  { change: 'is added', command: add(comment('new', 'two')), comments: [{}, {}, {}, {}, { id: 'new' }] },
  {
    change: 'is edited',
    command: { type: 'comment.update', id: 'a', body: 'x', edited: 'now' },
    comments: [{ body: 'x', edited: 'now' }, {}, {}, {}],
  },
  {
    change: 'is removed and stays in its thread',
    command: { type: 'comment.remove', id: 'b', removed: { at: 'now', by } },
    comments: [{}, { body: '', removed: { at: 'now', by } }, {}, {}],
  },
  { change: 'is taken out', command: { type: 'comment.take', id: 'a' }, comments: [{ id: 'b' }, {}, {}] },
  {
    change: 'is put back, also as a removed one',
    command: { type: 'comment.put', comment: { ...gone, id: 'a' } },
    comments: [{ id: 'a', body: '' }, {}, {}, {}],
  },
])('a comment $change', ({ command, comments }) => {
  expect(commentList(landsAndReturns(model, command))).toMatchObject(comments)
})

// Each command breaks one rule. The kind "constructor" is a name that every plain object inherits,
// so a careless lookup in a table of kinds would find something. A reply to c fails because c
// itself answers a; a reply to a fails from two because a is about one. The reason of a deviation
// is a single blank, which counts as none.
test.each<{ what: string; command: Command; reason: string }>([
  { what: 'a held id', command: add(comment('a', 'one')), reason: 'command.taken' },
  { what: 'a record that is gone', command: add(comment('n', 'three')), reason: 'command.unknownRecord' },
  {
    what: 'a kind that nobody comments on',
    command: add(comment('n', 'one', { about: { kind: 'constructor', id: 'one' } })),
    reason: 'command.notCommentable',
  },
  {
    what: 'a reply to a reply',
    command: add(comment('n', 'one', { replyTo: 'c' })),
    reason: 'command.badReply',
  },
  {
    what: 'a reply elsewhere',
    command: add(comment('n', 'two', { replyTo: 'a' })),
    reason: 'command.badReply',
  },
  {
    what: 'an edit of a removed comment',
    command: { type: 'comment.update', id: 'gone', body: 'x' },
    reason: 'command.commentRemoved',
  },
  {
    what: 'a deviation without a reason',
    command: { type: 'citation.update', id: 'x', patch: { stance: 'deviates', reason: ' ' } },
    reason: 'command.reasonMissing',
  },
  {
    what: 'a stance that the record does not take',
    command: { type: 'citation.update', id: 'x', patch: { stance: 'holds' } },
    reason: 'command.notCitable',
  },
  {
    what: 'a citation of nothing',
    command: { type: 'citation.add', citation: { id: 'n' } },
    reason: 'command.notCitable',
  },
])('$what is refused', ({ command, reason }) => {
  expect(apply(model, command)).toEqual({ ok: false, reason })
})

test('a thread that was left on an observation merged away can be answered, but no new one begins there', () => {
  const history = [{ date: '2025-01-01', kind: 'merged', id: 'flood' }] as const
  // Spread last in comment(), this replaces the decision that the helper would otherwise name,
  // which is why the second argument below is empty.
  const on = (id: string) => ({ about: { kind: 'observation', id } })
  // Both observations have the same history. They differ in that leak holds a comment and drip
  // holds none.
  const observations = ['leak', 'drip'].map((id) => observation(id, { history }))
  const merged = fromArrays({
    ...toArrays(model),
    observations,
    comments: [comment('left', '', on('leak'))],
  })
  expect(idsAfter(add(comment('answer', '', { ...on('leak'), replyTo: 'left' })), merged)).toContain('answer')
  expect(apply(merged, add(comment('new', '', on('drip'))))).toMatchObject({
    reason: 'command.unknownRecord',
  })
})

test('a wanted thread is reached by taking out what changed and putting it back at its place', () => {
  // Skips b. The wanted list drops b and gone, starts with a new comment, changes the words of a
  // and keeps c, so one transaction has to add, change and take out.
  const [a, , c] = commentList(model)
  const wanted = [comment('new', 'one'), { ...a, body: 'x' }, c] as Comment[]
  expect(commentList(landsAndReturns(model, transaction(commentsToCommands(model, wanted))))).toEqual(wanted)
})
