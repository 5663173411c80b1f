import '../fields/tick.css'
import './settleRow.css'
import { useId } from 'react'

type Side = 'first' | 'second'

export interface SettleRowProps {
  /** The field being settled. */
  label: string
  first: string
  second: string
  /** Whose each value is. */
  firstName: string
  secondName: string
  chosen?: Side | undefined
  /** Without it the row only shows. */
  onChoose?: ((side: Side) => void) | undefined
}

/** One field of which two people wrote different values, with the choice between them. */
export function SettleRow({ label, chosen, onChoose, ...values }: SettleRowProps) {
  // Two records may both have a name to settle, and each row is a choice of its own.
  const group = useId()
  const sides = [
    { side: 'first', value: values.first, name: values.firstName },
    { side: 'second', value: values.second, name: values.secondName },
  ] as const
  return (
    <div role={onChoose ? 'radiogroup' : 'group'} aria-label={label} className="kit-settle">
      <span>{label}</span>
      {sides.map(({ side, value, name }) => (
        <label key={side} data-chosen={side === chosen || undefined}>
          {onChoose && (
            <input
              type="radio"
              className="kit-radio"
              name={group}
              aria-label={`${label}: ${name}: ${value}`}
              checked={side === chosen}
              onChange={() => onChoose(side)}
            />
          )}
          {value}
        </label>
      ))}
    </div>
  )
}
