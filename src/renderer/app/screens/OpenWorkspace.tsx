import { crashControls } from '#renderer/app/parts/crashControls.ts'
import type { FrameGiven } from '#renderer/frame/frameParts.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { ProjectWorkspace } from '#renderer/workspace/ScopeWorkspace.tsx'

interface OpenWorkspaceProps {
  readonly parts: FrameGiven
  readonly project: ScopeSnapshot
}

/** The open scope. Another scope, or the same one read again, is a new workspace. */
export function OpenWorkspace({ parts, project }: OpenWorkspaceProps) {
  const { agent, ancestry, commands, frame, host, nav, props, provider, services, tree, writes } = parts
  const { provider: given, repositories } = props
  const { prefs, s, toasts, problem } = services
  return (
    <ProjectWorkspace
      key={`${project.path}#${nav.reloadKey}`}
      project={project}
      source={{
        repositories,
        watch: nav.watchOpenProject,
        readOnly: !parts.writable(project.path),
        status: given.status,
        onWork: given.onWork,
        writeAfterMs: given.writeAfterMs,
        pendingSteps: given.pendingSteps,
        comments: given.comments,
        recentActivity: given.recentActivity,
        unreadableKey: given.sayings?.unreadableKey,
        onSession: provider.takeScopeSession,
        publishesSteps: given.publishesSteps === true,
        onResult: services.reportKept,
      }}
      tree={{ ...ancestry, index: tree.index, onChanged: writes.treeChanged }}
      navigation={{
        initialPage: nav.initialPage,
        onGoHome: nav.goHome,
        onReload: nav.reloadOpenProject,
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
      agent={{ onSession: agent.registerAgentSession }}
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
