import type { ColourToken } from '#renderer/kit/theme/tokens.ts'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import type { LandscapeColour } from '#renderer/model/technology/landscapeColours.ts'

/** Each lens as the menu offers it. */
export const COLOUR_WORD: Readonly<Record<LandscapeColour, string>> = {
  technologyLifecycle: 'landscape.colourStandsOn',
  lifecycle: 'landscape.colourLifecycle',
  category: 'landscape.colourCategory',
  owner: 'landscape.colourOwner',
}

const NONE_WORD: Readonly<Record<LandscapeColour, string>> = {
  technologyLifecycle: 'landscape.noneSaid',
  lifecycle: 'landscape.noneSaid',
  category: 'landscape.noneCategory',
  owner: 'landscape.noneOwner',
}

export const PHASE_WORD: Readonly<Record<LifecyclePhase, string>> = {
  planned: 'landscape.planned',
  live: 'landscape.live',
  retiring: 'landscape.retiring',
  retired: 'landscape.retired',
}

const PHASE_SWATCH: Readonly<Record<LifecyclePhase, ColourToken>> = {
  planned: 'ink-3',
  live: 'ok',
  retiring: 'warn',
  retired: 'bad',
}

const LENSES = ['lens-1', 'lens-2', 'lens-3', 'lens-4', 'lens-5', 'lens-6'] as const

/** No real value is ever this. */
export const NO_VALUE = '\0none'

export interface LensValue {
  readonly id: string
  readonly count: number
  /** Its own words, or the key of a text. */
  readonly label: { readonly words: string } | { readonly key: string }
  /** The number in its mark. */
  readonly code?: number
  readonly swatch?: ColourToken | undefined
}

/** What the cards of a landscape are coloured by, the most frequent first, and last those without an answer. */
export function lensValues(
  lens: LandscapeColour,
  valueOf: ReadonlyMap<string, string>,
  cards: number,
): readonly LensValue[] {
  const counts = new Map<string, number>()
  for (const value of valueOf.values()) counts.set(value, (counts.get(value) ?? 0) + 1)
  const isPhase = lens === 'lifecycle' || lens === 'technologyLifecycle'
  const values = [...counts]
    .toSorted(([, one], [, other]) => other - one)
    .map(([id, count], rank): LensValue => {
      const phase = id as LifecyclePhase
      return {
        id,
        count,
        code: rank + 1,
        label: isPhase ? { key: PHASE_WORD[phase] } : { words: id },
        swatch: isPhase ? PHASE_SWATCH[phase] : LENSES[rank],
      }
    })
  const without = cards - valueOf.size
  return without > 0 ? [...values, { id: NO_VALUE, count: without, label: { key: NONE_WORD[lens] } }] : values
}
