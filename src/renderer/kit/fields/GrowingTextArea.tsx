import './growingTextArea.css'
import type { ComponentProps, CSSProperties } from 'react'

export interface GrowingTextAreaProps extends Omit<
  ComponentProps<'textarea'>,
  'value' | 'className' | 'rows'
> {
  value: string
  /** How the text is set. */
  classes?: string | undefined
  minRows?: number | undefined
  'data-guide'?: string | undefined
}

/** A text area as high as its text. */
export function GrowingTextArea({ value, classes = '', minRows = 1, ...given }: GrowingTextAreaProps) {
  return (
    <span className={`kit-growing ${classes}`} style={{ '--min-rows': minRows } as CSSProperties}>
      <textarea {...given} value={value} rows={1} />
      {/* The copy gives the height; its last blank keeps an empty last line open. */}
      <span aria-hidden>{value} </span>
    </span>
  )
}
