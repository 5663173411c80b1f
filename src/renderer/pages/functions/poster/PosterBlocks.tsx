import { memo } from 'react'

import type { DiagramDefinition } from '#renderer/model/kinds/diagram.ts'
import { POSTER_COLUMN_ID } from '#renderer/model/sheets/poster/firstLayout.ts'
import type { LaidOutSheet } from '#renderer/model/sheets/readSheet.ts'

import { AreaBlock } from './blocks/AreaBlock.tsx'
import { JourneyBand } from './blocks/JourneyBand.tsx'
import { StakeholderColumn } from './blocks/StakeholderColumn.tsx'
import { PosterItem } from './items/PosterItem.tsx'
import type { PosterPage } from './posterPage.ts'

interface PosterBlocksProps {
  readonly laidOut: LaidOutSheet
  readonly page: PosterPage
  readonly spans: DiagramDefinition['areaSpans']
}

export const PosterBlocks = memo(function PosterBlocks({ laidOut, page, spans }: PosterBlocksProps) {
  const { areas, journey, actors } = laidOut
  const areaOf = new Map(areas.map((area) => [area.element.id, area]))
  return page.things.map((thing) => {
    const { id, item } = thing
    if (item) return <PosterItem key={`item:${id}`} item={item} place={thing} />
    if (id === POSTER_COLUMN_ID) return <StakeholderColumn key={id} actors={actors} block={thing} />
    if (journey && id === journey.element.id) {
      return <JourneyBand key={id} journey={journey} block={thing} rows={page.layout.bandRows} />
    }
    const area = areaOf.get(id)
    return area && <AreaBlock key={id} area={area} block={thing} spans={spans} />
  })
})
