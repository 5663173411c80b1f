import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import type { SelectedShape } from './frame/drawingFrame.ts'
import { PointDialog } from './PointDialog.tsx'

interface ShapeStripProps {
  readonly selected: SelectedShape
  readonly onOpen: (elementId: string) => void
  /** Without an element the shape stands for none. */
  readonly onPoint: (element?: Element) => void
}

/** Says which element the selected shape stands for. */
export function ShapeStrip({ selected, onOpen, onPoint }: ShapeStripProps) {
  const { t } = useStrings()
  const { indexed } = useScopeSession()
  const [picking, pick] = useState(false)
  const { element: id } = selected
  const element = id === undefined ? undefined : indexed().elements.get(id)
  return (
    <div
      role="group"
      aria-label={t('drawing.stripLabel')}
      className="drawing__strip"
      data-guide="drawing.shapeStrip"
    >
      <span>
        {element ? (
          <>
            {t('drawing.stripPoints')} <strong>{element.name}</strong> · {kindLabel(element.kind, t)}
          </>
        ) : (
          t(id === undefined ? 'drawing.stripNothing' : 'drawing.stripGone')
        )}
      </span>
      {element && (
        <Button size="small" onClick={() => onOpen(element.id)}>
          {t('drawing.openPage')}
        </Button>
      )}
      <Button size="small" onClick={() => pick(true)}>
        {t(id === undefined ? 'drawing.pointAt' : 'drawing.pointAnother')}
      </Button>
      {id !== undefined && (
        <Button variant="quiet" size="small" onClick={() => onPoint()}>
          {t('drawing.unlink')}
        </Button>
      )}
      {element && <small>{t('drawing.stripName')}</small>}
      {picking && (
        <PointDialog
          onCancel={() => pick(false)}
          onPoint={(chosen) => {
            pick(false)
            onPoint(chosen)
          }}
        />
      )}
    </div>
  )
}
