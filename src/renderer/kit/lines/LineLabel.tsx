import './lines.css'
import type { HTMLAttributes, ReactNode } from 'react'

import { useStrings } from '../language/useStrings.ts'
import { howWords, labelWords } from './lineWords.ts'

export interface LineLabelProps extends HTMLAttributes<HTMLSpanElement> {
  readonly words: string
  /** How the line speaks, such as its protocol. */
  readonly how?: string | undefined
  readonly number?: number | undefined
  readonly picked?: boolean | undefined
  readonly dimmed?: boolean | undefined
  /** The words only say that some may be written here. */
  readonly placeholder?: boolean | undefined
  readonly children?: ReactNode
}

/** The label of a line, which interrupts it. Long words are cut, and then stand in full in the tooltip. */
export function LineLabel({
  words,
  how,
  number,
  picked,
  dimmed,
  placeholder,
  title,
  className,
  children,
  ...attributes
}: LineLabelProps) {
  const { t } = useStrings()
  const shown = labelWords(words)
  return (
    <span
      {...attributes}
      className={className ? `kit-linelabel ${className}` : 'kit-linelabel'}
      title={title ?? (shown === words ? undefined : words)}
      data-picked={picked || undefined}
      data-dimmed={dimmed || undefined}
      data-numbered={number !== undefined || undefined}
      data-placeholder={placeholder || undefined}
    >
      {number !== undefined && (
        <span className="kit-linelabel__number" role="img" aria-label={t('kit.line.number', { number })}>
          {number}
        </span>
      )}
      {(shown || how) && (
        <span className="kit-linelabel__words">
          {shown}
          {how && <span className="kit-linelabel__how">{howWords(how)}</span>}
        </span>
      )}
      {children}
    </span>
  )
}
