/*
 * Draws a row's value while it is not being edited, with the links and remarks around it.
 * RowReading settles the words, lets useClamp cut long ones, and wraps them in ValuePress if the
 * row is writable and has an editor. ValuePress first sees to an editor open in another row, then
 * calls open.
 */
import '../buttons/link.css'
import type { ReactNode } from 'react'

import { halfDayIn } from '../fields/halfDayIn.ts'
import { PencilIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import type { PropertyRowProps } from './PropertyRow.tsx'
import { useClamp } from './useClamp.ts'

interface RowReadingProps {
  row: PropertyRowProps
  writable: boolean
  /** The row has just been edited and takes the focus back. */
  focused: boolean
  otherEdited: boolean
  open: () => void
}

/** A property as it is read: its words, which open the editor where there is one. */
export function RowReading({ row, writable, ...press }: RowReadingProps) {
  const { t } = useStrings()
  const { value = '', display, empty, action, mixed, aside, after } = row
  // A count of differing values goes before display, and display before value; the || lets an
  // empty string fall through to the words for empty.
  const words =
    mixed === undefined ? (display ?? (value || empty)) : t('kit.property.mixed', { count: mixed })
  const clamp = useClamp(words)

  const shown = (
    <span
      ref={clamp.box}
      className="kit-row__words"
      data-all={clamp.all || undefined}
      data-quiet={mixed !== undefined || (value === '' && display === undefined) || undefined}
    >
      {words}
    </span>
  )
  return (
    <>
      {writable && row.edit ? (
        <ValuePress row={row} words={typeof words === 'string' ? words : value} {...press}>
          {shown}
        </ValuePress>
      ) : (
        shown
      )}
      {clamp.cut && (
        <button type="button" className="kit-link kit-row__more" onClick={clamp.toggle}>
          {t(clamp.all ? 'kit.property.showLess' : 'kit.property.showAll')}
        </button>
      )}
      {writable && action && (action.always || value === '') && (
        <button type="button" className="kit-link" onClick={action.onPress}>
          {action.always ? action.label : `+ ${action.label}`}
        </button>
      )}
      {aside && <small className="kit-row__aside">{aside}</small>}
      {after && <div className="kit-row__after">{after}</div>}
    </>
  )
}

interface ValuePressProps extends Omit<RowReadingProps, 'writable'> {
  words: string
  children: ReactNode
}

/**
 * Only one row is edited at a time, so a press here may have to finish another editor first. The
 * mouse press leaves the focus in that editor, and the click then settles it.
 */
function ValuePress({ row: { label, field }, words, focused, otherEdited, open, children }: ValuePressProps) {
  const { t } = useStrings()
  return (
    <button
      type="button"
      className="kit-row__press"
      data-field={field}
      autoFocus={focused}
      aria-label={
        words ? t('kit.property.edit', { label, value: words }) : t('kit.property.editEmpty', { label })
      }
      // Another row's editor would close under the pointer and move this press away before it is let go.
      onMouseDown={(press) => otherEdited && press.preventDefault()}
      onClick={({ currentTarget }) => {
        const half = otherEdited && halfDayIn(currentTarget.closest('.kit-rows'))
        // Where halfDayIn finds a field in this list, the focus returns there and this row stays
        // closed.
        if (half) return half.focus()
        // The blur makes the other editor take its draft before this row opens; once open has run,
        // that editor may be gone with its draft.
        if (otherEdited && document.activeElement instanceof HTMLElement) document.activeElement.blur()
        open()
      }}
    >
      {children}
      <PencilIcon size={12} />
    </button>
  )
}
