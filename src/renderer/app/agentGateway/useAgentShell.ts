import { useEffect, useMemo, useState, useSyncExternalStore } from 'react'

import type { AgentShell } from '#renderer/agent/session/agentShell.ts'
import { type Driving, driving, type DrivingState } from '#renderer/agent/session/driving.ts'
import type { AgentGateway } from '#renderer/host/agentGateway.ts'
import { textUnderCursor } from '#renderer/kit/drafts/boxWrittenIn.ts'
import { draftHeld } from '#renderer/kit/drafts/heldDrafts.ts'
import type { ShellMoves } from '#renderer/shell/parts/moves.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { pageRow } from '#shared/places/pages.ts'

import { goAsAgent } from './goAsAgent.ts'
import { useAgentGateway } from './useAgentGateway.ts'
import { type AgentScopesGiven, connectedClient, useAgentScopes } from './useAgentScopes.ts'

interface AgentShellGiven extends AgentScopesGiven, Pick<ShellParts, 'people' | 'tree'> {
  readonly moves: Pick<ShellMoves, 'go' | 'screenNow'>
  readonly sourceNeeded: boolean
  readonly connected: (() => boolean) | undefined
}

/** Lets agents of this machine work in the window, and the person see it and stop it. */
export function useAgentShell(
  gateway: AgentGateway | undefined,
  given: AgentShellGiven,
): Pick<ShellMoves, 'driving' | 'stop'> {
  const latest = useLatest(given)
  const [drives] = useState(() => driving())
  const [shown] = useState(() => shownOf(drives))

  const scopes = useAgentScopes(given)
  const shell = useMemo(
    (): AgentShell => ({
      scopes,
      get tree() {
        return latest.current.findings.shellTree
      },
      get people() {
        return latest.current.people.agent
      },
      get translate() {
        return latest.current.services.s
      },
      sourceNeeded: () => latest.current.sourceNeeded,
      connected: () => latest.current.connected?.() !== false,
      client: () => connectedClient(latest.current),
      driving: drives,
      screen: () => latest.current.moves.screenNow(),
      async open(place) {
        const { frame, moves, repositories, tree } = latest.current
        const { session } = frame.get()
        const stays = session?.scope === place.scope && pageRow(place.page).on !== 'home'
        if (!session || stays) return goAsAgent(frame, moves.go, place)
        // The next call may build on what was written last, and the tree tells only what is stored.
        await session.save().catch(() => undefined)
        await repositories.scopes.settle?.(session.scope)
        const arrived = await goAsAgent(frame, moves.go, place)
        await tree.refresh()
        return arrived
      },
      draft: () => draftHeld() || textUnderCursor() !== undefined,
      textUnderCursor,
    }),
    [latest, drives, scopes],
  )
  useAgentGateway(gateway, () => ({ session: given.frame.get().session, shell }))

  const { frame } = given
  // What an agent makes may bring up another view too, and a learning path counts only what the person finds.
  useEffect(() => {
    let { place } = frame.get()
    return frame.subscribe(() => {
      const now = frame.get()
      if (now.place === place) return
      place = now.place
      if (!now.movedBy && drives.current().session) frame.set({ movedBy: 'agent' })
    })
  }, [frame, drives])

  const isConnected = given.agentServer.status?.kind === 'connected'
  useEffect(() => {
    if (!isConnected) drives.end('client')
  }, [isConnected, drives])

  const state = useSyncExternalStore(drives.onChange, shown)
  return useMemo(() => ({ driving: state, stop: () => drives.end('person') }), [state, drives])
}

/** The state as the banner tells it: the same record while only calls are counted, or each would draw the app anew. */
function shownOf({ current }: Driving): () => DrivingState {
  const words = ({ session, stopped }: DrivingState) =>
    JSON.stringify([session && { ...session, calls: 0 }, stopped])
  let told = current()
  return () => {
    const now = current()
    if (now !== told && words(now) !== words(told)) told = now
    return told
  }
}
