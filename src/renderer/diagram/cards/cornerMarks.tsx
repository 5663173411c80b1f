/*
 * Collects the marks for a card's corner as a list of keyed elements, empty when nothing applies.
 * The order of the pushes is the order on the card: number, warning, documentation. Each mark is
 * an image with a label, since a bare digit or glyph would tell a screen reader too little.
 */
import type { ReactElement } from 'react'

import { DocGlyph } from '#renderer/kit/icons/RecordIcons.tsx'
import { hasDocumentation } from '#renderer/model/documents/shortDescription.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { CardData } from '../items/boardItems.ts'
import { WarningGlyph } from '../palette/glyphs.tsx'
import { shownDescription } from './shownDescription.ts'

/** What stands in the corner of a card: its number in the key, what is wrong with it, that it is documented. */
export function cornerMarks(data: CardData, t: Translate): ReactElement[] {
  const { overlay: band, note } = data
  const marks: ReactElement[] = []
  if (band) {
    marks.push(
      <span
        key="band"
        className="bk-lens-tag"
        data-testid="overlay-tag"
        role="img"
        aria-label={t('node.overlayBand', { index: band.index })}
      >
        {band.index}
      </span>,
    )
  }
  // A note may come without a warning; then it adds nothing to the corner.
  const warning = note?.warning
  if (warning) {
    marks.push(
      <span
        key="warning"
        className="bk-tile__warning"
        data-testid="stand-in-warning"
        role="img"
        aria-label={warning}
        title={warning}
      >
        <WarningGlyph size={11} />
      </span>,
    )
  }
  // Asks about the description that the card shows, so a note's own description counts before the
  // element's.
  if (hasDocumentation(shownDescription(data))) {
    const words = t('node.hasDocumentation')
    marks.push(
      <span key="documentation" data-testid="doc-glyph" role="img" aria-label={words} title={words}>
        <DocGlyph />
      </span>,
    )
  }
  return marks
}
