import './blocks.css'
import { type CSSProperties, memo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'
import type { DiagramDefinition } from '#renderer/model/kinds/diagram.ts'
import type { PosterBlock } from '#renderer/model/sheets/poster/firstLayout.ts'
import {
  boxWidth,
  posterTiles,
  sizeOf,
  type TileBox,
  tileBoxes,
} from '#renderer/model/sheets/poster/posterSizes.ts'
import type { CapabilityRow, SheetArea, SheetGrouping } from '#renderer/model/sheets/readSheet.ts'

import { UnitLabel } from '../../answers/UnitLabel.tsx'
import { LensMeter } from '../../lenses/CoverageMeter.tsx'
import { AddHere } from '../AddHere.tsx'
import { usePosterDrawing } from '../drawingContext.ts'
import { blockPlace, ResizeCorner } from './blockFrame.tsx'
import { Tile } from './Tile.tsx'
import { tileFacts } from './tileFacts.ts'

interface AreaBlockProps {
  readonly area: SheetArea
  readonly block: PosterBlock
  readonly spans: DiagramDefinition['areaSpans']
}

/** An area of the map with its groupings and their capabilities. */
export const AreaBlock = memo(function AreaBlock({ area, block, spans }: AreaBlockProps) {
  const { t } = useStrings()
  const { tile } = usePosterDrawing()
  const { element, groupings, capabilities } = area
  const all = [...groupings.flatMap((grouping) => grouping.capabilities), ...capabilities]
  const boxes = tileBoxes(sizeOf(area, spans), block, tile)
  const loose = boxes[groupings.length]
  return (
    <div
      role="group"
      className="poster-block"
      data-block={element.id}
      data-drop={element.id}
      data-stand-in={element.ref === undefined ? undefined : ''}
      aria-label={element.name}
      aria-description={
        all.length === 1
          ? t('sheet.poster.areaSaysOne')
          : t('sheet.poster.areaSaysOther', { count: all.length })
      }
      style={blockPlace(block)}
    >
      {isHexColour(element.accentColor) && (
        <i className="poster-block__rail" style={{ background: element.accentColor }} />
      )}
      <AreaTitle area={area} />
      <AreaLine area={area} />
      <AreaMeter capabilities={all} />
      <div className="poster-block__body">
        {groupings.map((grouping, at) => (
          <Grouping key={grouping.element.id} grouping={grouping} box={boxes[at]!} />
        ))}
        {capabilities.length > 0 && loose && (
          <div style={groupings.length > 0 ? boxStyle(loose, tile) : { flex: 1 }}>
            <Tiles capabilities={capabilities} box={loose} />
          </div>
        )}
      </div>
      <ResizeCorner />
    </div>
  )
})

function AreaTitle({ area: { element } }: Pick<AreaBlockProps, 'area'>) {
  const { t } = useStrings()
  const drawing = usePosterDrawing()
  const { who, design } = drawing
  const { id, name } = element
  const hasUnits = who !== undefined && who.units(id).length > 0
  return (
    <h2 className="poster-block__title">
      <button type="button" data-element-id={id} title={name}>
        {name}
      </button>
      <span className="poster-block__units">
        {hasUnits ? <UnitLabel who={who} functionId={id} /> : tileFacts(element, drawing, t).units}
      </span>
      {design && (
        <span className="poster-adds">
          <AddHere
            label={t('sheet.poster.addInto', { name })}
            word={`+ ${t('sheet.addCapability')}`}
            onAdd={() => design.addUnder(id, 'capability')}
          />
          <AddHere
            label={t('sheet.poster.addGroupingInto', { name })}
            word={`+ ${t('sheet.addGrouping')}`}
            onAdd={() => design.addUnder(id, 'grouping')}
          />
        </span>
      )}
    </h2>
  )
}

/** Where the area is defined, or who has it now. */
function AreaLine({ area: { element, domain } }: Pick<AreaBlockProps, 'area'>) {
  const { t } = useStrings()
  const { ownerLabel, domains, design } = usePosterDrawing()
  const owner = ownerLabel(element.id)
  if (owner !== undefined) {
    return <p className="poster-block__line">{t('sheet.poster.keptIn', { scope: owner })}</p>
  }
  if (domain === undefined) return null

  const name = domains?.name(domain) ?? domain
  if (domains && !domains.known(domain)) {
    return (
      design && (
        <p className="poster-block__line" data-warns>
          {t('sheet.domainGone', { name })}
        </p>
      )
    )
  }
  const others = (element.scopes?.length ?? 1) - 1
  return (
    <p className="poster-block__line" title={name}>
      {name}
      {others > 0 && ` +${others}`}
    </p>
  )
}

function AreaMeter({ capabilities }: { capabilities: readonly CapabilityRow[] }) {
  const { lens, valueOf } = usePosterDrawing()
  const parts = new Map<string, { value: string; heat?: number; count: number }>()
  for (const { element } of lens ? capabilities : []) {
    const value = valueOf(element)
    if (value) parts.set(value.value, { ...value, count: 1 + (parts.get(value.value)?.count ?? 0) })
  }
  return <LensMeter lens={lens ?? 'coveredBy'} parts={[...parts.values()]} />
}

function Grouping({ grouping, box }: { grouping: SheetGrouping; box: TileBox }) {
  const { t } = useStrings()
  const drawing = usePosterDrawing()
  const { design, labels, tile } = drawing
  const { element, capabilities } = grouping
  const { id, name } = element
  const label = labels.has(id) ? tileFacts(element, drawing, t).label : undefined
  return (
    <section className="poster-group" data-drop={id} style={boxStyle(box, tile)}>
      <h3>
        <button type="button" tabIndex={-1} data-element-id={id} title={name}>
          {name}
        </button>
        {label && (
          <small title={label.all}>{label.more > 0 ? `${label.first} +${label.more}` : label.first}</small>
        )}
        {design && (
          <AddHere
            label={t('sheet.poster.addInto', { name })}
            onAdd={() => design.addUnder(id, 'capability')}
          />
        )}
      </h3>
      <Tiles capabilities={capabilities} box={box} />
    </section>
  )
}

function Tiles({ capabilities, box }: { capabilities: readonly CapabilityRow[]; box: TileBox }) {
  return (
    <div className="poster-tiles">
      {posterTiles(capabilities).map((tile) => (
        <Tile key={tile.capability.element.id} {...tile} room={box} />
      ))}
    </div>
  )
}

/** A box takes its share of a row by its columns, as the layout has reckoned. */
function boxStyle({ columns }: TileBox, tile: Parameters<typeof boxWidth>[1]): CSSProperties {
  return { flex: `${columns} 1 ${boxWidth(columns, tile)}px` }
}
