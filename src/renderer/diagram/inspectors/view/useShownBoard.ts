import { useMemo } from 'react'

import { today } from '#renderer/model/kinds/storedDays.ts'

import type { EditorParts } from '../../editorShell/editorParts.ts'

/** The board as the canvas draws it, with the day for which it does. */
export function useShownBoard({ board: { shownDiagram } }: EditorParts) {
  const day = shownDiagram?.asOf ?? today()
  return useMemo(() => shownDiagram && { diagram: shownDiagram, day }, [shownDiagram, day])
}
