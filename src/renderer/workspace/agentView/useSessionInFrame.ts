import { useEffect } from 'react'

import { agentRun } from '#renderer/model/history/agentRun.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { RecordChangesAccess } from '#renderer/records/changes/recordChanges.ts'
import { useRecordChanges } from '#renderer/records/changes/useRecordChanges.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { saidInEnglish } from '#renderer/shell/notKept/useUnkept.ts'
import type { OpenSession } from '#renderer/shell/parts/moves.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { type OpenShell, useShell } from '#renderer/shell/sources/useShell.ts'
import { given } from '#shared/given.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'
import { agentTree } from './agentTree.ts'
import { keepPicture } from './keepPicture.ts'

interface Lent {
  readonly workspace: WorkspaceParts
  readonly parts: ShellParts
  readonly shell: OpenShell
  readonly recordChanges: RecordChangesAccess
}

/** Lends the open scope to the frame, through which the app and its agents read, change and move it. */
export function useSessionInFrame(workspace: WorkspaceParts): void {
  const frame = useFrameStore()
  const parts = useParts()
  const shell = useShell()
  const recordChanges = useRecordChanges()
  const latest = useLatest({ workspace, parts, shell, recordChanges })
  // It may be filed elsewhere while it is open.
  const { path } = workspace.project

  useEffect(() => {
    const session = openSession(() => latest.current)
    frame.set({ session })
    return () => {
      if (frame.get().session === session) frame.set({ session: undefined })
    }
  }, [frame, latest, path])
}

/** One opening of the scope. An agent may do what the person at the screen may do, and no more. */
function openSession(now: () => Lent): OpenSession {
  const { workspace, parts, shell } = now()
  const { session: live, project, writer, renderer } = workspace
  const { comments } = shell
  // Counted on from one opening to the next, so that no revision means two states of a scope.
  const openedAt = Date.now()

  const session: OpenSession = {
    scope: project.path,
    indexed: live.indexed,
    snapshot: live.snapshot,
    activeDiagramId: live.currentActiveId,
    showView: live.setActiveDiagramId,
    ancestorDecisions: () => now().workspace.ancestorRecords,
    tree: agentTree(parts.findings.shellTree, () => session),
    blocked() {
      const { readOnly, document } = now().workspace
      if (readOnly) return 'agent.readOnly'
      return document.status() === 'conflict' ? 'agent.conflict' : undefined
    },

    dispatch: live.dispatch,
    revision: () => openedAt + live.revision(),
    history: live.history,
    undo: live.undo,
    undoRun: (of) => live.undoRun(agentRun(live.history(), of).steps),
    save: () => now().workspace.document.flush(),

    images: live.currentImages,
    addImage: (picture) => keepPicture(writer, live, picture),
    ids: live.ids,
    makeId: parts.props.makeId,
    today,
    get translate() {
      return now().parts.services.s
    },

    people: () => now().parts.people.current(),
    me: () => now().parts.people.me,
    account() {
      const { people } = now().parts
      const id = people.account?.()
      return id === undefined ? undefined : given({ id, name: people.recorder?.(id)?.name })
    },
    ...(comments && { mayModerate: () => comments.mayModerate(project.path) }),
    unkept: saidInEnglish(shell.cannotKeep),

    async changesOf(about, elsewhere, limit) {
      const { recordChanges, shell: source } = now()
      if ((await source.historyKept?.()) === false) return undefined
      const scope = elsewhere ?? project.path
      const listing = await recordChanges.entriesOf(about, scope, limit)
      const lines = await recordChanges.whatOf(about, scope, listing)
      const changes = listing.entries.map(({ at, by, via }, row) =>
        given({ at, by, via, what: lines[row] ?? '' }),
      )
      return { changes, more: listing.more }
    },
    landAnalysis: (paths, change) => now().workspace.agentLandAnalysis(paths, change),
    landInScopes: (steps) => now().workspace.agentLandInScopes(steps),
    async followScopeTypes(typeByPath) {
      const followed: string[] = []
      for (const [path, unitTypeId] of typeByPath) {
        try {
          const written = await now().workspace.typeScope(path, unitTypeId, 'agent')
          if (written.ok ? !written.unsaved : written.reason === 'unchanged') followed.push(path)
        } catch (cause) {
          now().parts.services.failed('agent.followScopeTypes', cause)
        }
      }
      return followed
    },
    renderer: renderer.operations,
  }
  return session
}
