import { type RefObject, use, useLayoutEffect, useState } from 'react'

import type { ShownPicture } from './pictureCache.ts'
import { PicturesContext } from './picturesContext.ts'

export interface PicturePlace {
  readonly address?: string
  readonly failed?: true
}

/** A picture is asked for when its place is this near to what the person sees. */
const AHEAD = '200px 0px'

/** What a picture's place shows: nothing yet, its address, or that it could not be had. */
export function usePicture(
  { contentAddress, mediaType }: ShownPicture,
  place: RefObject<Element | null>,
): PicturePlace {
  const { cache } = use(PicturesContext)
  const [shown, setShown] = useState<PicturePlace>({})

  useLayoutEffect(() => {
    const picture = { contentAddress, mediaType }
    let leave: (() => void) | undefined
    function show() {
      leave ??= cache.show(picture, (address) => {
        // One that could not be had is asked for again when its place has been out of view and comes back.
        if (address === undefined) leave = undefined
        setShown(address === undefined ? { failed: true } : { address })
      })
    }
    if (cache.holds(picture)) show()
    const stopWatching = whenNear(place.current!, show)

    return () => {
      stopWatching()
      leave?.()
      setShown({})
    }
  }, [cache, contentAddress, mediaType, place])
  return shown
}

/** Told each time that the element comes near the visible part of the page, also inside something that scrolls. */
function whenNear(element: Element, near: () => void): () => void {
  const watch = new IntersectionObserver((reports) => reports.at(-1)?.isIntersecting && near(), {
    rootMargin: AHEAD,
    scrollMargin: AHEAD,
  })
  watch.observe(element)
  return () => watch.disconnect()
}
