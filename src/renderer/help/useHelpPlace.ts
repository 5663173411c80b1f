import { useCallback, useEffect, useState } from 'react'

import { readHelpAddress } from '#shared/places/helpAddress.ts'

import type { HelpText } from './text/helpText.ts'

const HEADINGS = 'h2, h3, h4'

/** Where the reader is, as the address says, and the way to another place. */
export function useHelpPlace(text: HelpText | undefined, onMove: () => void) {
  // An object for each move, so that going where one already is leads there again.
  const [at, setAt] = useState(placeInAddress)
  const arrive = useCallback(() => {
    onMove()
    setAt(placeInAddress())
  }, [onMove])
  const go = useCallback(
    (id: string) => {
      if (location.hash === `#${id}`) arrive()
      else location.hash = id
    },
    [arrive],
  )

  useEffect(() => {
    const press = (click: MouseEvent) => {
      const link = click.target instanceof Element ? click.target.closest('a[href^="#"]') : null
      if (link && link.getAttribute('href') === location.hash) arrive()
    }
    window.addEventListener('hashchange', arrive)
    document.addEventListener('click', press)
    return () => {
      window.removeEventListener('hashchange', arrive)
      document.removeEventListener('click', press)
    }
  }, [arrive])

  useEffect(() => {
    const { section } = at
    if (!text || section === undefined) return undefined
    const place = document.getElementById(section)
    if (!place) return undefined
    showPlace(place)
    // Figures above it take their final size only now, and would push it out of sight.
    const again = requestAnimationFrame(() => place.scrollIntoView())
    return () => cancelAnimationFrame(again)
  }, [text, at])

  return { place: at.section, go }
}

const placeInAddress = () => {
  const { section } = readHelpAddress('', location.hash)
  return { section }
}

function showPlace(element: HTMLElement): void {
  for (let fold = element.closest('details'); fold; fold = fold.parentElement?.closest('details') ?? null) {
    fold.open = true
  }
  element.scrollIntoView()
  const heading = element.matches(HEADINGS) ? element : element.querySelector(HEADINGS)
  if (heading instanceof HTMLElement) heading.focus({ preventScroll: true })
  showInContents()
}

/** Scrolls the contents alone: in a narrow window the page would leave the place for them. */
function showInContents(): void {
  const contents = document.querySelector('.help-contents')
  // A chapter's first topic is marked after its chapter, which leads there too.
  const entry = [...(contents?.querySelectorAll('[aria-current]') ?? [])].at(-1)
  if (!contents || !entry) return
  const room = contents.getBoundingClientRect()
  const { top, bottom } = entry.getBoundingClientRect()
  contents.scrollTop += Math.min(0, top - room.top) + Math.max(0, bottom - room.bottom)
}
