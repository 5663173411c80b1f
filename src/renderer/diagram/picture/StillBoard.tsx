import { ReactFlowProvider } from '@xyflow/react'
import { useMemo } from 'react'

import { canvasRect } from '#renderer/geometry/boardLimits.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { LogoLibraryProvider } from '#renderer/kit/logos/LogoLibraryProvider.tsx'
import type { BoardViewport } from '#renderer/kit/zoom/frameInRoom.ts'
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
  const { x, y, width, height } = boardArea(view)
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
    <div inert data-still-board="" style={{ width, height }}>
      <ScopeSessionContext value={read}>
        {/* It only begins at a viewport. */}
        <ReactFlowProvider key={`${x} ${y}`}>
          <LogoLibraryProvider library={session.logoLibrary}>
            <Cards {...given} viewport={{ x: -x, y: -y, zoom: 1 }} />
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

interface CardsProps extends Omit<StillBoardProps, 'view'> {
  readonly viewport: BoardViewport
}

function Cards({ viewport, ...given }: CardsProps) {
  const editor = useEditorParts({ ...given, diagrams: {}, preferences: PLAIN })
  if (!editor) return null
  editor.viewports.keep(editor.kept.id, viewport)
  return (
    <EditorContext value={editor}>
      <PicturedBoard />
    </EditorContext>
  )
}

/** What is taken for a card that stores no size. */
const CARD = { width: 220, height: 120 }
/** What stays free before the first cards and beside the last ones. */
const BEFORE = 20
const ROOM = 80
const LEAST = { width: 480, height: 240 }

/** The part of its plane that a board takes up. Inside an application, what it works with can stand left of the start. */
export function boardArea({ geometry, kind }: Pick<StoredDiagram, 'geometry' | 'kind'>): Rect {
  if (kind === 'layer7') return canvasRect(geometry ?? {})

  const nodes = geometry?.nodes ?? []
  const x = Math.min(0, ...nodes.map((node) => node.x - BEFORE))
  const y = Math.min(0, ...nodes.map((node) => node.y - BEFORE))
  const right = Math.max(LEAST.width, ...nodes.map((node) => node.x + (node.width ?? CARD.width)))
  const bottom = Math.max(LEAST.height, ...nodes.map((node) => node.y + (node.height ?? CARD.height)))
  return { x, y, width: ROOM + right - x, height: ROOM + bottom - y }
}
