/*
 * Checks how an unknown row is read as a comment, and how the origin mark of a comment changes as
 * its thread travels. The reading cases each alter one sound comment. The travelling cases send a
 * thread from one scope to another and back, then merge two threads within a scope.
 */
import { expect, test } from 'vitest'

import type { Comment } from '../kinds/comment.ts'
import { carryThread } from './carryThread.ts'
import { commentOf } from './commentOf.ts'

const by = { person: 'ada' }
const about = { kind: 'observation', id: 'late' }
const comment: Comment = { id: 'c', about, by, at: '2025-01-01T10:00:00Z', body: 'Why?' }

// An undefined result means that the whole row is refused, as for a missing author or missing
// words. A broken optional part, such as a removal without its author or an origin of an unknown
// kind, is dropped while the comment stays.
test.each<{ what: string; row: unknown; read: Comment | undefined }>([
  {
    what: 'a comment is read as it was written',
    row: { ...comment, replyTo: 'a', via: 'Agent' },
    read: { ...comment, replyTo: 'a', via: 'Agent' },
  },
  {
    what: 'a comment about no known record is none',
    row: { ...comment, about: { kind: 'x', id: 'y' } },
    read: undefined,
  },
  {
    what: 'a removed comment has no words',
    row: { ...comment, removed: { at: 'now', by } },
    read: { ...comment, body: '', removed: { at: 'now', by } },
  },
  { what: 'half a removal does not count', row: { ...comment, removed: { at: 'now' } }, read: comment },
  {
    what: 'an unknown origin is left off',
    row: { ...comment, from: { kind: 'constructor', id: 'x' } },
    read: comment,
  },
  { what: 'a comment by a plain name is none', row: { ...comment, by: 'Ada' }, read: undefined },
  { what: 'a comment without words is none', row: { ...comment, body: undefined }, read: undefined },
  { what: 'a list is no comment', row: [comment], read: undefined },
])('$what', ({ row, read }) => {
  expect(commentOf(row)).toEqual(read)
})

test('a thread that travels with its record says where it came from, until it is home again', () => {
  const other: Comment = { ...comment, id: 'o', about: { ...about, id: 'other' } }
  // Has travelled before, from old, but without a scope: the first move below has to add a to the
  // mark and leave its kind and id alone.
  const reply: Comment = { ...comment, id: 'r', replyTo: 'c', from: { kind: 'observation', id: 'old' } }
  const there = carryThread(
    { scope: 'a', comments: [comment, other, reply] },
    { scope: 'b', comments: [] },
    about,
    about,
  )
  expect(there).toEqual({
    from: [other],
    to: [
      { ...comment, from: { ...about, scope: 'a' } },
      { ...reply, from: { kind: 'observation', id: 'old', scope: 'a' } },
    ],
    moved: 2,
  })

  const back = carryThread(
    { scope: 'b', comments: there.to },
    { scope: 'a', comments: there.from },
    about,
    about,
  )
  // The first comment is home again and loses its mark. The reply is back in a too, but its mark
  // names old and not late, so it stays. Both now stand after other, since arriving comments go to
  // the end.
  expect(back.to).toEqual([
    other,
    comment,
    { ...reply, from: { kind: 'observation', id: 'old', scope: 'a' } },
  ])
})

test('a thread merged within its scope keeps every comment in its place', () => {
  const into = { kind: 'observation', id: 'survivor' }
  const held: Comment = { ...comment, id: 'h', about: into }
  const home = { scope: 'a', comments: [comment, held] }
  // One scope on both sides, so the mark gets no scope, and the changed comment stays ahead of the
  // held one.
  const merged = [{ ...comment, about: into, from: about }, held]
  expect(carryThread(home, home, about, into)).toEqual({ from: merged, to: merged, moved: 1 })
})
