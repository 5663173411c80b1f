import { useCallback, useMemo } from 'react'

import type { AppParts } from '#renderer/app/parts/appParts.ts'
import { crashControls } from '#renderer/app/parts/crashControls.ts'
import { ProjectWorkspace } from '#renderer/lazyParts.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { useFrame } from '#renderer/shell/frame/usePlace.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { ScopeSession } from '#renderer/shell/sources/scopeSession.ts'
import { watchTreeShape } from '#renderer/workspace/treeShape.ts'

interface OpenWorkspaceProps {
  readonly parts: AppParts
  readonly project: ScopeSnapshot
}

/** The open scope. Another scope, or the same one read again, is a new workspace. */
export function OpenWorkspace({ parts, project }: OpenWorkspaceProps) {
  const { ancestry, commands, frame, host, moves, organisation, props, services, tree, writes } = parts
  const opening = useFrame(frame, 'opening')
  const { provider: given, repositories } = props
  const { prefs, s, toasts, problem } = services
  const takeSession = useScopeSessionTaker(parts)
  const { changes } = given
  const { path } = project
  const watch = useMemo(() => changes && ((changed: () => void) => changes(path, changed)), [changes, path])
  return (
    <ProjectWorkspace
      key={opening}
      project={project}
      source={{
        repositories,
        watch,
        readOnly: !parts.writable(project.path),
        status: given.status,
        onWork: given.onWork,
        writeAfterMs: given.writeAfterMs,
        pendingSteps: given.pendingSteps,
        comments: given.comments,
        recentActivity: given.recentActivity,
        unreadableKey: given.sayings?.unreadableKey,
        onSession: takeSession,
        publishesSteps: given.publishesSteps === true,
        onResult: services.reportKept,
      }}
      tree={{
        ...ancestry,
        index: tree.index,
        indexAnswered: tree.answered > 0,
        scopes: organisation.tree,
        carryOut: writes.carryOut,
        onAdoptScopes: writes.adoptScopes,
        readScope: writes.readScope,
        onChanged: writes.treeChanged,
      }}
      files={parts.workingFiles}
      navigation={{
        onGoHome: (scope) => moves.go({ scope, page: 'home' }),
        onOpenScope: (scope, at) => moves.go({ ...at, scope }),
        onReload: moves.readAgain,
      }}
      host={{
        commands: commands.bus.on,
        controls: props.hostControls,
        diagnostics: props.diagnostics,
        crash: crashControls(props),
        ownWork: () => frame.get().work !== undefined,
        hostMenu: parts.hostMenu,
        onUnsavedWork: host.onUnsavedWork,
      }}
      shell={{
        s,
        language: prefs.language,
        notify: toasts.notify,
        makeId: props.makeId,
        problem,
        today: parts.todayDay,
      }}
      preferences={{ initial: prefs.preferences, onChange: prefs.savePreferences }}
    />
  )
}

/** Hands the session to its source. Where that sends steps one by one, the tree follows what they change of it. */
function useScopeSessionTaker({ props, provider, writes }: AppParts) {
  const { publishesSteps, connected } = props.provider
  const { takeScopeSession } = provider
  const latest = useLatest({ writes, connected })
  const takeAndWatch = useCallback(
    (session: ScopeSession) => {
      const stop = watchTreeShape(session.steps.onChange, () => latest.current.writes.treeChanged(), {
        connected: () => latest.current.connected?.() ?? true,
      })
      const letGo = takeScopeSession?.(session)
      return () => {
        stop()
        letGo?.()
      }
    },
    [takeScopeSession, latest],
  )
  return publishesSteps ? takeAndWatch : takeScopeSession
}
