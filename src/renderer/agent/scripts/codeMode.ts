import { type AgentAnswer, type AgentRequest, json, refused } from '#shared/agentTools/agentAnswer.ts'
import { readArguments } from '#shared/agentTools/checkArguments.ts'
import {
  type CodeArgumentsOf,
  type CodeToolName,
  codeToolSpec,
  isCodeTool,
} from '#shared/agentTools/codeTools.ts'

import { answerCall } from '../calls/answerCall.ts'
import { withNames } from '../people/withNames.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'
import { describeApi } from './describeApi.ts'
import { heldSimulations } from './heldSimulations.ts'
import { landSimulation } from './landSimulation.ts'
import type { Sandbox } from './quickjsSandbox.ts'
import { bytesOf, limitMet, runScript, type ScriptKind } from './runScript.ts'
import { changesSomething } from './scriptApi.ts'
import { SCRIPT_LIMITS } from './scriptLimits.ts'
import { simulating } from './simulating.ts'

interface CodeModeGiven {
  /** As it is at the moment of the call. */
  window(): AgentWindow
  readonly sandbox: Sandbox
  now?(): number
}

type Answers = {
  readonly [Name in CodeToolName]: (args: CodeArgumentsOf<Name>) => AgentAnswer | Promise<AgentAnswer>
}

/** Answers the tools by which an agent sends scripts. It lives as long as the page, with all that was tried. */
export function codeMode({ window, sandbox, now }: CodeModeGiven) {
  const held = heldSimulations(now)
  let isRunning = false

  async function run(args: CodeArgumentsOf<'query'>, kind: () => ScriptKind): Promise<AgentAnswer> {
    if (bytesOf(args.script ?? '') > SCRIPT_LIMITS.scriptBytes) return limitMet('script')
    if (isRunning) return limitMet('concurrent')
    isRunning = true
    try {
      return await runScript(args, kind(), sandbox)
    } finally {
      isRunning = false
    }
  }

  const answers: Answers = {
    'api.describe': describeApi,
    call: ({ tool, args }) =>
      isCodeTool(tool ?? '')
        ? wrong(`${tool} is one of code mode's own tools: call it itself`)
        : answerCall({ tool: tool ?? '', args: args ?? {} }, window()),
    discard: ({ token }) =>
      held.take(token) ? json({ discarded: true }) : refused('agent.unknownSimulation'),
    query: (args) => run(args, () => reading(window)),
    run({ token }) {
      const simulation = held.take(token)
      return simulation ? landSimulation(simulation, window()) : refused('agent.unknownSimulation')
    },
    simulate: (args) => run(args, () => simulating(args.script ?? '', window(), held)),
  }

  return async ({ tool, args }: Pick<AgentRequest, 'args' | 'tool'>): Promise<AgentAnswer> => {
    const spec = codeToolSpec(tool)
    if (!spec || !isCodeTool(tool)) return refused('agent.unknownTool', tool)
    const read = readArguments(spec.inputSchema, args)
    if ('complaint' in read) return refused('agent.badArguments', read.complaint)
    const answer = answers[tool] as (args: object) => ReturnType<Answers[CodeToolName]>
    return withNames(await answer(read.args), tool, window().shell)
  }
}

/** A script that reads, each call over the window as it is by then. */
function reading(window: () => AgentWindow): ScriptKind {
  return {
    call: async ({ method: { name, tool }, args }) =>
      changesSomething(tool)
        ? refused('agent.notInScript', `${name} changes something, and a query only reads: simulate`)
        : answerCall({ tool: tool.name, args }, window()),
    said: (calls) => ({ calls }),
  }
}
