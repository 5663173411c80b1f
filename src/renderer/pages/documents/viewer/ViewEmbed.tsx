import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { useViewEmbeds } from '#renderer/records/pictures/embedsContext.ts'

import type { ViewSource } from './addressFilter.ts'
import { DrawingEmbed } from './DrawingEmbed.tsx'
import { ViewWords } from './ViewWords.tsx'

/** A view of the scope within a text, as it stands now. */
export function ViewEmbed({ source, caption }: { source: ViewSource; caption: string }) {
  const embeds = useViewEmbeds()
  // A text outside of an open scope, such as on its home, knows no views.
  if (!embeds) return <ViewWords caption={caption} words="doc.viewNoPicture" />
  const view = 'id' in source ? embeds.view(source.id) : undefined
  if (!view) return <ViewWords caption={caption} words="doc.viewMissing" />
  if (view.kind === 'drawing') {
    return (
      <Framed view={view} caption={caption} onOpen={embeds.openView}>
        <DrawingEmbed view={view} caption={caption} embeds={embeds} />
      </Framed>
    )
  }

  const drawn = embeds.live?.(view)
  if (!drawn) return <ViewWords caption={caption} words="doc.viewNoPicture" />
  return (
    <Framed view={view} caption={caption} onOpen={embeds.openView}>
      {drawn}
    </Framed>
  )
}

interface FramedProps {
  view: StoredDiagram
  caption: string
  onOpen: ((id: string) => void) | undefined
  children: ReactNode
}

function Framed({ view: { id, name }, caption, onOpen, children }: FramedProps) {
  const { t } = useStrings()
  return (
    <div className="md-drawn md-view">
      <div>{children}</div>
      <p>
        <span>{caption || name}</span>
        {onOpen && <PanelLink onPress={() => onOpen(id)}>{t('doc.viewOpen', { name })}</PanelLink>}
      </p>
    </div>
  )
}
