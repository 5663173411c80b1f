import { ReactFlowProvider } from '@xyflow/react'
import { useMemo } from 'react'

import { canvasRect } from '#renderer/geometry/boardLimits.ts'
import type { Size } from '#renderer/geometry/rectangles.ts'
import { LogoLibraryProvider } from '#renderer/kit/logos/LogoLibraryProvider.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { ScopeSessionContext, useScopeSession } from '#renderer/session/useScopeSession.ts'

import { EditorContext } from '../editorShell/editorContext.ts'
import type { EditorProps } from '../editorShell/editorParts.ts'
import { useEditorParts } from '../editorShell/useEditorParts.ts'
import { PicturedBoard } from './PicturedBoard.tsx'

interface StillBoardProps extends Pick<EditorProps, 'ownership' | 'today'> {
  readonly view: StoredDiagram
}

/** A board of the open scope as it stands now, at its own size, for texts that show it. Nobody can change it there. */
export function StillBoard({ view, ...given }: StillBoardProps) {
  const session = useScopeSession()
  const { id } = view
  const read = useMemo(
    () => ({
      ...session,
      activeDiagramId: id,
      readOnly: true,
      mayChange: () => false,
      dispatch: () => undefined,
    }),
    [session, id],
  )
  return (
    <div inert data-still-board="" style={boardSize(view)}>
      <ScopeSessionContext value={read}>
        <ReactFlowProvider>
          <LogoLibraryProvider library={session.logoLibrary}>
            <Cards {...given} />
          </LogoLibraryProvider>
        </ReactFlowProvider>
      </ScopeSessionContext>
    </div>
  )
}

const PLAIN = {
  initial: {
    containerLabels: true,
    showEdgeLabels: true,
    showGrid: false,
    showLifecycle: false,
    showMinimap: false,
  },
}
const FULL_SIZE = { x: 0, y: 0, zoom: 1 }

function Cards(given: Omit<StillBoardProps, 'view'>) {
  const editor = useEditorParts({ ...given, diagrams: {}, preferences: PLAIN })
  if (!editor) return null
  editor.viewports.keep(editor.kept.id, FULL_SIZE)
  return (
    <EditorContext value={editor}>
      <PicturedBoard />
    </EditorContext>
  )
}

/** What is taken for a card that stores no size, and what stays free beside the last ones. */
const CARD = { width: 220, height: 120 }
const ROOM = 80
const LEAST = { width: 480, height: 240 }

export function boardSize({ geometry, kind }: Pick<StoredDiagram, 'geometry' | 'kind'>): Size {
  if (kind === 'layer7') {
    const { width, height } = canvasRect(geometry ?? {})
    return { width, height }
  }
  const nodes = geometry?.nodes ?? []
  return {
    width: ROOM + Math.max(LEAST.width, ...nodes.map(({ x, width = CARD.width }) => x + width)),
    height: ROOM + Math.max(LEAST.height, ...nodes.map(({ y, height = CARD.height }) => y + height)),
  }
}
