import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import type { Command } from '#renderer/model/commands/command.ts'

import type { Step } from '../edits/ordering.ts'
import { useOperating } from '../operatingParts.ts'

interface OrderRowProps {
  /** Where the record stands among the others. */
  readonly place: string
  /** What moves it one place on or back; nothing at an end. */
  readonly move: (step: Step) => Command | undefined
  /** The order runs from left to right. */
  readonly across?: boolean | undefined
  readonly 'data-guide'?: string
}

/** The place of a record in an order that people made. */
export function OrderRow({ place, move, across, 'data-guide': guide }: OrderRowProps) {
  const { t } = useStrings()
  return (
    <PropertyRow
      label={t('operating.order')}
      data-guide={guide}
      display={
        <span className="operating-order">
          {place}{' '}
          <span className="operating-order__presses">
            <OrderPresses move={move} across={across} />
          </span>
        </span>
      }
    />
  )
}

const DOWN = [
  { step: -1, arrow: '↑', word: 'operating.orderUp', end: 'operating.orderFirst' },
  { step: 1, arrow: '↓', word: 'operating.orderDown', end: 'operating.orderLast' },
] as const

const GROUPS = [
  { ...DOWN[0], word: 'operating.groupUp' },
  { ...DOWN[1], word: 'operating.groupDown' },
] as const

const ACROSS = [
  { step: -1, arrow: '←', word: 'operating.orderLeft', end: 'operating.orderFirst' },
  { step: 1, arrow: '→', word: 'operating.orderRight', end: 'operating.orderLast' },
] as const

interface OrderPressesProps extends Pick<OrderRowProps, 'across' | 'move'> {
  /** What moves, where the presses stand beside many others. */
  readonly of?: string
  /** The group that moves, with all its rows. */
  readonly group?: string
}

export function OrderPresses({ move, across = false, of, group }: OrderPressesProps) {
  const { t } = useStrings()
  const { readOnly, write } = useOperating()
  if (readOnly) return null
  const presses = group === undefined ? (across ? ACROSS : DOWN) : GROUPS
  return presses.map(({ step, arrow, word, end }) => {
    const command = move(step)
    return (
      <Button
        key={step}
        variant="quiet"
        size="small"
        aria-label={of === undefined ? t(word, { group: group ?? '' }) : `${t(word)}: ${of}`}
        reason={command ? undefined : t(end)}
        onClick={() => write(command)}
      >
        {arrow}
      </Button>
    )
  })
}
