import { isLookingAway } from '#renderer/diagram/editorShell/shownDay/dayShown.ts'
import { useShownDays } from '#renderer/diagram/editorShell/shownDay/useShownDays.ts'
import { onlyComments } from '#renderer/model/comments/commentThreads.ts'
import { isScopeBelow } from '#renderer/model/kinds/scopePaths.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { readersMayComment } from '#renderer/records/comments/commentRights.ts'
import { useModelSession } from '#renderer/session/modelSession/useModelSession.ts'
import { useWorkspaceDocument } from '#renderer/session/saving/useWorkspaceDocument.ts'
import { useScopeSessionSeam } from '#renderer/session/scopeWrites/useScopeSessionSeam.ts'
import { useScopeWriter } from '#renderer/session/scopeWrites/useScopeWriter.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import { useDiagramActions } from './actions/useDiagramActions.ts'
import { useLibrary } from './actions/useLibrary.ts'
import { useRendererView } from './agentView/useRendererView.ts'
import { useSessionInFrame } from './agentView/useSessionInFrame.ts'
import { useTellPlace } from './agentView/useTellPlace.ts'
import { useWorkspaceCommands } from './commands/useWorkspaceCommands.ts'
import { useWorkspaceFiles } from './files/useWorkspaceFiles.ts'
import { useWorkspaceRequests } from './openPages/useWorkspaceRequests.ts'
import { useOpenOwnership } from './ownership/useOpenOwnership.ts'
import type { WorkspaceParts, WorkspaceProps } from './workspaceParts.ts'

/** Gathers what the screen of an open scope works with. */
export function useWorkspaceParts(props: WorkspaceProps): WorkspaceParts {
  const { project, source, tree, navigation, host, shell } = props
  const { unreadable = [] } = project
  const readOnly = source.readOnly || unreadable.length > 0
  // The index is read again under an open session.
  const index = useLatest(tree.index)

  const session = useModelSession({
    initialProject: project,
    notify: shell.notify,
    s: shell.s,
    problem: shell.problem,
    takenInTree: () => index.current.takenIds(),
    readOnly,
    letThrough: (command) =>
      onlyComments(command) &&
      readersMayComment({
        scope: project.path,
        isWhole: unreadable.length === 0,
        rights: source.comments,
      }),
    journaling: !readOnly && !source.publishesSteps,
  })
  const writer = useScopeWriter(source.repositories.scopes, source.repositories.images, project)
  const recovering = unreadable.length > 0 && !project.later && !source.readOnly
  const { files, pickers } = useWorkspaceFiles({
    session,
    putPicture: writer.put,
    seams: props.files,
    carryOut: tree.carryOut,
    onAdoptScopes: tree.onAdoptScopes,
    readScope: tree.readScope,
    onTreeChanged: tree.onChanged,
    onPutBack: recovering ? navigation.onReload : undefined,
    onGoHome: navigation.onGoHome,
    below: flattenScopes(tree.scopes).filter(({ path }) => isScopeBelow(path, project.path)).length,
    notify: shell.notify,
    s: shell.s,
  })
  const document = useWorkspaceDocument({
    session,
    writer,
    watch: source.watch,
    onUnsavedWork: host.onUnsavedWork,
    sourceStatus: source.status,
    onSourceWork: source.onWork,
    writeAfterMs: source.writeAfterMs,
    pendingSteps: source.pendingSteps,
    onKeptResult: source.onResult,
    onTreeChanged: tree.onChanged,
  })
  const alsoHere = useScopeSessionSeam(project, session, source.onSession, document.document.flush)
  const diagrams = useDiagramActions(session, shell)
  const requests = useWorkspaceRequests()
  const ownership = useOpenOwnership(props, session, useLibrary(session, requests))
  const renderer = useRendererView()
  const viewing = useShownDays((id) => session.indexed().diagrams.get(id)?.asOf)
  const active = session.model.diagrams.find(({ id }) => id === session.activeDiagramId)

  const parts: WorkspaceParts = {
    props,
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
