import { type ConnectionLineComponentProps, getSmoothStepPath } from '@xyflow/react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** The line that is being drawn from one card to another. */
export function BoardConnectionLine({
  fromX,
  fromY,
  fromPosition,
  toX,
  toY,
  toPosition,
  connectionStatus,
}: ConnectionLineComponentProps) {
  const { t } = useStrings()
  const [path] = getSmoothStepPath({
    sourceX: fromX,
    sourceY: fromY,
    sourcePosition: fromPosition,
    targetX: toX,
    targetY: toY,
    targetPosition: toPosition,
    borderRadius: 4,
  })
  return (
    <g className="bk-connecting">
      <path d={path} />
      <circle cx={toX} cy={toY} />
      {connectionStatus === 'valid' && (
        <foreignObject x={toX} y={toY} width={1} height={1}>
          <span className="bk-connect-word">{t('board.releaseToConnect')}</span>
        </foreignObject>
      )}
    </g>
  )
}
