import type { Decision } from '#renderer/model/kinds/decision.ts'
import { largeScope, many } from '#test/drivers/largeScope.ts'
import type { Measures } from '#test/drivers/measure.ts'

import type { FolderSnapshot } from './folderSnapshot.ts'
import { scopeFiles } from './scopeFiles.ts'
import { scopeFromFolder } from './scopeFromFolder.ts'

const SCOPES = 40
const ELEMENTS = 125
const DECISIONS = 10

const { records } = largeScope({ elements: ELEMENTS, relations: 250, boards: 4, onABoard: 60 })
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
    ...records,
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
