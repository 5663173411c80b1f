import { type ReactNode, useMemo, useState } from 'react'

import type { KeyStripValue } from '#renderer/kit/keyStrip/keyValues.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { refText } from '#renderer/model/kinds/personReference.ts'
import type { TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import { type LandscapeColour, landscapeColours } from '#renderer/model/technology/landscapeColours.ts'
import { applicationList, platformList, serviceList } from '#renderer/model/technology/landscapeLists.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { LensMark } from './LensMark.tsx'
import { lensValues, NO_VALUE } from './lensValues.ts'

export interface Colouring {
  readonly values: readonly KeyStripValue[]
  /** The value that is brought forward. */
  readonly pressed: string | undefined
  press(value?: string): void
  /** Nothing where no lens is on. */
  markOf(card: string): ReactNode
  /** The card steps back behind those with the pressed value. */
  quiets(card: string): boolean
}

/** The cards of a landscape as a lens colours them. */
export function useColouring(landscape: TechnologyLandscape, lens: LandscapeColour | undefined): Colouring {
  const { t } = useStrings()
  const { text } = usePersonNames()
  const [held, setHeld] = useState<{ readonly lens?: LandscapeColour | undefined; readonly value?: string }>(
    {},
  )
  if (held.lens !== lens) setHeld({ lens })
  const pressed = held.value

  const { valueOf, values, marks } = useMemo(() => {
    const answers = lens
      ? landscapeColours(landscape, lens, (owner) => text(owner) || refText(owner))
      : new Map<string, string>()
    const all = lens ? lensValues(lens, answers, cardsIn(landscape)) : []
    return {
      valueOf: answers,
      marks: new Map(
        all.map(({ id, code, swatch }) => [id, <LensMark key={id} code={code} swatch={swatch} />]),
      ),
      values: all.map(({ id, count, label, code, swatch }) => ({
        id,
        count,
        label: 'key' in label ? t(label.key) : label.words,
        shown: <LensMark code={code} swatch={swatch} />,
      })),
    }
  }, [landscape, lens, text, t])

  const valueAt = (card: string) => valueOf.get(card) ?? NO_VALUE
  return {
    values,
    pressed,
    press(value) {
      // All that the key has no room for is no one value.
      if (value === undefined) setHeld({ lens })
      else if (marks.has(value)) setHeld({ lens, value })
    },
    markOf: (card) => lens && marks.get(valueAt(card)),
    quiets: (card) => pressed !== undefined && valueAt(card) !== pressed,
  }
}

function cardsIn(landscape: TechnologyLandscape): number {
  return applicationList(landscape).length + serviceList(landscape).length + platformList(landscape).length
}
