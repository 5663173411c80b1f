import { useState } from 'react'

import { type ScopesView, scopesView } from '#renderer/agent/scopes/scopesView.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

export interface AgentScopesGiven extends Pick<
  ShellParts,
  'agentServer' | 'findings' | 'frame' | 'services' | 'writable'
> {
  readonly repositories: Repositories
  treeChanged(): void
}

/** The tree of scopes as agents change it, over the window as it is at each call. */
export function useAgentScopes(given: AgentScopesGiven): ScopesView {
  const latest = useLatest(given)
  const [view] = useState(() =>
    scopesView(() => {
      const { findings, frame, repositories, services, treeChanged, writable } = latest.current
      return {
        repositories,
        tree: findings.shellTree,
        treeChanged,
        writable,
        openPath: () => frame.get().open?.path,
        notify: services.toasts.notify,
        client: () => connectedClient(latest.current),
        today,
        translate: services.s,
      }
    }),
  )
  return view
}

/** The name of the agent that is connected now. */
export function connectedClient({ agentServer }: Pick<AgentScopesGiven, 'agentServer'>): string | undefined {
  const { status } = agentServer
  return status?.kind === 'connected' ? status.client.name : undefined
}
