import { isLookingAway } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { useShownDays } from '#renderer/diagram/editorShell/shownDay/useShownDays.ts'
import { onlyComments } from '#renderer/model/comments/commentThreads.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { readersMayComment } from '#renderer/records/comments/readersMayComment.ts'
import { useModelSession } from '#renderer/session/modelSession/useModelSession.ts'
import { useWorkspaceDocument } from '#renderer/session/saving/useWorkspaceDocument.ts'
import { useScopeSessionSeam } from '#renderer/session/scopeWrites/useScopeSessionSeam.ts'
import { useScopeWriter } from '#renderer/session/scopeWrites/useScopeWriter.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useDiagramActions } from './actions/useDiagramActions.ts'
import { useLibrary } from './actions/useLibrary.ts'
import { useRendererView } from './agentView/useRendererView.ts'
import { useSessionInFrame } from './agentView/useSessionInFrame.ts'
import { useTellPlace } from './agentView/useTellPlace.ts'
import { useWorkspaceCommands } from './commands/useWorkspaceCommands.ts'
import { useWorkspaceFiles } from './files/useWorkspaceFiles.ts'
import { useWorkspaceRequests } from './openPages/useWorkspaceRequests.ts'
import { useOpenOwnership } from './ownership/useOpenOwnership.ts'
import { useTreeShape } from './treeShape.ts'
import type { WorkspaceParts } from './workspaceParts.ts'

/** Gathers what the screen of an open scope works with. */
export function useWorkspaceParts(project: ScopeSnapshot): WorkspaceParts {
  const { comments, publishesSteps = false } = useShell()
  const { provider, services, tree, writable, writes } = useParts()
  const { unreadable = [], later } = project
  const isWritable = writable(project.path)
  const readOnly = !isWritable || unreadable.length > 0
  // The index is read again under an open session.
  const index = useLatest(tree.index)

  const session = useModelSession({
    initialProject: project,
    notify: services.toasts.notify,
    s: services.s,
    problem: services.problem,
    takenInTree: () => index.current.takenIds(),
    readOnly,
    letThrough: (command) => onlyComments(command) && readersMayComment(project, comments),
    journaling: !readOnly && !publishesSteps,
  })
  const writer = useScopeWriter(project)
  const recovering = unreadable.length > 0 && !later && isWritable
  const { files, pickers } = useWorkspaceFiles(session, writer, recovering)
  const document = useWorkspaceDocument({
    session,
    writer,
    onKeptResult: services.reportKept,
    onTreeChanged: writes.treeChanged,
  })
  const { flush } = document.document
  const alsoHere = useScopeSessionSeam(project, session, provider.takeScopeSession, flush)
  useTreeShape(session)
  const diagrams = useDiagramActions(session)
  const requests = useWorkspaceRequests()
  const ownership = useOpenOwnership(project.path, session, useLibrary(session, requests))
  const renderer = useRendererView()
  const viewing = useShownDays((id) => session.indexed().diagrams.get(id)?.asOf)
  const active = session.model.diagrams.find(({ id }) => id === session.activeDiagramId)

  const parts: WorkspaceParts = {
    project,
    readOnly,
    recovering,
    session,
    writer,
    files,
    pickers,
    document,
    alsoHere,
    diagrams,
    requests,
    ownership,
    renderer,
    viewing,
    takesSteps: !readOnly && !isLookingAway(active, viewing.days),
  }
  useWorkspaceCommands(parts)
  useSessionInFrame(parts)
  useTellPlace(parts)
  return parts
}
