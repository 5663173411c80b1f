/*
 * Checks how a flat list of comments is shown as threads, counted, sorted by age and answered, and
 * which commands consist of comments alone. The one list holds a removed comment, a reply to a
 * missing one, a reply to a reply and a comment on another record.
 */
import { expect, test } from 'vitest'

import { type Command, transaction } from '../commands/command.ts'
import type { Comment } from '../kinds/comment.ts'
import { commentCount, newestComments, onlyComments, replyTarget, threadOf } from './commentThreads.ts'

const ABOUT = { kind: 'decision', id: 'd' }
/**
 * The day comes from the length of the id: orphan is of the 6th and other of the 5th, which makes
 * them the newest two.
 */
const comment = (id: string, more: Partial<Comment> = {}): Comment => ({
  id,
  about: ABOUT,
  by: { person: 'ada' },
  at: `2026-01-0${id.length}`,
  body: id,
  ...more,
})
const thread = [
  comment('a', { removed: { at: '2026-01-02', by: { person: 'ada' } } }),
  comment('orphan', { replyTo: 'gone' }),
  comment('bb', { replyTo: 'a' }),
  comment('ccc', { replyTo: 'bb' }),
  comment('other', { about: { kind: 'element', id: 'd' } }),
]

test('a thread is one level deep, and loses nobody whose comment is gone', () => {
  const shown = threadOf(thread, ABOUT).map((entry) => [
    entry.comment.id,
    ...entry.replies.map(({ id }) => id),
  ])
  expect(shown).toEqual([['a', 'bb'], ['orphan'], ['ccc']])
  // Four comments are about the decision, but the removed a does not count.
  expect(commentCount(thread, ABOUT)).toBe(3)
  expect(['a', 'bb', 'gone'].map((id) => replyTarget(thread, id))).toEqual(['a', 'a', undefined])
  expect(newestComments(thread, 2).map(({ id }) => id)).toEqual(['orphan', 'other'])
})

/**
 * Nesting does not matter, one foreign command spoils the whole, and an empty transaction does not
 * pass.
 */
const say: Command = { type: 'comment.add' }
test.each([
  { command: say, is: true },
  { command: transaction([say, transaction([say])]), is: true },
  { command: transaction([say, { type: 'decision.remove', id: 'd' }]), is: false },
  { command: transaction([]), is: false },
])('a reader may make $command: $is', ({ command, is }) => {
  expect(onlyComments(command)).toBe(is)
})
