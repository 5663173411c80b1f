import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { DrawingPicture } from '#renderer/records/pictures/DrawingPicture.tsx'
import type { ViewEmbeds } from '#renderer/records/pictures/embedsContext.ts'
import { useContentPicture } from '#renderer/records/pictures/useContentPicture.ts'

import { ViewWords } from './ViewWords.tsx'

interface DrawingEmbedProps {
  view: StoredDiagram
  caption: string
  embeds: ViewEmbeds
}

/** A drawing as its last save left it, with a press over each shape that stands for an element. */
export function DrawingEmbed({ view: { name, drawing }, caption, embeds }: DrawingEmbedProps) {
  const { t } = useStrings()
  const shown = useContentPicture(embeds.bytesAt, drawing?.picture)
  const alt = caption || name
  // The caption stands below.
  if (!drawing?.picture || shown === 'absent') return <ViewWords caption="" words="doc.viewNotDrawn" />
  if (!shown) return null
  return (
    <DrawingPicture
      shown={shown}
      xml={drawing.xml}
      links={drawing.links}
      alt={alt}
      label={(elementId) => t('doc.openShape', { name: embeds.nameOf(elementId) })}
      onOpen={embeds.openElement}
    />
  )
}
