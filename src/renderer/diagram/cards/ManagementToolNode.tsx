import type { CardProps } from './boardCard.ts'
import { BoardTile } from './BoardTile.tsx'

/** A tool or platform that many applications share. */
export function ManagementToolNode({ data, selected }: CardProps) {
  return <BoardTile data={data} selected={selected} shape="managementTool" about={data.element.vendor} />
}
