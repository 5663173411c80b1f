/*
 * Pins the exact Markdown that is offered for each kind of record, the search over these offers,
 * and the writing and reading of ref blocks. One list is built from deliberately awkward names and
 * ids, and the first two tests share it. The last test needs no model and goes through the text
 * functions alone.
 */
import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import { newObservation } from '../analysis/observations.ts'
import { newAdr } from '../decisions/decisions.ts'
import type { Principle } from '../kinds/principle.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import { findReferables } from './findReferables.ts'
import { parseRef, principleFromRef, refBlock, scopeFromRef } from './parseRef.ts'
import { referablesIn } from './referables.ts'

const t = translator('en')
const date = '2026-01-01'
const element = (id: string, name: string) => ({ id, name, kind: 'application', lifecycle: 'live' }) as const
/**
 * Retired by default and still offered, as the expected list shows; the copy with mergedInto is
 * the one that is left out.
 */
const principle = (more: Partial<Principle>): Principle => ({
  id: 'open',
  number: 3,
  title: 'Open first',
  statement: 'We use what is open.',
  aspects: [{ id: 'a', number: 2, text: 'Buy nothing closed', nature: 'design' }],
  lastAspect: 2,
  groups: [],
  regime: 'fixed',
  status: 'retired',
  ...more,
})

/**
 * “CRM” and “crm ” share one mention key, and two decisions share number 7, so only their ids tell
 * them apart. No block has the id “gone”, so its evaluations give no entry.
 */
const referables = referablesIn({
  model: fromArrays({
    name: 'Sales',
    elements: [element('crm', 'CRM'), element('crm-2', 'crm '), element('a (b)', 'A [old]\\\nB')],
    relations: [],
    diagrams: [
      { id: 'x)', kind: 'layer7', name: 'x](https://evil.example)', members: [], geometry: { nodes: [] } },
    ],
    decisions: ['adr-1', 'adr-2'].map((id) => newAdr({ id, number: 7, title: `Log ${id}`, date, t })),
    observations: [newObservation({ id: 'ob-1', number: 4, title: 'Late', date, t })],
  }),
  principles: [
    { scope: '', principle: principle({}) },
    { scope: 'it', principle: principle({ mergedInto: 'other' }) },
  ],
  blocks: [{ scope: 'it', block: { id: 'log', name: 'Log' } }],
  evaluations: ['', 'it'].flatMap((scope) =>
    ['log', 'gone'].map((id) => ({ scope, evaluation: { block: { scope: 'it', id } } })),
  ),
  nameOfScope: (path) => path || 'Vennmark',
  t,
})

test('a text can refer to each record of its place in one way, which leads nowhere else', () => {
  // Line breaks become slashes, so that a block of several lines fits into one expected string.
  const lines = referables.map(({ kind, label, detail = '', markdown }) =>
    `${kind} | ${label} | ${detail} | ${markdown}`.replaceAll('\n', '/'),
  )
  expect(lines).toEqual([
    String.raw`view | x](https://evil.example) |  | ![x\](https://evil.example)](view:x%29)`,
    'element | CRM | Application | [[CRM]]',
    'element | crm  | Application | [crm ](element:crm-2)',
    String.raw`element | A [old]\/B | Application | [A \[old\]\\ B](element:a%20%28b%29)`,
    'principle | PR-0003 Open first | Vennmark | ```ref/principle: #open/```',
    'principle | PR-0003.2 Buy nothing closed | Vennmark | ```ref/principle: #open/aspect: 2/```',
    'evaluation | Log | Requirements, kept in it | ```ref/evaluation: log/```',
    'evaluation | Log in Vennmark |  | ```ref/evaluation: log/scope: -/```',
    'evaluation | Log in it |  | ```ref/evaluation: log/scope: it/```',
    'decision | ADR-0007 Log adr-1 | Proposed | ```ref/decision: adr-1/```',
    'decision | ADR-0007 Log adr-2 | Proposed | ```ref/decision: adr-2/```',
    'observation | OB-0004 Late |  | ```ref/observation: ob-1/```',
  ])
  // The one block gives the keys log, log@ and log@it; a key has to be unique within its kind
  // only.
  expect(new Set(referables.map(({ kind, key }) => `${kind} ${key}`)).size).toBe(referables.length)
})

// The limit of four cuts off the second decision for “log”. Words may match across label and
// detail, as in “application CRM”, a blank query gives the list from its start, and “log crm”
// finds nothing because no record has both words.
test.each([
  { query: 'log', finds: ['Log', 'Log in Vennmark', 'Log in it', 'ADR-0007 Log adr-1'] },
  { query: 'adr-0007', finds: ['ADR-0007 Log adr-1', 'ADR-0007 Log adr-2'] },
  { query: 'application CRM', finds: ['CRM', 'crm '] },
  { query: ' ', finds: ['x](https://evil.example)', 'CRM', 'crm ', 'A [old]\\\nB'] },
  { query: 'log crm', finds: [] },
])('“$query” finds the closest names first', ({ query, finds }) => {
  expect(findReferables(referables, query, 4).map(({ label }) => label)).toEqual(finds)
})

test('a block says each field once, and reads back as it was written', () => {
  const fields = parseRef(
    ' principle : a/b#x:1 \nprinciple: other\n: no key\nno value:\nnone\nconstructor: x',
  )
  // The first value of a key wins, and a line without key, value or colon falls away. A map keeps
  // even “constructor” as an ordinary key.
  expect([...fields]).toEqual([
    ['principle', 'a/b#x:1'],
    ['constructor', 'x'],
  ])
  expect(principleFromRef('a/b#x:1')).toEqual({ scope: 'a/b', id: 'x:1' })
  // A line break inside a value would begin another field, so it is written as a space. The fences
  // hold no colon, hence parseRef can be given the whole block.
  expect(parseRef(refBlock({ evaluation: 'a\nb', scope: '-' })).get('evaluation')).toBe('a b')
  expect(['-', 'it'].map(scopeFromRef)).toEqual(['', 'it'])
})
