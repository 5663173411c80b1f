import { useRef } from 'react'

import type { MatrixPick } from '#renderer/kit/matrix/matrixRecords.ts'

/**
 * Keeps what the person says of each cell of a grid, and answers what they said of it before. That is nobody else's: it
 * may land late, on another try, or stand in the store before the grid shows it.
 */
export function useSaidBefore<Cell>(): (cell: MatrixPick, said: Partial<Cell>) => readonly Partial<Cell>[] {
  const cells = useRef(new Map<string, readonly Partial<Cell>[]>())
  return ({ row, column }, said) => {
    const key = JSON.stringify([row, column])
    const before = cells.current.get(key) ?? []
    cells.current.set(key, [...before, said])
    return before
  }
}
