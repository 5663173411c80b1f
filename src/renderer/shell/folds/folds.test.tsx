import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'

import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'

import { foldKey, opened, sessionFolds } from './sessionFolds.ts'
import { useScopeFolds } from './useScopeFolds.ts'

test('what is kept and what is recalled are copies, and nothing kept is no empty set', () => {
  const folds = sessionFolds()
  const key = foldKey('sales', 'org', 'chart')
  expect(folds.recall(key)).toBeUndefined()

  const given = new Set(['billing'])
  folds.keep(key, given)
  given.add('crm')
  folds.recall(key)?.clear()
  expect(folds.recall(key)).toEqual(new Set(['billing']))
})

test('opening what is not folded answers the very same set', () => {
  const set = new Set(['billing'])
  expect(opened(set, ['crm'])).toBe(set)
  expect(opened(set, ['billing'])).toEqual(new Set())
})

test('every scope comes folded, one added after all were opened too', () => {
  const tree = (...paths: string[]) =>
    scopeTree(paths.map((path) => ({ path, name: path, diagrams: 0, children: [] })))
  const { result, rerender } = renderHook(useScopeFolds, { initialProps: tree('sales') })
  expect(result.current.collapsed).toEqual(new Set(['', 'sales']))

  act(() => result.current.openAll())
  rerender(tree('sales', 'support'))
  expect(result.current.collapsed).toEqual(new Set(['support']))

  act(() => result.current.toggleCollapsed('sales'))
  expect(result.current.collapsed).toEqual(new Set(['sales', 'support']))
})
