import './tile.css'
import type { CSSProperties } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { phaseAt } from '#renderer/model/elements/liveness.ts'
import type { PosterTile, TileBox } from '#renderer/model/sheets/poster/posterSizes.ts'
import { plural } from '#shared/words/translate.ts'

import { lookOf, tileFill, valueWord } from '../../lenses/lensLook.ts'
import { usePosterDrawing } from '../drawingContext.ts'
import { type TileFacts, tileFacts } from './tileFacts.ts'

interface TileProps extends PosterTile {
  /** Of the list in which it stands. */
  readonly room: TileBox
}

/** A capability of an area, at a size that nothing on it changes. */
export function Tile({ capability: { element }, inside, room }: TileProps) {
  const { t } = useStrings()
  const drawing = usePosterDrawing()
  const { lens, valueOf, day, cells, on } = drawing
  const value = valueOf(element)
  const look = lens && value ? lookOf(lens, value) : {}
  const word = lens && value && valueWord(lens, value.value, t)
  const parts = on.coveredParts(element.id)
  const isPartly = lens === 'coveredBy' && value?.value === 'none' && parts.covered > 0
  const partly = isPartly && t('sheet.coverageUnder', { ...parts })
  const facts = tileFacts(element, drawing, t)
  const cell = cellIn(room, cells.get(element.id))
  /** In the order in which it is seen, or somebody who speaks to the screen would not be understood. */
  const spoken = [
    element.name,
    facts.label && holders(facts.label),
    inside > 0 && `+${inside}`,
    partly || (lens !== 'who' && word),
  ]
  return (
    <button
      type="button"
      className="poster-tile"
      tabIndex={-1}
      title={element.name}
      aria-label={spoken.filter(Boolean).join(', ')}
      data-element-id={element.id}
      data-value={value?.value}
      data-stand-in={element.ref === undefined ? undefined : ''}
      data-life={phaseAt(element, day)}
      data-labelled={facts.label && ''}
      data-placed={cell && ''}
      style={{ ...tileFill(look), ...cell }}
    >
      {look.mark && (
        <span className="poster-tile__mark">
          <Mark kind={look.mark} />
        </span>
      )}
      <span className="poster-tile__name">{element.name}</span>{' '}
      {facts.apps && <span className="poster-tile__near">{facts.apps}</span>}
      <Who functionId={element.id} facts={facts} />{' '}
      {inside > 0 && (
        <small
          className="poster-tile__inside"
          title={partly || plural(t, { one: 'sheet.poster.insideOne', other: 'sheet.poster.inside' }, inside)}
        >
          {partly ? `${parts.covered}/${parts.count}` : `+${inside}`}
        </small>
      )}{' '}
      {value?.heat !== undefined && <b className="poster-tile__rating">{value.said}</b>}
    </button>
  )
}

function Who({ functionId, facts: { label, via, units } }: { functionId: string; facts: TileFacts }) {
  if (!label) return (via || units) && <span className="poster-tile__near">{via || units}</span>
  return (
    <span className="poster-tile__who" title={label.all} data-tile-label={functionId} data-kind={label.kind}>
      <i />
      <span>{label.first}</span> {label.more > 0 && <b>+{label.more}</b>}
    </span>
  )
}

const holders = ({ first, more }: NonNullable<TileFacts['label']>) => (more > 0 ? `${first} +${more}` : first)

/** The place that somebody gave a tile by hand, unless its list has become too small for that. */
function cellIn(
  { across, down }: TileBox,
  cell: { readonly col: number; readonly row: number; readonly span?: number } | undefined,
): CSSProperties | undefined {
  if (!cell) return undefined
  const { col, row, span = 1 } = cell
  const isInside = col >= 0 && row >= 0 && span >= 1 && col + span <= across && row < down
  return isInside ? { gridColumn: `${col + 1} / span ${span}`, gridRow: row + 1 } : undefined
}
