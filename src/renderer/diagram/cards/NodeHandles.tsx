import { Handle, type Position } from '@xyflow/react'

import { SIDES } from '#renderer/geometry/sides.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** Where lines meet a card: on each side one handle to end at, and over it one to begin from. */
export function NodeHandles({ connectable }: { connectable: boolean }) {
  const { t } = useStrings()
  const hint = connectable ? t('node.dragToConnect') : undefined
  return SIDES.flatMap((side) => [
    <Handle
      key={`${side}-t`}
      id={`${side}-t`}
      type="target"
      position={side as Position}
      className="bk-side"
      isConnectable={connectable}
    />,
    <Handle
      key={`${side}-s`}
      id={`${side}-s`}
      type="source"
      position={side as Position}
      className={side === 'right' ? 'bk-nub' : 'bk-side'}
      isConnectable={connectable}
      title={hint}
    />,
  ])
}
