import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'

export interface RowFold {
  readonly folded: number
  /** For each fold, how wide the row was when it was made. */
  readonly widths: readonly number[]
}

interface Row {
  readonly most: number
  readonly width: number
  readonly overflows: boolean
}

const NONE_FOLDED: RowFold = { folded: 0, widths: [] }

/** One fold more or less, or the same record when the row fits as it is. */
export function nextFold(fold: RowFold, { most, width, overflows }: Row): RowFold {
  const { folded, widths } = fold
  if (overflows && folded < most) return { folded: folded + 1, widths: [...widths, width] }
  const madeAt = widths.at(-1)
  if (overflows || madeAt === undefined || width <= madeAt) return fold
  return { folded: folded - 1, widths: widths.slice(0, -1) }
}

/** How many controls of a row must fold for it to fit. The anchor lies in the row, and hides itself. */
export function useRowFold(
  most: number,
  /** The row starts again from nothing folded whenever this changes. */
  afresh: string,
): { readonly folded: number; readonly anchor: RefObject<HTMLSpanElement | null> } {
  const anchor = useRef<HTMLSpanElement>(null)
  const [fold, setFold] = useState(NONE_FOLDED)
  /** What was asked for last; until it is drawn the row says nothing of it. */
  const asked = useRef(fold)

  const ask = (next: RowFold) => {
    asked.current = next
    setFold(next)
  }
  const check = useEffectEvent(() => {
    const row = anchor.current?.parentElement
    if (!row || asked.current !== fold) return
    const next = nextFold(fold, { most, width: row.clientWidth, overflows: overflows(row) })
    if (next !== fold) ask(next)
  })

  const of = useRef(afresh)
  useLayoutEffect(() => {
    if (of.current !== afresh) {
      of.current = afresh
      ask(NONE_FOLDED)
    }
    check()
  }, [afresh, fold, most])
  useEffect(() => {
    const row = anchor.current?.parentElement
    // At once, so that nobody sees a row that does not fit.
    return row ? watchRow(row, () => flushSync(check)) : undefined
  }, [])

  return { folded: Math.min(fold.folded, most), anchor }
}

function overflows(row: HTMLElement): boolean {
  if (row.scrollWidth > row.clientWidth) return true
  const end = row.getBoundingClientRect().right - Number.parseFloat(getComputedStyle(row).paddingRight || '0')
  return [...row.children].some((child) => child.getBoundingClientRect().right > end + 1)
}

/** Tells when the row or a part of it has another size. To measure it at each drawing would have the page laid out twice. */
function watchRow(row: HTMLElement, changed: () => void): () => void {
  const sizes = new ResizeObserver(changed)
  const observeAll = () => [row, ...row.children].forEach((element) => sizes.observe(element))
  observeAll()
  const parts = new MutationObserver(observeAll)
  parts.observe(row, { childList: true })
  return () => {
    sizes.disconnect()
    parts.disconnect()
  }
}
