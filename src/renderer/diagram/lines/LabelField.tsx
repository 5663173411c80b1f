import { type KeyboardEvent, useRef } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useWritingInPlace } from '../canvas/useWritingInPlace.ts'

const MOST_ROWS = 6

interface LabelFieldProps {
  readonly lineId: string
  readonly label?: string | undefined
  /** Without words nothing was written. */
  readonly onClose: (words?: string) => void
}

/** The words of a line's label, written where they stand. Enter and leaving the field keep them; Shift+Enter begins a new row. */
export function LabelField({ lineId, label = '', onClose }: LabelFieldProps) {
  const { t } = useStrings()
  const line = useRef<SVGElement>(null)
  const { field, giveUp } = useWritingInPlace(label, line, onClose)
  const onKeyDown = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    event.stopPropagation()
    const isEnd = event.key === 'Enter' && !event.shiftKey
    if (!isEnd && event.key !== 'Escape') return
    claimKey(event)
    if (!isEnd) giveUp()
    event.currentTarget.blur()
  }
  return (
    <textarea
      className="bk-edge-field"
      autoFocus
      defaultValue={label}
      aria-label={t('edge.labelPlaceholder')}
      placeholder={t('edge.labelPlaceholder')}
      rows={Math.min(label.split('\n').length + 1, MOST_ROWS)}
      onFocus={({ currentTarget }) => {
        const board = currentTarget.closest('.react-flow')
        line.current = board?.querySelector(`.react-flow__edge[data-id="${CSS.escape(lineId)}"]`) ?? null
      }}
      onKeyDown={onKeyDown}
      onPointerDown={(event) => event.stopPropagation()}
      onDoubleClick={(event) => event.stopPropagation()}
      {...field}
    />
  )
}
