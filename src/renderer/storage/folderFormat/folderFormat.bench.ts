import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import type { Decision } from '#renderer/model/decisions/decision.ts'
import type { Element } from '#renderer/model/elements/element.ts'
import type { Relation } from '#renderer/model/relations/relation.ts'

import type { Measures } from '../../../../test/drivers/measure.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { scopeFiles } from './scopeFiles.ts'
import { scopeFromFolder } from './scopeFromFolder.ts'

const SCOPES = 40
const ELEMENTS = 125
const RELATIONS = 250
const BOARDS = 4
const ON_A_BOARD = 60
const DECISIONS = 10

const many = <T>(count: number, make: (index: number) => T) =>
  Array.from({ length: count }, (_, at) => make(at))
const idOf = (index: number) => `application-${index % ELEMENTS}`

const element = (index: number): Element => ({
  id: idOf(index),
  kind: 'application',
  name: `Application ${index}`,
  lifecycle: 'live',
  vendor: 'Acme',
  description: 'Keeps what was sold, to whom and when.',
})
const relation = (index: number): Relation => ({
  id: `line-${index}`,
  type: 'flow',
  sourceId: idOf(index),
  targetId: idOf(index * 7 + 1),
  label: 'orders',
})
const board = (index: number): StoredDiagram => {
  const ids = many(ON_A_BOARD, (at) => idOf(index * 20 + at))
  return {
    id: `board-${index}`,
    kind: 'layer7',
    name: `Board ${index}`,
    members: ids.map((id) => ({ id, zone: 'landscape' })),
    geometry: { nodes: ids.map((id, at) => ({ id, x: at * 10, y: at * 20 })) },
  }
}
const decision = (index: number): Decision => ({
  id: `adr-${index + 1}`,
  number: index + 1,
  title: `Use system ${index}`,
  status: 'accepted',
  date: '2025-03-01',
  body: '## Context\n\nOrders came in twice.\n\n## Decision\n\nWe keep them in one place.',
  signers: [{ name: { person: 'p-1' }, role: 'Architect', verdict: 'approved', signedAt: '2025-03-01' }],
})
const scope = (index: number): FolderSnapshot => ({
  path: `scope-${index}`,
  model: {
    name: `Scope ${index}`,
    elements: many(ELEMENTS, element),
    relations: many(RELATIONS, relation),
    diagrams: many(BOARDS, board),
    decisions: many(DECISIONS, decision),
  },
  activeDiagramId: 'board-0',
  logoLibrary: [],
})

const scopes = many(SCOPES, scope)
const folders = scopes.map((scope) => scopeFiles(scope))
const documents = scopes.map((each) => JSON.stringify(each))

/** The plain code puts the same scopes into one JSON text each. */
export default (): Measures => ({
  rows: [
    {
      what: `write ${SCOPES} scopes with ${SCOPES * ELEMENTS} elements as folders`,
      ours: () => scopes.map((scope) => scopeFiles(scope)),
      plain: () => scopes.map((each) => JSON.stringify(each)),
    },
    {
      what: 'read them',
      ours: () => folders.map((files, at) => scopeFromFolder(files, `scope-${at}`)),
      plain: () => documents.map((text) => JSON.parse(text) as unknown),
    },
  ],
})
