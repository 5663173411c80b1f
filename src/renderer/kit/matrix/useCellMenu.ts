import { useEffect, useState } from 'react'

import type { MatrixPick, PressWrites } from './matrixRecords.ts'

/** The menu of one cell. It selects its cell, and gives it back the focus when it closes. */
export function useCellMenu(
  writes: PressWrites | undefined,
  onSelect: ((pick: MatrixPick) => void) | undefined,
) {
  const [opened, setOpened] = useState<{ pick: MatrixPick; cell: HTMLElement }>()
  useEffect(() => opened && (() => opened.cell.focus()), [opened])

  return {
    anchor: opened?.cell ?? null,
    entries: opened && writes ? writes.menu(opened.pick) : [],
    close: () => setOpened(undefined),
    open(pick: MatrixPick, cell: HTMLElement | undefined) {
      if (!cell || !writes || writes.menu(pick).length === 0) return
      onSelect?.(pick)
      setOpened({ pick, cell })
    },
  }
}
