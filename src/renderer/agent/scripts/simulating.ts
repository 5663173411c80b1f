/*
 * Answers each call of a script over a trial copy of the open scope and gathers what came of it.
 * `call` and `refused` fill the lists while the script runs; `said` then turns them into the
 * report and gives the commands that landed to `held`, which answers with a token and its expiry.
 * The open scope itself is not changed here.
 */
import { countChanges } from '#renderer/model/differences/change.ts'
import { diffModels } from '#renderer/model/differences/diffModels.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'

import { answerCall } from '../calls/answerCall.ts'
import { jsonIn } from '../calls/jsonAnswer.ts'
import type { AgentWindow } from '../session/toolView.ts'
import type { HeldSimulations } from './heldSimulations.ts'
import type { ScriptKind } from './runScript.ts'
import { changesSomething } from './scriptApi.ts'
import { SCRIPT_LIMITS } from './scriptLimits.ts'
import { trialOf } from './trialOf.ts'

/** A script that changes a copy of the open scope. What it would change is held until somebody has said yes. */
export function simulating(
  script: string,
  { session, shell }: AgentWindow,
  held: HeldSimulations,
): ScriptKind {
  const trial = session && trialOf(session, script)
  const steps: object[] = []
  const refusals: object[] = []
  let writes = 0

  return {
    async call({ n, method, args }) {
      // Counted before the answer is known, so a write that is refused uses up the limit as well.
      // The call that goes over it is not carried out.
      if (changesSomething(method.tool)) writes += 1
      if (writes > SCRIPT_LIMITS.writes) return { stop: 'writes' }
      let hasLanded = false
      // Each call gets its own view, so the flag tells of this call alone. One that lands two
      // commands is still one step, and one that lands none is no step.
      const view = trial?.view(() => (hasLanded = true))
      const answer = await answerCall({ tool: method.tool.name, args }, { session: view, shell })
      if (hasLanded) steps.push({ n, call: method.name, scope: trial?.scope, answer: jsonIn(answer) })
      return answer
    },
    refused: (n, call, refusal, detail) => void refusals.push({ n, call, refusal, detail }),
    said(calls) {
      if (!trial || trial.commands().length === 0) return { scopes: [], steps, refusals, calls }
      const { scope, base, before, commands, model, activeDiagramId } = trial
      const { token, expires } = held.hold({
        scope,
        base,
        commands: commands(),
        writes: steps.length,
        activeDiagramId: activeDiagramId(),
      })
      const diff = diffModels(storedForm(before), storedForm(model()))
      return {
        token,
        expires: new Date(expires).toISOString(),
        scopes: [{ scope, revision: base, writes: steps.length, diff, counts: countChanges(diff) }],
        steps,
        refusals,
        calls,
      }
    },
  }
}
