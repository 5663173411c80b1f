import type { ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { AgentSession } from '../session/agentSession.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'

interface Planned {
  readonly writes: readonly ScopeAnalysis[]
}

interface Landing<Plan extends Planned> {
  readonly paths: readonly string[]
  /** Plans the change again, over the scopes as they stand when it lands. */
  plan(scopes: readonly ScopeAnalysis[]): Plan | AgentRefusal
  /** "merge" or "move". */
  readonly change: string
}

interface Landed<Plan> {
  readonly plan: Plan
  readonly scopes: readonly ScopeAnalysis[]
  /** What the answer says of the scopes that were written. */
  readonly wrote: { readonly changed: readonly string[]; readonly unsaved?: true; readonly note?: string }
}

/** Changes the analysis of several scopes, all or none. */
export async function landPlan<Plan extends Planned>(
  landAnalysis: NonNullable<AgentSession['landAnalysis']>,
  { paths, plan, change }: Landing<Plan>,
): Promise<Landed<Plan> | AgentRefusal> {
  let made: Pick<Landed<Plan>, 'plan' | 'scopes'> | AgentRefusal | undefined
  const answer = await landAnalysis(paths, (read) => {
    const scopes = Array.from(read, ([scope, lists]) => ({ scope, ...lists }))
    const planned = plan(scopes)
    made = 'refusal' in planned ? planned : { plan: planned, scopes }
    return 'refusal' in planned
      ? { refused: planned.refusal }
      : new Map(planned.writes.map(({ scope, ...lists }) => [scope, lists]))
  })
  const outcome = made as typeof made
  if (answer.ok && outcome && !('refusal' in outcome)) {
    const { changed, unsaved } = answer
    const note = "the open scope's part is a step not written yet; it is written with the next save"
    return { ...outcome, wrote: { changed, ...(unsaved && { unsaved, note }) } }
  }
  if (answer.ok) throw new Error('a change across scopes landed without a plan')

  const { reason, scope } = answer
  switch (reason) {
    case 'refused':
      return refused(answer.refused ?? 'agent.failed', 'over the scopes as they stand now')
    case 'readOnly':
      return refused('agent.readOnly')
    case 'shell.scopeReadOnly':
      return refused(
        'agent.readOnly',
        scope === undefined ? undefined : `${scopeSaid(scope)} may be read and not changed here`,
      )
    case 'shell.scopeMoved':
      return refused(
        'agent.stale',
        `a scope the ${change} writes kept moving while it was written; read it again`,
      )
    case 'gone':
      return refused('agent.unknownScope', `a scope the ${change} reads is gone`)
    case 'partial': {
      const names = (answer.changed ?? []).map(scopeSaid).join(', ')
      return refused(
        'agent.saveFailed',
        `the other scopes were written (${names}) and this scope refused its part`,
      )
    }
    case 'unchanged':
      return wrong('nothing changed')
    default:
      return refused(reason.startsWith('command.') ? reason : 'agent.failed', reason)
  }
}
