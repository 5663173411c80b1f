import { useRef } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useWritingInPlace } from '../canvas/useWritingInPlace.ts'

const MOST_ROWS = 6

interface LabelFieldProps {
  readonly lineId: string
  readonly label?: string | undefined
  /** Without words nothing was written. */
  readonly onClose: (words?: string) => void
}

/** The words of a line's label, written where they stand. */
export function LabelField({ lineId, label = '', onClose }: LabelFieldProps) {
  const { t } = useStrings()
  const line = useRef<SVGElement>(null)
  const field = useWritingInPlace(label, line, onClose)
  return (
    <textarea
      className="bk-edge-field"
      aria-label={t('edge.labelPlaceholder')}
      placeholder={t('edge.labelPlaceholder')}
      rows={Math.min(label.split('\n').length + 1, MOST_ROWS)}
      onFocus={({ currentTarget }) => {
        const board = currentTarget.closest('.react-flow')
        line.current = board?.querySelector(`.react-flow__edge[data-id="${CSS.escape(lineId)}"]`) ?? null
      }}
      onDoubleClick={(event) => event.stopPropagation()}
      {...field}
    />
  )
}
