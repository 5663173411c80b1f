import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { useChangeAcross } from '#renderer/shell/writing/useChangeAcross.ts'
import { useChangeBelow } from '#renderer/shell/writing/useChangeBelow.ts'
import { useLandPeopleMoves } from '#renderer/shell/writing/useLandPeopleMoves.ts'
import { useWriteIn } from '#renderer/shell/writing/useWriteIn.ts'

/**
 * Changes that reach beyond the open scope. Each answers later how it went; `refusalWords` says a no. What the open
 * scope got of one is a step of its own, and undo says there why it cannot be taken back.
 */
export type WritesAcross = ReturnType<typeof useWritesAcross>

const BY_AGENT = 'agent'

export function useWritesAcross(
  scope: string,
  session: ModelSession,
  /** Writes the open scope. */
  save: () => Promise<unknown>,
) {
  const { publishesSteps, repositories } = useShell()
  const { people, writable, writes } = useParts()
  const open = {
    scope,
    scopes: repositories.scopes,
    session,
    save,
    published: publishesSteps,
    writable,
    mayChange: () => session.mayChange(),
    onTreeChanged: writes.treeChanged,
  }
  const landSteps = useLandPeopleMoves({ ...open, origin: BY_AGENT })
  return {
    /** Of the analysis of one scope below. */
    changeBelow: useChangeBelow(open),
    /** Of the analysis of several scopes. */
    changeAcross: useChangeAcross(open),
    agentChangeAcross: useChangeAcross({ ...open, origin: BY_AGENT }),
    /** Of who holds which role, and of the units that go with it. */
    landMoves: useLandPeopleMoves({ ...open, manages: people.manages }),
    agentLandSteps: (steps: Parameters<typeof landSteps>[0]) => landSteps(steps, 'unitDelete.barrier'),
    /** Of one other scope, by commands. */
    writeIn: useWriteIn(open),
  }
}
