import type { CardProps } from './boardCard.ts'
import { BoardTile } from './BoardTile.tsx'

/** A way in: where people or systems hand things over. */
export function InputChannelNode({ data, selected }: CardProps) {
  return <BoardTile data={data} selected={selected} shape="inputChannel" />
}
