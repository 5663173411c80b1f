import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { PlatformTree } from '#renderer/model/elements/hosting.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { type ColourBand, type ColourReading, overlayBands } from '#renderer/model/technology/colourBands.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { given } from '#shared/given.ts'
import { byName } from '#shared/order.ts'

import { applicationOwnerWords, type OwnersKnown, ownerText } from '../inspectors/element/ownerWords.ts'
import type { OverlayMark } from '../items/boardItems.ts'
import { overlayMark } from './overlayColours.ts'

export interface Overlay {
  readonly overlay: readonly ColourBand[]
  /** By application. One that stands in two bands has the mark of the later. */
  readonly overlayMarks: ReadonlyMap<string, OverlayMark>
  readonly overlayFaded: ReadonlySet<string>
  /** The platforms and services that a board can be coloured by, one at a time. */
  readonly overlayCandidates: readonly { readonly id: string; readonly name: string }[]
}

/** What other scopes know of the elements on a board; the same functions as long as they answer the same. */
export interface KnownElsewhere {
  readonly platformTree?: PlatformTree | undefined
  /** The actors that the scopes above keep. */
  readonly parties?: OwnersKnown['parties']
  /** The element with all that is said of it there; one that this scope defines is the very same. */
  readonly asDefined?: ((element: Element) => Element) | undefined
  readonly withLinesOfCopies?: ColourReading['withLinesOfCopies'] | undefined
  readonly answeredBy?: ((element: Element) => OwnersKnown['answeredBy']) | undefined
}

/** The same at every edit, so that no card is looked at again for it. */
const NO_BANDS: readonly ColourBand[] = []

export function useOverlay(
  model: StoredModel,
  board: StoredDiagram | undefined,
  colourBy: string | undefined,
  { platformTree: tree, parties, asDefined, withLinesOfCopies, answeredBy }: KnownElsewhere,
): Overlay {
  const { t } = useStrings()
  const names = usePersonNames()
  const day = board?.asOf ?? today()
  const overlay = useMemo(() => {
    if (!board || !colourBy) return NO_BANDS
    const ownerOf = (application: Element) => {
      const answer = answeredBy?.(application)
      const known = { elements: model.elements, parties, answeredBy: answer, names }
      return applicationOwnerWords(application, known) || ownerText(application, names, t, answer)
    }
    return overlayBands(model, board, colourBy, {
      day,
      tree,
      ownerOf,
      ...given({ asDefined, withLinesOfCopies }),
    })
  }, [model, board, colourBy, day, tree, parties, asDefined, withLinesOfCopies, answeredBy, names, t])
  const overlayMarks = useMemo(
    () =>
      new Map(
        overlay
          .filter(({ faded }) => !faded)
          .flatMap((band) => {
            const mark = overlayMark(band)
            return band.memberIds.map((id) => [id, mark] as const)
          }),
      ),
    [overlay],
  )
  const overlayFaded = useMemo(
    () => new Set(overlay.flatMap(({ faded, memberIds }) => (faded ? memberIds : []))),
    [overlay],
  )
  const overlayCandidates = useMemo(
    () =>
      model.elements
        .filter(({ kind }) => kind === 'platform' || kind === 'platformService')
        .map(({ id, name }) => ({ id, name }))
        .toSorted((one, other) => byName(one.name, other.name)),
    [model.elements],
  )
  return { overlay, overlayMarks, overlayFaded, overlayCandidates }
}
