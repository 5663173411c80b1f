/*
 * Draws an application as the common tile, with its vendor and its aspect statuses.
 */
import type { CardProps } from './boardCard.ts'
import { BoardTile } from './BoardTile.tsx'

export function ApplicationCardNode({ data, selected }: CardProps) {
  return (
    <BoardTile data={data} selected={selected} shape="application" about={data.element.vendor} statuses />
  )
}
