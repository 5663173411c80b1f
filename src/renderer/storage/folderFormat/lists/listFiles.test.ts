/*
 * Feeds handwritten rows and files to the forms of this folder and checks what is kept, filled in
 * or dropped. Results have two parts: the records, and the paths that were taken, which are those
 * that can be written over without losing something not understood. Lists come first, then rows
 * kept in one file for each record, then evaluations and principles, which have a file each.
 */
import { expect, test } from 'vitest'

import type { Comment } from '#renderer/model/kinds/comment.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { recordFiles, recordsIn } from '../records/recordForm.ts'
import { ASSIGNMENT_LIST } from './assignmentFiles.ts'
import { CHECK_MARK_LIST } from './checkMarkFiles.ts'
import { CITATION_THREADS } from './citationFiles.ts'
import { EVALUATION_FORM } from './evaluationFiles.ts'
import { type ListForm, listIn } from './listForm.ts'
import { ROLE_LIST, RULE_LIST, UNIT_TYPE_LIST } from './operatingFiles.ts'
import { PRINCIPLE_FORM, PRINCIPLE_GROUP_LIST, principleFromFile } from './principleFiles.ts'
import { COMMENT_THREADS } from './threadFiles.ts'
import { filesOfThreads, rowsInThreads } from './threadForm.ts'

const solid = { kind: 'solid', role: 'boss' }

// The casts let forms of different record types share one table. In the roles case four rules
// meet: a second solid line goes, an R loses alsoResponsible, a duty without a letter is dropped,
// and a single line in place of a list is still read.
test.each<{ what: string; form: ListForm<unknown>; rows: readonly unknown[]; read: readonly unknown[] }>([
  {
    what: 'what is missing gets its default, and a row without an id is none',
    form: UNIT_TYPE_LIST as ListForm<unknown>,
    rows: [
      { id: 'team', slots: [{ role: 'lead' }, { min: 1 }], basedOn: { library: 'l', entry: 'e' } },
      { name: 'no id' },
      'team',
    ],
    read: [
      {
        id: 'team',
        name: '',
        within: [],
        slots: [{ role: 'lead', min: 0 }],
        basedOn: { library: 'l', entry: 'e', version: '', language: 'en' },
      },
    ],
  },
  {
    what: 'of each kind of line the first counts, and only an A is also responsible',
    form: ROLE_LIST as ListForm<unknown>,
    rows: [
      {
        id: 'a',
        description: ' ',
        duties: [{ responsibility: 'pay', raci: 'R', alsoResponsible: true }],
        reportsTo: [solid, { kind: 'solid', role: 'late' }],
      },
      { id: 'b', duties: [{ responsibility: 'pay' }], reportsTo: solid },
    ],
    read: [
      { id: 'a', name: '', duties: [{ responsibility: 'pay', raci: 'R' }], reportsTo: [solid] },
      { id: 'b', name: '', duties: [], reportsTo: [solid] },
    ],
  },
  {
    what: 'there is one rule of a kind',
    form: RULE_LIST as ListForm<unknown>,
    rows: [
      { id: 'domainOwner', role: 'a' },
      { id: 'domainOwner', role: 'b' },
      { id: 'another', role: 'a' },
    ],
    read: [{ id: 'domainOwner', role: 'a' }],
  },
  {
    what: 'a role is held by a person of the register',
    form: ASSIGNMENT_LIST as ListForm<unknown>,
    rows: [
      { id: 'a', unitId: 'u', roleId: 'r', person: 'Ann' },
      { id: 'b', unitId: 'u', roleId: 'r', person: { person: 'p' }, endedByLeaving: {}, share: 0.5 },
    ],
    read: [{ id: 'b', unitId: 'u', roleId: 'r', person: { person: 'p' }, endedByLeaving: {}, share: 0.5 }],
  },
  {
    what: 'the first of two marks on one finding counts',
    form: CHECK_MARK_LIST as ListForm<unknown>,
    rows: [
      { check: 'c', key: 'k', on: '2025-01-01' },
      { check: 'c', key: 'k', on: '2026-01-01' },
    ],
    read: [{ check: 'c', key: 'k', on: '2025-01-01' }],
  },
  {
    what: 'a group has a name',
    form: PRINCIPLE_GROUP_LIST as ListForm<unknown>,
    rows: [
      { id: ' g ', name: ' Ways ' },
      { id: 'h', name: ' ' },
    ],
    read: [{ id: 'g', name: 'Ways' }],
  },
])('$what', ({ form, rows, read }) => {
  // The rows pass through text, so that they are parsed just as a file would be.
  const file = (value: unknown) => [{ path: form.path, text: stableJson(value) }]
  // At least one row is understood in every case above, which is why the path is always taken,
  // even where other rows were dropped.
  expect(listIn(form, file(rows))).toEqual({ records: read, taken: [form.path] })
})

test('a list file is taken when it was understood or holds nothing', () => {
  const taken = (text: string) => listIn(ROLE_LIST, [{ path: ROLE_LIST.path, text }]).taken
  // An empty list has nothing to lose, and one row that was understood is enough.
  expect(['[]', '[{"id": "a"}]'].map(taken)).toEqual([[ROLE_LIST.path], [ROLE_LIST.path]])
  // The first is no list, the second does not parse, and the third holds a row but none with an
  // id. Writing over any of them would wipe out what somebody may still want to mend.
  expect(['{}', '[', '[{"name": "a"}]'].map(taken)).toEqual([[], [], []])
})

const comment = (id: string, about: string): Comment => ({
  id,
  about: { kind: 'element', id: about },
  by: { person: 'p' },
  at: '2025-01-01T10:00:00Z',
  body: 'Yes',
})

test('the comments about a record lie in its own file, on a disk that is blind to capitals too', () => {
  // CRM and crm are two elements, but their plain names would be one file on a disk that ignores
  // case. Capitals are therefore written as codes: C, R and M become %43, %52 and %4D.
  const comments = [comment('c1', 'CRM'), comment('c2', 'crm'), comment('c3', 'CRM')]
  const files = filesOfThreads(COMMENT_THREADS, comments)

  expect(files.map(({ path }) => path)).toEqual([
    'comment_threads/element.%43%52%4D.json',
    'comment_threads/element.crm.json',
  ])
  // What a comment is about is said by the file's name alone, so a row must not say it a second
  // time.
  expect(files[0]!.text).not.toContain('about')
  // Records come back file by file, so c3 stands before c2 although it was given last.
  expect(rowsInThreads(COMMENT_THREADS, files)).toEqual({
    records: [comments[0], comments[2], comments[1]],
    taken: files.map(({ path }) => path),
  })
})

test('a comment is read once, and a file that only repeats others is not taken', () => {
  const [file] = filesOfThreads(COMMENT_THREADS, [comment('c1', 'a')])
  // The copy holds the same comment under the name of element b, and is passed first on purpose:
  // the comment must still be read as one about a.
  const copy = { ...file!, path: 'comment_threads/element.b.json' }
  const { records, taken } = rowsInThreads(COMMENT_THREADS, [copy, file!])
  expect(records).toEqual([comment('c1', 'a')])
  // The copy added no record of its own, so its path is missing here.
  expect(taken).toEqual([file!.path])
})

test('a citation needs a stance and a day, and is of the organisation unless it says more', () => {
  // The missing scope becomes that of the organisation, and the aspect of 0 is left out of what is
  // read.
  const row = { id: 'c', principle: { id: 'pr-1' }, stance: 'supports', on: '2025-01-01', aspect: 0 }
  const path = 'principle_citations/decision.adr-1.json'
  // Row d fails on a stance outside the vocabulary and row e on a day that is none; only c is
  // left.
  const text = stableJson([row, { ...row, id: 'd', stance: 'agrees' }, { ...row, id: 'e', on: 'today' }])

  expect(rowsInThreads(CITATION_THREADS, [{ path, text }]).records).toEqual([
    {
      id: 'c',
      about: { kind: 'decision', id: 'adr-1' },
      principle: { scope: '', id: 'pr-1' },
      stance: 'supports',
      on: '2025-01-01',
    },
  ])
})

test('an evaluation is of the block that its file names, and chooses among its options', () => {
  // Four things are settled at once: the scope is missing, an option is there twice, level 9 does
  // not exist and the choice is not an option.
  const weighed = {
    block: { id: 'mail' },
    options: ['a', 'a'],
    coverage: { a: { x: { level: 9 } } },
    chosen: 'b',
  }
  // Both files hold the same block of the organisation, whose scope is written as '-' in the id.
  // Only the first name fits it, so the second file is neither read nor taken.
  const files = ['-~mail', 'sales~mail'].map((name) => ({
    path: `block_evaluations/${name}.json`,
    text: stableJson(weighed),
  }))
  expect(recordsIn(EVALUATION_FORM, files)).toEqual({
    records: [
      {
        id: '-~mail',
        block: { scope: '', id: 'mail' },
        contexts: [],
        options: ['a'],
        coverage: { a: { x: { level: 0 } } },
      },
    ],
    taken: ['block_evaluations/-~mail.json'],
  })
})

test('a principle never gives a number of an aspect twice, and lists of words keep their commas', () => {
  // lastAspect says 2 although an aspect already has number 5. Reading raises it to 5, or a later
  // aspect could be given a number that is in use.
  const text = [
    'id: pr-1',
    'number: 1',
    'title: Own it',
    'lastAspect: 2',
    'aspects:',
    '  - id: a',
    '    number: 5',
  ]
  const read = principleFromFile(['---', ...text, '    text: Each', '---', '', 'We own.', ''].join('\n'))!
  // The statement is the text below the front matter; groups, regime, status and the aspect's
  // nature are not in the file and get their defaults.
  expect(read).toEqual({
    id: 'pr-1',
    number: 1,
    title: 'Own it',
    statement: 'We own.',
    aspects: [{ id: 'a', number: 5, text: 'Each', nature: 'design' }],
    lastAspect: 5,
    groups: [],
    regime: 'flexible',
    status: 'candidate',
  })

  // A comma inside a word and a backslash at its end are what would break a list joined by commas,
  // so the round trip has to bring back the same three words.
  const worded = { ...read, keywords: ['a, b', 'c\\', 'd'] }
  expect(recordsIn(PRINCIPLE_FORM, recordFiles(PRINCIPLE_FORM, [worded])).records).toEqual([worded])
  expect(principleFromFile('---\nid: a\nnumber: 0\ntitle: A\n---\n')).toBeUndefined()
})
