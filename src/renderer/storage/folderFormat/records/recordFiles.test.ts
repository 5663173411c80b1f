import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { CAUSE_FORM, causeFromFile } from './causeFile.ts'
import { DECISION_FORM, adrFromFile, withoutSignedNames } from './decisionFile.ts'
import { eachDocument } from './eachDocument.ts'
import { experimentFromFile } from './experimentFile.ts'
import { namesInDocuments } from './namesInDocuments.ts'
import { OBSERVATION_FORM, observationFileText, observationFromFile } from './observationFile.ts'
import { PLAN_FORM, transitionFileText, transitionFromFile } from './planFile.ts'
import { recordFiles, recordsIn } from './recordForm.ts'

const plan = {
  id: 'tr-1',
  number: 1,
  title: 'Smoke plan',
  status: 'draft',
  elements: [],
  decisions: [],
  milestones: [],
  body: 'Why\n',
} as const
const lines = (...all: string[]) => all.join('\n')

test('a record reads well in the bare folder', () => {
  expect(transitionFileText({ ...plan, owner: { person: 'p-1' }, decisions: ['adr-1'] })).toBe(`---
id: tr-1
number: 1
status: draft
ownerPerson: p-1
decisions:
  - id: adr-1
---

# TR-0001 — Smoke plan

Why

`)
})

test.each([
  {
    what: 'without front matter',
    text: lines('# TR-0007 — Move billing', '', 'Soon.', ''),
    read: { id: 'tr-7', number: 7, title: 'Move billing', body: 'Soon.' },
  },
  {
    what: 'that is nothing but its heading',
    text: '# TR-0007 - Move billing',
    read: { number: 7, title: 'Move billing', body: '' },
  },
  {
    what: 'with its title among the fields',
    text: lines('---', 'title: Move', 'status: soon', 'elements:', '  - elementId: crm', '---', 'Soon.'),
    read: {
      title: 'Move',
      status: 'draft',
      elements: [{ elementId: 'crm', role: 'changes' }],
      body: 'Soon.',
    },
  },
  {
    what: 'from Windows',
    text: transitionFileText({ ...plan, from: '2025-01-01' }).replaceAll('\n', '\r\n'),
    read: { ...plan, from: '2025-01-01' },
  },
])('a plan written by hand $what is read', ({ text, read }) => {
  expect(transitionFromFile(text, 'transitions/0007-move-billing.md')).toMatchObject(read)
})

test.each([
  { what: 'no number', path: 'transitions/notes.md', text: '# Move' },
  { what: 'a merge left open in its fields', text: lines('---', '<<<<<<< HEAD', 'status: done', '---', '') },
  { what: 'a merge left open in its heading', text: lines('', '<<<<<<< HEAD', '# A', '=======', '# B', '') },
  { what: 'a merge left open over the whole file', text: lines('<<<<<<< HEAD', '---', 'id: a', '---', '') },
])('a file with $what gives no record', ({ path = 'transitions/0001-a.md', text }) => {
  expect(transitionFromFile(text, path)).toBeUndefined()
})

test('a title cannot break out of its heading', () => {
  const text = transitionFileText({ ...plan, title: 'One\n\n# Two' })
  expect(transitionFromFile(text, '')).toMatchObject({ title: 'One # Two', body: plan.body })
})

test('an observation written by hand was recorded on its day, one that says so has no history', () => {
  const read = (...fields: string[]) =>
    observationFromFile(lines('---', 'date: 2025-03-01', ...fields, '---', ''), 'observations/0003-slow.md')!

  expect(read('seen: 2.7', 'bright: true')).toEqual({
    id: 'ob-3',
    number: 3,
    title: '',
    date: '2025-03-01',
    impact: 'minor',
    tone: 'bright',
    seen: 2,
    body: '',
    history: [{ date: '2025-03-01', kind: 'recorded' }],
  })
  expect(read('seen: 0').seen).toBe(1)
  const silent = { ...read(), history: [] }
  expect(observationFromFile(observationFileText(silent), '')).toEqual(silent)
})

test('only the fields make a root cause, and only firm or weak tests have a strength', () => {
  const cause = causeFromFile('# RC-0004 — Old\n', 'observations/causes/0004-old.md')
  expect(cause).toMatchObject({ title: 'Old', state: 'assumed' })
  expect(cause).not.toHaveProperty('root')

  const tests = lines('---', 'tests:', '  - id: so-1', '    strength: normal', '---', '')
  expect(experimentFromFile(tests, '0001-a.md')).not.toHaveProperty('strength')
})

test('a decision is about the element in whose folder it lies', () => {
  const text = lines('---', 'status: accepted', 'signers:', '  - name: Ann', '    signedAs: A', '---', '')
  expect(adrFromFile(text, 'decisions/c%23rm/0003-pick.md')).toMatchObject({
    id: 'adr-c#rm-3',
    subjectId: 'c#rm',
    signers: [{ name: 'Ann' }],
  })
  expect(adrFromFile(text.replace('accepted', 'agreed'), 'decisions/0003-pick.md')).toBeUndefined()
})

test('records of one number and title, and subjects alike but for capitals, do not meet on disk', () => {
  const [one, other] = [plan, { ...plan, id: 'tr-0' }]
  expect(PLAN_FORM.paths([one, other])).toEqual([
    'transitions/0001-smoke-plan-2.md',
    'transitions/0001-smoke-plan.md',
  ])
  expect(recordsIn(PLAN_FORM, recordFiles(PLAN_FORM, [one, other])).records).toEqual([other, one])

  const decision = adrFromFile('---\nstatus: accepted\n---\n', '0001-a.md')!
  const about = (subjectId: string) => ({ ...decision, id: subjectId, subjectId })
  expect(DECISION_FORM.paths([decision, about('CRM'), about('crm')])).toEqual([
    'decisions/0001-untitled.md',
    'decisions/%43%52%4D/0001-untitled.md',
    'decisions/crm/0001-untitled.md',
  ])
})

test('of two files with one id that under its own name counts, and the other is not taken', () => {
  const text = transitionFileText(plan)
  const at = (name: string) => ({ path: `transitions/${name}.md`, text })

  expect(recordsIn(PLAN_FORM, [at('0001-smoke-plan'), at('0001-copy')]).taken).toEqual([
    'transitions/0001-smoke-plan.md',
  ])
  expect(recordsIn(PLAN_FORM, [at('0001-b'), at('0001-a')]).taken).toEqual(['transitions/0001-a.md'])
  expect(recordsIn(OBSERVATION_FORM, [at('0001-a')]).records).toEqual([])
  expect(recordsIn(CAUSE_FORM, [{ path: 'observations/0001-a.md', text }]).records).toEqual([])
})

test('signed names are taken out of copies, and decisions without any stay the same', () => {
  const plain = adrFromFile('---\nstatus: accepted\n---\n', '0001-a.md')!
  const signer = { name: { person: 'p-1' }, verdict: 'approved' } as const
  const named = { ...plain, proposedAs: 'Ann', signers: [{ ...signer, signedAs: 'Ann' }] }

  const [same, bare] = withoutSignedNames([plain, named])
  expect(same).toBe(plain)
  expect(bare).toEqual({ ...plain, signers: [signer] })
})

const model: StoredModel = {
  name: 'Sales',
  elements: [
    { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live', description: '![a](image:a.png)' },
    { id: 'erp', kind: 'application', name: 'ERP', lifecycle: 'live' },
  ],
  relations: [],
  diagrams: [],
  transitions: [{ ...plan, body: '[x]: <image:my photo.png>\n![b](image:b.png) image:a.png' }],
  causes: [causeFromFile('# A\n', '0001-a.md')!],
}

test('every text is met with its depth and what it was before', () => {
  const met: unknown[] = []
  const rewrite = (body: string, depth: number, earlier?: string) => {
    met.push([depth, earlier])
    return body
  }
  const same = eachDocument(model, { ...model, elements: [] }, rewrite)

  expect(met).toEqual([
    [1, undefined],
    [1, model.transitions![0]!.body],
    [2, ''],
  ])
  expect(same).toEqual(model)
  expect(same.transitions).toBe(model.transitions)
})

test('pictures in texts follow their new names, and back', () => {
  const names = new Map([
    ['a.png', 'z/a.png'],
    ['my photo.png', 'my-photo.png'],
  ])
  const renamed = namesInDocuments(model, (name) => names.get(name))
  expect(renamed.elements[0]!.description).toBe('![a](image:z/a.png)')
  expect(renamed.transitions![0]!.body).toBe('[x]: image:my-photo.png\n![b](image:b.png) image:a.png')

  const files = new Map([...names].map(([file, name]) => [name, file]))
  expect(namesInDocuments(renamed, (name) => files.get(name))).toEqual(model)
})
