/*
 * Puts together the line under a card's text from up to three parts: aspect badges, the word for
 * the phase, and the count of containers. A part that does not apply is false or null, which React
 * leaves out.
 */
import type { ReactNode } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'

import type { CardData } from '../items/boardItems.ts'
import { AspectBadgeRow } from './AspectBadgeRow.tsx'
import { lifecycleWord } from './lifecycleWord.tsx'

/** The bottom line of a card; nothing when there is nothing to say. */
export function tileMarks(data: CardData, statuses: boolean, t: Translate): ReactNode {
  const { element, aspectConfig, showLifecycle, phase, hasContainerDiagram, containerCount = 0 } = data
  const badges = statuses && aspectConfig.length > 0 && (
    <AspectBadgeRow aspects={element.aspects} columns={aspectConfig} />
  )
  // Null for a live card even while phases are shown.
  const word = showLifecycle && lifecycleWord(phase, t)
  const containers = hasContainerDiagram && (
    <span className="bk-tile__under">{containersWord(containerCount, t)}</span>
  )
  // Returns null and not an empty fragment, so that a caller can tell that there is no line to
  // draw.
  if (!badges && !word && !containers) return null
  return (
    <>
      {badges}
      {word}
      {containers}
    </>
  )
}

/**
 * A board that exists but holds nothing has its own phrase for 0.
 */
export function containersWord(count: number, t: Translate): string {
  if (count === 0) return t('node.containersNone')
  return count === 1 ? t('node.containersOne') : t('node.containersMany', { count })
}
