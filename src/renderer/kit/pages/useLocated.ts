import { useEffect, useRef, useState } from 'react'

/** How long a located record stays ringed, and how long the page looks for one that is not drawn yet. */
const LOCATED_FOR_MS = 3000
export const LOCATED_ATTRIBUTE = 'data-element-id'

/** The element that carries this id. Ids come from files and colleagues: look for them in no other way. */
export function locatedSelector(id: string, attribute = LOCATED_ATTRIBUTE): string {
  return `[${attribute}="${CSS.escape(id)}"]`
}

/** Brings a record of a drawn page into view, and says for a while which one it was. */
export function useLocated(
  page: Element | null,
  select: (id: string) => void,
  attribute = LOCATED_ATTRIBUTE,
): { locatedId: string | undefined; locate: (id: string) => void } {
  const [locatedId, setLocatedId] = useState<string>()
  const drawn = useRef(page)
  const stop = useRef(() => {})
  useEffect(() => {
    drawn.current = page
  }, [page])
  useEffect(() => () => stop.current(), [])

  const locate = (id: string) => {
    stop.current()
    select(id)
    setLocatedId(id)

    const selector = locatedSelector(id, attribute)
    const look = () => {
      const found = drawn.current?.querySelector(selector)
      if (found) found.scrollIntoView({ behavior: travel(), block: 'center', inline: 'nearest' })
      else frame = requestAnimationFrame(look)
    }
    let frame = requestAnimationFrame(look)
    const timer = setTimeout(() => {
      stop.current()
      setLocatedId(undefined)
    }, LOCATED_FOR_MS)
    stop.current = () => {
      cancelAnimationFrame(frame)
      clearTimeout(timer)
    }
  }
  return { locatedId, locate }
}

function travel(): ScrollBehavior {
  return matchMedia('(prefers-reduced-motion: reduce)').matches ? 'auto' : 'smooth'
}
