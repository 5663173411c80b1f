/*
 * Turns the data of a card into the properties of `Card` and sets it in a `CardShell`. The kinds
 * of card differ only in what they pass here: the shape, the words for the kind, an extra line and
 * whether aspects show. Corner marks are drawn after the card as a sibling, and an overlay colours
 * both of them through the same custom properties.
 */
import './boardTile.css'
import type { CSSProperties, ReactNode } from 'react'

import type { NodeFigure } from '#renderer/geometry/cardFigures.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Card } from '#renderer/kit/marks/Card.tsx'
import { shortDescription } from '#renderer/model/documents/shortDescription.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { CardData, OverlayMark } from '../items/boardItems.ts'
import { BlockGlyph } from '../palette/glyphs.tsx'
import { CardShell } from './CardShell.tsx'
import { cornerMarks } from './cornerMarks.tsx'
import { resolveAccent } from './elementColour.ts'
import { iconSlotSize, NodeIcon, usesBodyIcon } from './NodeIcon.tsx'
import { shownDescription } from './shownDescription.ts'
import { tileMarks } from './tileMarks.tsx'
import { c4Attributes, PILL_RADIUS, shapeRadiusFor, tileClass } from './tileShape.ts'

interface BoardTileProps {
  readonly data: CardData
  readonly selected: boolean
  readonly shape: NodeFigure
  readonly outside?: boolean
  /** What kind of thing it is, in place of what its board says of it. */
  readonly sub?: string
  /**
   * Joined behind where the note comes from, with a dot between them; if one of the two is
   * missing, the dot goes as well.
   */
  readonly about?: string | undefined
  /** Whether it shows its aspects. */
  readonly statuses?: boolean
}

/** The body of a card: its name, what it is, how it stands. */
export function BoardTile({ data, selected, shape, outside, sub, about, statuses = false }: BoardTileProps) {
  const { t } = useStrings()
  const { element, showLifecycle, phase, note, overlay: band } = data
  // Empty when there is nothing to show, which also decides the radius below and whether there is
  // a second line.
  const description = shortDescription(shownDescription(data))
  // The card is told the number of these through `--bk-corner`, since they lie outside it.
  const corner = cornerMarks(data, t)
  // Given to the shell as well as to the card, so that both have the same outline.
  const radius = shapeRadiusFor(shape, element.shapeVariant, description !== '')
  const isRetired = showLifecycle && phase === 'retired'
  // Undefined when neither applies; the description then stands alone, without the brackets of a
  // type.
  const type = sub ?? contextWord(data, t)

  // The rail takes the ink of the overlay before the accent of the element. A retired card is
  // dimmed here, through `Card`, so the shell is not asked to fade it.
  return (
    <CardShell data={data} selected={selected} look={{ borderRadius: radius }}>
      <Card
        className={tileClass(shape, outside)}
        name={element.name}
        title={element.name}
        style={{ '--bk-corner': corner.length, borderRadius: radius, ...lensStyle(band) } as CSSProperties}
        selected={selected}
        dimmed={isRetired || data.overlayFaded}
        planned={showLifecycle && phase === 'planned'}
        rail={band?.ink ?? resolveAccent(element, undefined)}
        lead={tileLead(element)}
        sub={
          (type || description) && (
            <>
              {type && <TileType words={type} />}
              {type && description && ' '}
              {description && <span className="bk-tile__description">{description}</span>}
            </>
          )
        }
        about={[note?.from, about].filter(Boolean).join(' · ')}
        marks={tileMarks(data, statuses, t)}
        data-lens={band && true}
        data-pill={radius === PILL_RADIUS || undefined}
        {...c4Attributes(data, shape)}
      />
      {corner.length > 0 && (
        <span className="bk-tile__corner" style={lensStyle(band)}>
          {corner}
        </span>
      )}
    </CardShell>
  )
}

function tileLead(element: Element): ReactNode {
  const isBlock = element.kind === 'buildingBlock'
  // Only a building block has a glyph to fall back on; anything else without an icon gets no lead,
  // and so no empty slot.
  if (!element.iconKey && !isBlock) return null
  return (
    <span className="bk-tile__icon" data-large={usesBodyIcon(element) || undefined}>
      <NodeIcon element={element} fallback={isBlock && <BlockGlyph size={iconSlotSize(element)} />} />
    </span>
  )
}

/** On a container board, what the things around the application are. */
function contextWord({ c4Context, element }: CardData, t: Translate): string | undefined {
  // On other boards the kind is not written out, unless the caller passes `sub`.
  if (!c4Context) return undefined
  return element.kind === 'actor' ? t('c4.person') : kindLabel(element.kind, t)
}

function lensStyle(band: OverlayMark | undefined): CSSProperties | undefined {
  // Spreading undefined adds nothing, so a card without an overlay sets none of the lens
  // properties.
  if (!band) return undefined
  const { tint, ink, on } = band
  return { '--bk-lens-wash': tint, '--bk-lens-ink': ink, '--bk-lens-on': on } as CSSProperties
}

function TileType({ words }: { words: string }) {
  return (
    <span className="bk-tile__type" title={words}>
      [{words}]
    </span>
  )
}
