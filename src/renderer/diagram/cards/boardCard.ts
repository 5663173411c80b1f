import type { NodeProps } from '@xyflow/react'
import { type ComponentType, memo } from 'react'

import type { BoardNode } from '../items/boardItems.ts'

export type CardProps = Pick<NodeProps<BoardNode>, 'data' | 'selected'>

/** The canvas also tells a card where it lies and whether it is dragged; neither changes what it draws. */
export function boardCard(Card: ComponentType<CardProps>) {
  return memo(Card, (one, other) => one.data === other.data && one.selected === other.selected)
}
