import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'

import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { ModelAt } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { NOT_LISTED } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { unit } from '#test/drivers/smallRecords.ts'

import { useTreeFindings } from './useTreeFindings.ts'

const holding = (person: string) => ({
  id: `by-${person}`,
  unitId: 'desk',
  roleId: 'clerk',
  person: { person },
  share: 0.6,
})
const model = {
  elements: [unit('desk')],
  relations: [],
  assignments: [holding('ada'), holding('ada-again')],
}

test('what is held under two entries of the register counts as one person’s once they are merged', () => {
  const index = indexScopes([{ path: '', model }] as unknown as readonly ModelAt[])
  const entry = (id: string, more: object = {}): RegisterEntry => ({
    id,
    pseudonym: id,
    kind: 'internal',
    state: 'active',
    ...more,
  })
  const overloaded = (people: readonly RegisterEntry[]) => {
    const given = { index, day: '2026-06-01', models: [], tree: NOT_LISTED, home: '', people }
    const { result } = renderHook(() => useTreeFindings({ ...given, scopes: {} as ScopeRepository }))
    const findings = [...result.current.treeFindings().values()].flat()
    return findings.filter(({ key }) => key === 'check.personOverloaded').map(({ id, count }) => [id, count])
  }
  expect(overloaded([entry('ada'), entry('ada-again')])).toEqual([])
  expect(overloaded([entry('ada'), entry('ada-again', { mergedInto: 'ada' })])).toEqual([['ada', 120]])
})
