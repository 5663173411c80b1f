/*
 * Draws the head row of a group: its name and count, whether it is folded and, where asked for, a
 * box for the whole group. It has no handlers of its own and only carries the key and the states
 * by which the row can be found and read.
 */
import { CaretIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { headKey } from './listKeys.ts'

/**
 * These are the values of aria-checked, so a state is passed on as it is.
 */
export type TickState = 'true' | 'false' | 'mixed'

interface GroupHeadProps {
  id: string
  label: string
  count: number
  folded: boolean
  selected: boolean
  /** The key of the list's tab stop. */
  stop: string | undefined
  /**
   * Undefined leaves out the box together with its cell.
   */
  ticked: TickState | undefined
}

export function GroupHead({ id, label, count, folded, selected, stop, ticked }: GroupHeadProps) {
  const { t } = useStrings()
  // Tab reaches this row only while its key is the stop; otherwise it can take the focus by script
  // or by a press.
  const key = headKey(id)
  return (
    <div
      role="row"
      className="kit-list__group"
      data-key={key}
      tabIndex={key === stop ? 0 : -1}
      aria-level={1}
      aria-expanded={!folded}
      aria-selected={selected}
    >
      {ticked && (
        <div role="gridcell">
          <span
            role="checkbox"
            className="kit-tick"
            aria-checked={ticked}
            aria-label={`${t('kit.list.tickGroup')}: ${label}`}
          />
        </div>
      )}
      <div role="gridcell" className="kit-list__name">
        <span className="kit-list__caret">
          <CaretIcon />
        </span>
        {label}
        <small> · {count}</small>
      </div>
    </div>
  )
}
