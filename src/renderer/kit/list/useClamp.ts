import { useLayoutEffect, useState } from 'react'

import { watchSize } from '../tabs/watchSize.ts'

/** Whether a box with a limit to its lines cuts its content, and a way to show all of it. */
export function useClamp(content: unknown) {
  const [box, setBox] = useState<HTMLElement | null>(null)
  const [cut, setCut] = useState(false)
  const [all, setAll] = useState(false)

  useLayoutEffect(() => {
    // A box that shows all would not count as cut, and the press that shows less would go.
    if (!box || all) return
    const measure = () => setCut(box.scrollHeight > box.clientHeight + 1)
    measure()
    return watchSize([box], measure)
  }, [box, content, all])

  return { box: setBox, cut, all, toggle: () => setAll((shown) => !shown) }
}
