import { renderHook, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'

import { newBoard } from '#renderer/model/boards/newBoard.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import { type OpenShell, ShellContext } from '#renderer/shell/sources/useShell.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { scopeNamed } from '#test/drivers/frameDriver.tsx'

import { useWholeScopes } from './useWholeScopes.ts'

test('a scope is read again also where only a view has changed, of which the index knows nothing', async () => {
  const repositories = memoryRepositories()
  const { scopes } = repositories
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  const models = [{ path: 'sales', model: { elements: [], relations: [] } }]
  let updatedAt = '2035-01-01'
  const Around = ({ children }: { children: ReactNode }) => {
    const organisation = { tree: scopeTree([scopeNamed('sales', 'Sales', { updatedAt })]) }
    return (
      <ShellContext value={{ repositories } as unknown as OpenShell}>
        <PartsContext value={{ organisation, tree: { models } } as unknown as ShellParts}>
          {children}
        </PartsContext>
      </ShellContext>
    )
  }
  const { result, rerender } = renderHook(() => useWholeScopes('sales'), { wrapper: Around })
  const views = () => result.current.read.get('sales')?.whole?.model.diagrams.map(({ name }) => name)
  await waitFor(() => expect(views()).toEqual([]))

  const diagram = toDiagram(newBoard({}, { id: 'orders', name: 'Orders' }))
  await changeScope(scopes, 'sales', () => [{ type: 'diagram.create', diagram }])
  updatedAt = '2035-01-02'
  rerender()
  await waitFor(() => expect(views()).toEqual(['Orders']))
})
