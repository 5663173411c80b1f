import { useEffect } from 'react'

import { isCreditedFinding } from '../paths/creditedFindings.ts'
import { everyLook } from './useLooked.ts'

const MARK = 'data-learn-earns'

/** Marks the findings that earn points, wherever they are listed, while there is a word for it. */
export function useEarnsPoints(word: string | undefined): void {
  useEffect(() => {
    if (word === undefined) return undefined
    const look = () => {
      for (const row of document.querySelectorAll<HTMLElement>('[data-finding], [data-check]')) {
        const kind = row.dataset.finding ?? row.dataset.check ?? ''
        // It stands right behind the words, and hides neither what a row counts nor what else it says.
        const words = row.querySelector('.kit-list__item, h3') ?? row
        if (isCreditedFinding(kind)) words.setAttribute(MARK, word)
        else words.removeAttribute(MARK)
      }
    }
    look()
    const stop = everyLook(look)
    return () => {
      stop()
      for (const row of document.querySelectorAll(`[${MARK}]`)) row.removeAttribute(MARK)
    }
  }, [word])
}
