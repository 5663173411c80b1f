import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'

import { transaction } from '#renderer/model/commands/command.ts'

import { newRole, newUnitType } from './edits/newRecords.ts'
import { operatingModelIn } from './operatingModel.ts'
import { useLibraryStep } from './useLibraryStep.ts'

const made = [newRole, newUnitType].map(
  (make) => make('New', (prefix) => prefix, operatingModelIn({})).command,
)
const BROUGHT = { step: transaction([transaction(made)]), library: { name: 'Scrum' }, made: 2, reused: 0 }

function open({ lands = true, undoes = true } = {}) {
  const shown: string[] = []
  const { result } = renderHook(() =>
    useLibraryStep({
      write: () => lands,
      undoStep: () => () => undoes,
      onBrought: () => shown.push('structure'),
    }),
  )
  act(() => result.current.ask('scrum'))
  let answer = false
  act(() => void (answer = result.current.bring(BROUGHT)))
  return { result, shown, answer }
}

test('what came in from a library is marked as new until it is taken back', () => {
  const { result, shown, answer } = open()
  expect([answer, shown, result.current.asking]).toEqual([true, ['structure'], undefined])
  expect([...result.current.fresh]).toEqual(['ro', 'ut'])
  act(() => result.current.landed?.undo?.())
  expect(result.current.fresh.size).toBe(0)
})

test('once something else was changed it stays, and the person is told', () => {
  const { result } = open({ undoes: false })
  act(() => result.current.landed?.undo?.())
  expect([result.current.landed?.said, result.current.fresh.size]).toEqual(['notUndone', 2])
})

test('a step that is refused leaves the dialog as it was', () => {
  const { result, shown, answer } = open({ lands: false })
  expect([answer, shown, result.current.landed]).toEqual([false, [], undefined])
  expect(result.current.asking).toEqual({ libraryId: 'scrum' })
})
