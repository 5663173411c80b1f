import { type RefObject, useLayoutEffect, useRef } from 'react'

interface MatrixLineProps {
  around: RefObject<HTMLElement | null>
  /** The row under which the line stands; absent where it stands under the whole grid. */
  row: number | undefined
  text: string
  hint: string | undefined
}

/** Says in words what the pointer or the focus is on. */
export function MatrixLine({ around, row, text, hint }: MatrixLineProps) {
  const line = useRef<HTMLParagraphElement>(null)
  useLayoutEffect(() => {
    const speaksOf = around.current?.querySelector(`[data-row="${row}"]`)
    if (row === undefined || !line.current || !speaksOf || !around.current) return
    const down = speaksOf.getBoundingClientRect().bottom - around.current.getBoundingClientRect().top
    line.current.style.top = `${down}px`
  })

  const isHidden = row !== undefined && (row < 0 || text === '')
  return (
    <p
      ref={line}
      role="status"
      className="kit-matrix__line"
      data-at-row={row !== undefined || undefined}
      hidden={isHidden}
    >
      {text}
      {hint && <span> {hint}</span>}
    </p>
  )
}
