import './drawings.css'
import { useMemo, useState } from 'react'

import { canBeDrawnOn } from '#renderer/model/drawings/isDrawing.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { DrawingEditor } from './DrawingEditor.tsx'
import type { DrawingGiven } from './drawingGiven.ts'
import { useLentDrawing } from './files/useLentDrawing.ts'
import { DrawingReading } from './reading/DrawingReading.tsx'

/** A drawing that somebody made by hand: to read, and to draw on where its editor can be reached. */
export function DrawingView(given: DrawingGiven) {
  const { edit = false } = usePlace()
  const choose = useChoose()
  const { drawingOrigin } = useShell()
  const { readOnly } = useScopeSession()
  const origin = editorOrigin(drawingOrigin)
  useLentDrawing(given)
  const { xml = '' } = given.view.drawing ?? {}
  const isReadable = useMemo(() => canBeDrawnOn(xml), [xml])
  const canEdit = origin !== undefined && !readOnly && isReadable
  // An editor that is open stays with what is drawn in it, also when the scope can no longer be changed.
  const [opened, open] = useState<string>()
  if (edit && canEdit && opened === undefined) open(origin)
  if (!edit && opened !== undefined) open(undefined)

  return edit && opened !== undefined ? (
    <DrawingEditor given={given} origin={opened} onClose={() => choose({ edit: undefined })} />
  ) : (
    <DrawingReading
      given={given}
      isReadable={isReadable}
      noEditor={origin === undefined}
      onEdit={canEdit ? () => choose({ edit: true }) : undefined}
    />
  )
}

/** Where the editor is served. At the page's own origin it would have all the page's rights, whatever its frame says. */
function editorOrigin(ask: (() => string | undefined) | undefined): string | undefined {
  try {
    const origin = ask?.()
    return origin && new URL(origin, location.href).origin !== location.origin ? origin : undefined
  } catch {
    return undefined
  }
}
