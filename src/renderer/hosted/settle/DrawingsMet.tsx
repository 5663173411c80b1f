import { useCallback } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Drawing } from '#renderer/model/kinds/diagram.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { DrawingPicture } from '#renderer/records/pictures/DrawingPicture.tsx'
import { useContentPicture } from '#renderer/records/pictures/useContentPicture.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { drawingIn } from '../conflicts/settleCommand.ts'
import type { Resolution } from '../pending/conflict.ts'

interface DrawingsMetProps {
  /** Its id. */
  scope: string
  drawings: MetDrawings
  names: { readonly theirs: string; readonly mine: string }
}

interface MetDrawings {
  readonly theirs: Drawing | undefined
  readonly mine: Drawing
}

/** The drawing as both sides have it, where a change is about one. */
export function drawingsMet({ command }: Resolution, model: Model): MetDrawings | undefined {
  const mine = drawingIn(command)
  return mine && { theirs: model.diagrams.get(String(command.id))?.drawing, mine }
}

/** Two versions of a drawing side by side, as people see them. */
export function DrawingsMet({ scope, drawings: { theirs, mine }, names }: DrawingsMetProps) {
  const { t } = useStrings()
  return (
    <div role="group" aria-label={t('drawing.linksKind')} className="kit-settle">
      <span>{t('drawing.linksKind')}</span>
      <Side scope={scope} drawing={theirs} name={names.theirs} />
      <Side scope={scope} drawing={mine} name={names.mine} />
    </div>
  )
}

function Side({ scope, drawing, name }: { scope: string; drawing: Drawing | undefined; name: string }) {
  const { t } = useStrings()
  const { images } = useShell().repositories
  const bytesAt = useCallback((address: string) => images.bytesAt(scope, address), [images, scope])
  const shown = useContentPicture(bytesAt, drawing?.picture)
  if (!drawing?.picture || shown === 'absent') return <p>{t('doc.viewNotDrawn')}</p>
  return shown ? (
    <DrawingPicture shown={shown} xml={drawing.xml} links={[]} alt={name} label={(id) => id} />
  ) : (
    <span />
  )
}
