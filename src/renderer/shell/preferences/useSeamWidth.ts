import { use, useCallback, useState } from 'react'

import { SeamWidthsContext } from './useSeamWidths.ts'

type Widths<Part extends string> = Readonly<Record<Part, number>>

/** The width that a person gave to a part of the screen, kept from one visit to the next. */
export function useSeamWidth(
  seam: string,
  fallback: number,
): readonly [width: number, set: (width: number) => void] {
  const kept = use(SeamWidthsContext)
  const [width, setWidth] = useState(() => kept?.widthOf(seam) ?? fallback)
  const set = useCallback(
    (next: number) => {
      setWidth(next)
      kept?.keep(seam, next)
    },
    [kept, seam],
  )
  return [width, set]
}

/** The widths of several parts that one screen drags apart. */
export function useSeamWidthsOf<Part extends string>(
  seam: string,
  fallbacks: Widths<Part>,
): readonly [widths: Widths<Part>, set: (part: Part, width: number) => void] {
  const kept = use(SeamWidthsContext)
  const [widths, setWidths] = useState(
    () =>
      Object.fromEntries(
        Object.entries(fallbacks).map(([part, fallback]) => [
          part,
          kept?.widthOf(`${seam}.${part}`) ?? fallback,
        ]),
      ) as Widths<Part>,
  )
  const set = useCallback(
    (part: Part, width: number) => {
      setWidths((held) => ({ ...held, [part]: width }))
      kept?.keep(`${seam}.${part}`, width)
    },
    [kept, seam],
  )
  return [widths, set]
}
