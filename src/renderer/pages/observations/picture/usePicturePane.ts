import { useEffect, useState } from 'react'

import type { Size } from '#renderer/geometry/rectangles.ts'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'

/** The element in which a picture scrolls, and how much of the picture it can show. */
export interface PicturePane {
  readonly element: HTMLElement | null
  readonly attach: (element: HTMLElement | null) => void
  readonly room: Size
}

const NO_ROOM: Size = { width: 0, height: 0 }

export function usePicturePane(): PicturePane {
  const [element, attach] = useState<HTMLElement | null>(null)
  const [room, setRoom] = useState(NO_ROOM)
  useEffect(() => {
    if (!element) return undefined
    const measure = () => {
      // With its scroll bars: a fitted picture would else come and go with them.
      const { offsetWidth: width, offsetHeight: height } = element
      setRoom((held) => (held.width === width && held.height === height ? held : { width, height }))
    }
    measure()
    return watchSize([element], measure)
  }, [element])
  return { element, attach, room }
}
