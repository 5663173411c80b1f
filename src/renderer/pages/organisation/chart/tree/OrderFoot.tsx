import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { UnitOrder } from './useSiblingOrder.ts'

interface OrderFootProps {
  /** Absent for a unit with none of its type beside it. */
  readonly order: UnitOrder | undefined
  /** Absent while no unit is chosen. */
  readonly onMove: (() => void) | undefined
}

/** Moves the unit among those beside it. */
export function OrderFoot({ order, onMove }: OrderFootProps) {
  const { t } = useStrings()
  const none = order ? undefined : t('chart.orderNone')
  const where =
    order &&
    (order.parent === undefined
      ? t('chart.orderAtTop', { type: order.type })
      : t('chart.orderIn', { type: order.type, unit: order.parent }))
  return (
    <div className="chart__order" title={t('chart.orderHint')}>
      {where && <small>{where}</small>}
      <Button
        size="small"
        working={order?.writing}
        reason={none ?? (order?.at === 0 ? t('chart.orderFirst') : undefined)}
        onClick={() => void order?.move(-1)}
      >
        {t('chart.moveUp')}
      </Button>
      <Button
        size="small"
        working={order?.writing}
        reason={none ?? (order && order.at >= order.of - 1 ? t('chart.orderLast') : undefined)}
        onClick={() => void order?.move(1)}
      >
        {t('chart.moveDown')}
      </Button>
      <Button
        size="small"
        data-guide="chart.outlineMoveTo"
        reason={onMove ? undefined : t('chart.orderNone')}
        onClick={onMove}
      >
        {t('unitMove.open')}
      </Button>
      {order?.said && (
        <p role="status" data-tone={order.said.tone}>
          {order.said.text}
        </p>
      )}
    </div>
  )
}
