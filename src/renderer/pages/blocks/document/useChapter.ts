import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'

const LIT_MS = 1400

/** Brings a chapter of the text into view and lights its heading for a moment, as soon as the text is drawn. */
export function useChapter(
  name: string | undefined,
  /** The written text; absent while it is being read. */
  written: string | undefined,
  onShown: () => void,
): RefObject<HTMLDivElement | null> {
  const text = useRef<HTMLDivElement>(null)
  const shown = useEffectEvent(onShown)
  const isEmpty = written === undefined ? undefined : written.trim() === ''
  useEffect(() => {
    const around = text.current
    if (name === undefined || isEmpty === undefined || !around) return
    if (isEmpty) return shown()
    const isDone = () => {
      if (!around.querySelector('.md-text')) return false
      const heading = [...around.querySelectorAll<HTMLElement>('h1, h2, h3')].find(
        ({ textContent }) => textContent.trim() === name,
      )
      if (heading) light(heading)
      shown()
      return true
    }
    if (isDone()) return
    const drawn = new MutationObserver(() => isDone() && drawn.disconnect())
    drawn.observe(around, { childList: true, subtree: true })
    return () => drawn.disconnect()
  }, [name, isEmpty])
  return text
}

function light(heading: HTMLElement) {
  const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches
  heading.scrollIntoView({ behavior: isStill ? 'auto' : 'smooth', block: 'start' })
  heading.dataset['lit'] = ''
  setTimeout(() => delete heading.dataset['lit'], LIT_MS)
}
