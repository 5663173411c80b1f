import { useEffect, useMemo } from 'react'

import { isLookingAway } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { useShownDays } from '#renderer/diagram/editorShell/shownDay/useShownDays.ts'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { onlyComments } from '#renderer/model/comments/commentThreads.ts'
import { onlyPeopleIn } from '#renderer/model/people/managedReach.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { readersMayComment } from '#renderer/records/comments/readersMayComment.ts'
import { useOpenWrites } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useModelSession } from '#renderer/session/modelSession/useModelSession.ts'
import { useWorkspaceDocument } from '#renderer/session/saving/useWorkspaceDocument.ts'
import { useScopeSessionSeam } from '#renderer/session/scopeWrites/useScopeSessionSeam.ts'
import { useScopeWriter } from '#renderer/session/scopeWrites/useScopeWriter.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useChartChoice } from './actions/useChartChoice.ts'
import { useDiagramActions } from './actions/useDiagramActions.ts'
import { useDrawing } from './actions/useDrawing.ts'
import { useGestures } from './actions/useGestures.ts'
import { useLibrary } from './actions/useLibrary.ts'
import { usePlans } from './actions/usePlans.ts'
import { useRendererView } from './agentView/useRendererView.ts'
import { useSessionInFrame } from './agentView/useSessionInFrame.ts'
import { useTellPlace } from './agentView/useTellPlace.ts'
import { useWorkspaceCommands } from './commands/useWorkspaceCommands.ts'
import { useWorkspaceFiles } from './files/useWorkspaceFiles.ts'
import { usePageOpeners } from './openPages/usePageOpeners.ts'
import { useWorkspaceRequests } from './openPages/useWorkspaceRequests.ts'
import { useOpenOwnership } from './ownership/useOpenOwnership.tsx'
import { useShowElement } from './readings/useShowElement.ts'
import { useShowOnTechnology } from './readings/useShowOnTechnology.ts'
import { useTreeShape } from './treeShape.ts'
import { useViewNames } from './useViewNames.ts'
import type { WorkspaceParts } from './workspaceParts.ts'

/** Gathers what the screen of an open scope works with. */
export function useWorkspaceParts(project: ScopeSnapshot): WorkspaceParts {
  const { comments, publishesSteps = false } = useShell()
  const { ancestry, moves, people, provider, refusals, services, tree, writable, writes } = useParts()
  const { unreadable = [], later } = project
  const isWritable = writable(project.path)
  const readOnly = !isWritable || unreadable.length > 0
  // The index is read again under an open session.
  const index = useLatest(tree.index)

  const session = useModelSession({
    initialProject: project,
    path: project.path,
    notify: services.toasts.notify,
    s: services.s,
    problem: services.problem,
    takenInTree: () => index.current.takenIds(),
    nameInTree: (id) => index.current.lookup(id)?.name,
    readOnly,
    letThrough(command, model) {
      if (onlyComments(command)) return readersMayComment(project, comments)
      const { manages } = people
      return unreadable.length === 0 && manages !== undefined && onlyPeopleIn(model, [command], manages)
    },
    journaling: !readOnly && !publishesSteps,
  })
  const { onAdopted, snapshot } = session
  const isWhole = unreadable.length === 0
  const { readAgain } = useLatest(moves).current
  // What may be changed is decided by an opening, and the stored scope may read in part now, or whole again.
  useEffect(
    () =>
      onAdopted(() => {
        if (isWhole !== (snapshot().unreadable === undefined)) readAgain()
      }),
    [onAdopted, snapshot, isWhole, readAgain],
  )
  const writer = useScopeWriter(project)
  const recovering = unreadable.length > 0 && !later && isWritable
  const document = useWorkspaceDocument({
    session,
    writer,
    onKeptResult(landed, cause) {
      // While other writes are kept for another try, not everything is saved again.
      if (!landed || refusals.list().length === 0) services.reportKept(landed, cause)
    },
    onTreeChanged: writes.treeChanged,
  })
  const { flush } = document
  const { files, pickers } = useWorkspaceFiles(session, writer, recovering, document)
  const alsoHere = useScopeSessionSeam(project, session, provider.takeScopeSession, flush)
  useTreeShape(session)
  useViewNames(project.path, session)
  const pages = usePageOpeners(session)
  const diagrams = useDiagramActions(session, pages)
  const drawings = useDrawing(session, diagrams)
  const chartChoice = useChartChoice()
  const requests = useWorkspaceRequests()
  const showElement = useShowElement(project.path, session, pages, requests)
  const showOnTechnology = useShowOnTechnology(project.path, session, requests)
  const library = useLibrary(project.path, session, requests)
  const writing = useOpenWrites(project.path, session, flush)
  const { landInScopes } = writing
  const gestures = useGestures(project.path, session, writing)
  const given = { gestures, library, landInScopes, showOnTechnology }
  const ownership = useOpenOwnership(project.path, session, given)
  const renderer = useRendererView({ session, focusElement: requests.focusElement })
  const { ancestorDecisions } = ancestry
  const ancestorRecords = useMemo(
    () => ancestorDecisions.flatMap(({ decisions }) => decisions),
    [ancestorDecisions],
  )
  const viewing = useShownDays((id) => session.indexed().diagrams.get(id)?.asOf)
  const planAlong = usePlans(session, viewing, pages)
  const active = session.model.diagrams.find(({ id }) => id === session.activeDiagramId)

  const pageUp = usePlaceHost()?.pageUp ?? false

  const parts: WorkspaceParts = {
    project,
    readOnly,
    recovering,
    session,
    writer,
    files,
    gestures,
    pickers,
    document,
    alsoHere,
    chartChoice,
    diagrams,
    drawings,
    library,
    pages,
    planAlong,
    requests,
    ownership,
    renderer,
    showElement,
    viewing,
    ...writing,
    ancestorRecords,
    // A page over the view changes things of its own, and nobody sees there that the view is looked at.
    takesSteps: !readOnly && (pageUp || !isLookingAway(active, viewing.days)),
  }
  useWorkspaceCommands(parts)
  useSessionInFrame(parts)
  useTellPlace(parts)
  return parts
}
