import './liveView.css'
import { type CSSProperties, type ReactNode, useLayoutEffect, useMemo, useRef, useState } from 'react'

import type { LaidOutView } from '#renderer/diagram/editorShell/editorParts.ts'
import { boardArea, StillBoard } from '#renderer/diagram/picture/StillBoard.tsx'
import { PlaceHostContext } from '#renderer/kit/pages/placeHostContext.ts'
import { watchSize } from '#renderer/kit/tabs/watchSize.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { ScopeSessionContext } from '#renderer/session/useScopeSession.ts'
import { frameStore } from '#renderer/shell/frame/frameStore.ts'
import { FrameStoreContext } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { placeOfView } from '#renderer/shell/places/arriveAt.ts'

import { useWorkspace, WorkspaceContext } from '../workspaceParts.ts'
import { isDrawn, laidOutViews } from './laidOutViews.tsx'

/** A view within a text, drawn as it stands now; nothing where nobody draws its kind. */
export function liveView(view: StoredDiagram): ReactNode {
  const isBoard = isBoardKind(view.kind)
  if (!isBoard && !isDrawn(view.kind)) return undefined
  const width = isBoard && ({ '--live-width': `${boardArea(view).width}px` } as CSSProperties)
  return (
    <div className="ws-live" style={width || undefined}>
      {isBoard ? <LiveBoard view={view} /> : <LivePage view={view} />}
    </div>
  )
}

interface LiveViewProps {
  readonly view: StoredDiagram
}

function LiveBoard({ view }: LiveViewProps) {
  const { ownership } = useWorkspace()
  const { todayDay } = useParts()
  return <StillBoard view={view} ownership={ownership} today={todayDay} />
}

const READING: LaidOutView = {
  readOnly: true,
  pageBar: null,
  more: [],
  outline: { width: 0, onWidth() {} },
  day: { looking: false, onChange() {} },
  onSelect() {},
  onAdd() {},
}

/** The page of a view with a place of its own, so that it moves nothing on the screen behind the text. */
function LivePage({ view }: LiveViewProps) {
  const parts = useWorkspace()
  const { project, renderer, requests, session } = parts
  const [frame] = useState(() => frameStore({ place: placeOfView(project.path, view) }))
  const read = useMemo(
    () => ({ ...session, readOnly: true, mayChange: () => false, dispatch: () => undefined }),
    [session],
  )
  const page = useRef<HTMLDivElement>(null)
  // Paper shows it whole, and has to know how wide that is.
  useLayoutEffect(() => {
    const drawn = page.current!
    return watchSize([drawn], () => drawn.style.setProperty('--drawn-width', `${drawn.offsetWidth}px`))
  }, [])
  return (
    <div ref={page} inert className="ws-live__page">
      <FrameStoreContext value={frame}>
        <PlaceHostContext value={undefined}>
          <ScopeSessionContext value={read}>
            <WorkspaceContext
              value={{
                ...parts,
                readOnly: true,
                session: read,
                renderer: { ...renderer, onPageHandle() {} },
                requests: { ...requests, focus: undefined },
              }}
            >
              {laidOutViews.render(view, READING)}
            </WorkspaceContext>
          </ScopeSessionContext>
        </PlaceHostContext>
      </FrameStoreContext>
    </div>
  )
}
