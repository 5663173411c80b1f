import { useEffect, useMemo, useState } from 'react'

import { isLookingAway } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { agentRun, agentSteps, putBackRun } from '#renderer/model/history/agentRun.ts'
import { useUnreadBand } from '#renderer/records/unread/unreadRecords.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { type SaveState, useSaveState } from '#renderer/session/saving/useWorkspaceDocument.ts'
import type { AgentRun, NotWritten, WorkspaceFacts } from '#renderer/shell/frame/screenFacts.ts'
import { useFrameFacts } from '#renderer/shell/frame/useFrameFacts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import {
  ChangedElsewhereNotice,
  changedElsewhereSaid,
} from '#renderer/shell/scopeActivity/ChangedElsewhereNotice.tsx'
import { scopeActivity } from '#renderer/shell/scopeActivity/scopeActivity.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { given } from '#shared/given.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { useWorkspace, type WorkspaceParts } from '../workspaceParts.ts'
import { DeletedNotice, useDeletedSaid } from './DeletedNotice.tsx'
import { UnreadableNotice, useUnreadableSaid } from './UnreadableNotice.tsx'
import { useLookBand } from './useLookBand.tsx'
import { workTrouble } from './workTrouble.ts'

/** Tells the frame what is open and how it stands, and the person what is amiss with it. */
export function WorkspaceBar() {
  const { t } = useStrings()
  const parts = useWorkspace()
  const { session, document, viewing } = parts
  const save = useSaveState(document)
  const view = session.model.diagrams.find(({ id }) => id === session.activeDiagramId)
  const looking = isLookingAway(view, viewing.days)
  const pageUp = usePlaceHost()?.pageUp ?? false
  const boardUp = !pageUp && (view?.kind === 'layer7' || view?.kind === 'container')
  // A page over the view shows another day than the view does.
  const look = useLookBand(parts, view, looking && !pageUp)
  const unread = useUnreadBand(session.model.unread)
  const deleted = useDeletedSaid()
  const unreadable = useUnreadableSaid()
  const latest = useLatest({ document, files: parts.files })
  const changed = useMemo(
    () => ({
      status: save.status,
      onTakeTheirs: () => void latest.current.document.takeTheirs(),
      onKeepMine: () => latest.current.document.keepMine(),
      onSaveCopy: () => void latest.current.files.saveWorkingFile(),
      s: t,
    }),
    [save.status, latest, t],
  )
  const bands = useMemo(() => {
    const notices = { deleted, partlyRead: unreadable, changedElsewhere: changedElsewhereSaid(changed) }
    // A page lies over the notices of the view.
    const overPage = Object.entries(notices).flatMap(([id, said]) =>
      pageUp && said ? [{ id, tone: 'finding' as const, ...said }] : [],
    )
    return [...overPage, ...look, ...unread]
  }, [pageUp, deleted, unreadable, changed, look, unread])
  useFrameFacts({ ...useFacts(parts, save), boardUp, bands })
  const { turned } = useParts().services.toasts
  useEffect(() => session.steps.onTurned(turned), [session.steps, turned])

  return (
    <>
      <DeletedNotice said={deleted} />
      <UnreadableNotice said={unreadable} />
      <ChangedElsewhereNotice {...changed} />
    </>
  )
}

function useFacts(parts: WorkspaceParts, save: SaveState): WorkspaceFacts {
  const { project, session, document, takesSteps, alsoHere } = parts
  const { kind, publishesSteps = false, repositories, sourceStatus } = useShell()
  const { moves, services, todayDay } = useParts()
  const { s } = services
  const { canUndo, canRedo, undo, redo } = session
  const { status, savedAt, saveFailed, refusedWith } = save
  const { flush, unwritten, putBack } = document
  const { model } = session

  const steps = useMemo(
    () => ({ undo: { can: canUndo, run: undo }, redo: { can: canRedo, run: redo } }),
    [canUndo, canRedo, undo, redo],
  )
  const notWritten = useMemo<NotWritten | undefined>(
    () =>
      saveFailed
        ? {
            rows: unwritten(),
            cause: refusedWith,
            retry: () => flush().then(() => true),
            putBack: () => void putBack(),
          }
        : undefined,
    // What waits to be written grows with every change.
    // oxlint-disable-next-line react/exhaustive-deps
    [saveFailed, refusedWith, unwritten, flush, putBack, model],
  )
  const trouble = useMemo(
    () => workTrouble(parts, status, () => moves.go({ page: 'history' }), s),
    // oxlint-disable-next-line react/exhaustive-deps
    [status, project, s],
  )
  const { recentActivity } = kind
  const recent = useMemo(() => {
    const log = recentActivity && (async (scope: string) => recentActivity(scope))
    return scopeActivity(project.id, log, repositories.history)
  }, [project.id, recentActivity, repositories.history])
  const { editorHandle } = parts.renderer
  const latest = useLatest({ session, publishesSteps, s, todayDay })
  const [asked] = useState(() => ({
    activity: { steps: session.history, onChange: session.steps.onChange },
    agentRun: (since: number) => agentsRun(latest.current, since),
    showShortcuts: () => editorHandle.current?.showShortcuts(),
  }))

  return {
    kind: 'workspace',
    path: project.path,
    name: model.name,
    status,
    saveFailed,
    publishesSteps,
    sourceStatus: sourceStatus !== undefined,
    alsoHere,
    activityKept: recentActivity !== undefined,
    ...asked,
    ...(takesSteps && steps),
    ...given({ savedAt, notWritten, workTrouble: trouble, recentActivity: recent }),
  }
}

interface RunGiven {
  readonly session: ModelSession
  readonly publishesSteps: boolean
  readonly s: Translate
  readonly todayDay: string
}

/** What the agent has done, with the way to take its newest steps back that this source has. */
function agentsRun({ session, publishesSteps, s, todayDay }: RunGiven, since: number): AgentRun | undefined {
  const history = session.history()
  const steps = agentSteps(history, since).length
  if (steps === 0) return undefined
  const run = agentRun(history, { since })
  const newest = run.steps.length
  if (newest === 0) return { steps, newest }
  return publishesSteps
    ? { steps, newest, putBack: () => void session.dispatch(putBackRun(run, s('agent.someone'), todayDay)) }
    : { steps, newest, undo: () => void session.undoRun(run.steps) }
}
