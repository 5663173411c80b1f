import { type RefObject, useLayoutEffect, useRef, useState } from 'react'

import { watchSize } from '#renderer/kit/tabs/watchSize.ts'

/** The foot folds by itself where fewer rows than these would be left to the scopes. */
const SCOPE_ROWS_KEPT = 8
const ROW_HEIGHT = 32

interface PanelParts {
  readonly panel: RefObject<HTMLElement | null>
  readonly rows: RefObject<HTMLElement | null>
  /** Only while it is unfolded. */
  readonly foot: RefObject<HTMLElement | null>
}

/** Whether the foot under the tree is folded: for want of room, until the person chooses. */
export function useFootFold({ panel, rows, foot }: PanelParts): {
  readonly folded: boolean
  readonly toggle: () => void
} {
  const [isShort, setShort] = useState(false)
  const [chosen, setChosen] = useState<boolean>()
  const footHeight = useRef(0)

  useLayoutEffect(() => {
    const watched = panel.current
    if (!watched) return undefined
    const measure = () => {
      const box = watched.getBoundingClientRect()
      if (box.height === 0) return
      footHeight.current = foot.current?.scrollHeight ?? footHeight.current
      const top = (rows.current?.getBoundingClientRect().top ?? box.top) - box.top
      const row =
        rows.current?.querySelector('[role="treeitem"]')?.getBoundingClientRect().height || ROW_HEIGHT
      setShort(box.height - top - footHeight.current < SCOPE_ROWS_KEPT * row)
    }
    measure()
    return watchSize([watched], measure)
  }, [panel, rows, foot])

  const folded = chosen ?? isShort
  return { folded, toggle: () => setChosen(!folded) }
}
