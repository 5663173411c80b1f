import { type ComponentType, type RefObject, useLayoutEffect, useState } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import { type Box, sameBox } from './cutAtLines.ts'
import { measureCut } from './measurePicture.ts'

interface Measured {
  readonly picture: RefObject<HTMLElement | null>
  readonly column: RefObject<HTMLElement | null>
  readonly most: number | undefined
  /** Other words or another picture are measured anew. */
  readonly t: Translate
  readonly Picture: ComponentType
}

/** What to show of a picture, how high it is as a whole, and the room there is for it. */
export function usePictureMeasures({ picture, column, most, t, Picture }: Measured) {
  const [cut, setCut] = useState<Box>()
  const [height, setHeight] = useState(0)
  const [room, setRoom] = useState(0)

  useLayoutEffect(() => {
    const around = column.current
    if (!around) return undefined
    const measure = () => setRoom(around.clientWidth)
    const sizes = new ResizeObserver(measure)
    sizes.observe(around)
    measure()
    return () => sizes.disconnect()
  }, [column])

  useLayoutEffect(() => {
    const drawn = picture.current
    if (!drawn) return undefined
    let isThere = true
    const measure = () => {
      if (!isThere) return
      const next = measureCut(drawn, most)
      setCut((held) => (held && next && sameBox(held, next) ? held : next))
      setHeight(drawn.offsetHeight)
    }
    const sizes = new ResizeObserver(measure)
    sizes.observe(drawn)
    measure()
    // Words change their width when their font arrives. Where it does not, they stay as they are.
    document.fonts?.ready.then(measure, () => {})
    return () => {
      isThere = false
      sizes.disconnect()
    }
  }, [picture, most, t, Picture])

  return { cut, height, room }
}
