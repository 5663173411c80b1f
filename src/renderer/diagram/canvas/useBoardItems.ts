import { useMemo, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import { useSameRecord } from '#renderer/shell/places/useSameRecord.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import type { BoardInputs } from '../items/boardItems.ts'
import { buildNodes } from '../items/buildCards.ts'
import { buildEdges } from '../items/buildLines.ts'
import { keepingLast } from '../items/keepUnchanged.ts'

/** The cards and lines of a board as its records say. Those that did not change stay the very same objects. */
export function useBoardItems(live: Pick<BoardInputs, 'draggingElementIds' | 'previewRoutes'>) {
  const { t } = useStrings()
  const { state, diagram, readOnly, view, board, props } = useEditor()
  const { selection } = state
  const { shownModel: model, overlayMarks, overlayFaded, showDeployment: deployment } = board
  const { showLifecycle } = view
  const noteFor = props.ownership?.noteFor
  const asOfDay = diagram.asOf ?? today()
  const selectedElementIds = useMemo(() => new Set(selection.elementIds), [selection.elementIds])
  const selectedConnectionIds = useMemo(() => new Set(selection.connectionIds), [selection.connectionIds])
  const [cardsOf] = useState(() => keepingLast(buildNodes))
  const [linesOf] = useState(() => keepingLast(buildEdges))

  const words = useMemo(
    (): Pick<BoardInputs, 'cardName' | 'lineName' | 'replacesLabel' | 'selectedWord'> => ({
      replacesLabel: t('edge.replaces'),
      lineName: (source, target) => t('canvas.edgeName', { source, target }),
      selectedWord: t('canvas.selected'),
      cardName: ({ name, kind }) => [name, kindLabel(kind, t)].filter(Boolean).join(', '),
    }),
    [t],
  )
  const inputs = useSameRecord<BoardInputs>({
    model,
    diagram,
    readOnly,
    selectedElementIds,
    selectedConnectionIds,
    showLifecycle,
    asOfDay,
    overlayMarks,
    overlayFaded,
    noteFor,
    deployment,
    ...words,
  })
  const { draggingElementIds, previewRoutes } = live
  return {
    selectedElementIds,
    selectedConnectionIds,
    nodes: useMemo(() => cardsOf(inputs), [cardsOf, inputs]),
    edges: useMemo(
      () => linesOf({ ...inputs, draggingElementIds, previewRoutes }),
      [linesOf, inputs, draggingElementIds, previewRoutes],
    ),
  }
}
