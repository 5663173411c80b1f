import './dialogs.css'
import { type DragEvent, useRef } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { movedTo } from '#renderer/model/lists/movedTo.ts'

interface OrderListProps {
  readonly heading: string
  readonly order: readonly string[]
  /** What could be in the list as well. */
  readonly extra?: readonly string[]
  readonly named: (id: string) => string
  /** Said where there is nothing to order. */
  readonly none?: string
  readonly onOrder: (order: readonly string[]) => void
  /** Names the tick by which something is put in the list or taken out; without it nothing can be. */
  readonly drawWord?: (name: string) => string
}

/** A list whose order people change, by dragging or by presses. */
export function OrderList({ heading, order, extra = [], named, none, onOrder, drawWord }: OrderListProps) {
  const { t } = useStrings()
  // By its id, since others may change the list meanwhile.
  const dragged = useRef<string>(undefined)
  const drop = (event: DragEvent, onto: string) => {
    event.preventDefault()
    const [from, to] = [order.indexOf(dragged.current ?? ''), order.indexOf(onto)]
    dragged.current = undefined
    if (from >= 0 && from !== to) onOrder(movedTo(order, from, to))
  }
  const tick = (id: string, isIn: boolean) =>
    drawWord && (
      <input
        type="checkbox"
        className="kit-tick"
        aria-label={drawWord(named(id))}
        checked={isIn}
        onChange={() => onOrder(isIn ? order.filter((each) => each !== id) : [...order, id])}
      />
    )
  return (
    <section className="order-list" aria-label={heading}>
      <h3>{heading}</h3>
      {order.length + extra.length === 0 && none && <p>{none}</p>}
      {order.map((id, at) => (
        <div
          key={id}
          draggable
          onDragStart={() => {
            dragged.current = id
          }}
          onDragOver={(event) => event.preventDefault()}
          onDrop={(event) => drop(event, id)}
        >
          {tick(id, true)}
          <span>{named(id)}</span>
          <IconButton
            size="small"
            label={`${named(id)}: ${t('sheet.moveUp')}`}
            disabled={at === 0}
            onClick={() => onOrder(movedTo(order, at, at - 1))}
          >
            <span data-up>
              <CaretIcon />
            </span>
          </IconButton>
          <IconButton
            size="small"
            label={`${named(id)}: ${t('sheet.moveDown')}`}
            disabled={at === order.length - 1}
            onClick={() => onOrder(movedTo(order, at, at + 1))}
          >
            <CaretIcon />
          </IconButton>
        </div>
      ))}
      {extra.map((id) => (
        <div key={id}>
          {tick(id, false)}
          <span>{named(id)}</span>
        </div>
      ))}
    </section>
  )
}
