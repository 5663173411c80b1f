import { Handle, type NodeProps, type Position } from '@xyflow/react'
import { memo } from 'react'

import { SIDES } from '#renderer/geometry/sides.ts'

import type { BoardNode } from '../items/boardItems.ts'

const PlainCard = memo(function PlainCard({ data, selected }: NodeProps<BoardNode>) {
  return (
    <>
      <div
        className="kit-card"
        data-selected={selected || undefined}
        style={{ width: '100%', height: '100%' }}
      >
        <div className="kit-card__name">{data.element.name}</div>
      </div>
      {SIDES.flatMap((side) => [
        <Handle
          key={`${side}-t`}
          id={`${side}-t`}
          type="target"
          position={side as Position}
          className="bk-side"
        />,
        <Handle
          key={`${side}-s`}
          id={`${side}-s`}
          type="source"
          position={side as Position}
          className={side === 'right' ? 'bk-nub' : 'bk-side'}
        />,
      ])}
    </>
  )
})

export const nodeTypes = {
  actor: PlainCard,
  application: PlainCard,
  applicationBoundary: PlainCard,
  component: PlainCard,
  externalSystem: PlainCard,
  inputChannel: PlainCard,
  managementTool: PlainCard,
}
