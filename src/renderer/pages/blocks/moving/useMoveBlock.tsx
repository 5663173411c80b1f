import { type ReactNode, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { BlockRow } from '#renderer/records/buildingBlocks/blocksAccess.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'

import { MoveBlockDialog } from './MoveBlockDialog.tsx'

/** The menu entry that moves a block, with the dialog that it opens; none where the person may not. */
export function useMoveBlock(row: BlockRow): {
  readonly more: readonly MenuEntry[]
  readonly dialog: ReactNode
} {
  const { t } = useStrings()
  const { mayWrite } = useBlocks()
  const [moving, move] = useState(false)
  return {
    more: mayWrite(row.scope) ? [{ label: t('blocks.move'), onSelect: () => move(true) }] : [],
    dialog: moving && <MoveBlockDialog row={row} onClose={() => move(false)} />,
  }
}
