import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'
import type { CodeArgumentsOf } from '#shared/agentTools/codeTools.ts'
import { type JsonRecord, recordIn } from '#shared/files/jsonRecord.ts'

import type { Sandbox } from './quickjsSandbox.ts'
import { SCRIPT_METHODS, type ScriptMethod, scriptMethod } from './scriptApi.ts'
import { kB, limitDetail, SCRIPT_LIMITS, type ScriptLimit } from './scriptLimits.ts'
import type { CallAnswered } from './scriptRun.ts'

/** A call that a script makes, of a method that it may call. */
interface ScriptCall {
  /** Which of its calls it is, from 1. */
  readonly n: number
  readonly method: ScriptMethod
  readonly args: JsonRecord
}

/** What scripts of one kind may do, and what is said of it beside their result. */
export interface ScriptKind {
  call(call: ScriptCall): Promise<AgentAnswer | { readonly stop: ScriptLimit }>
  /** Hears also of the calls that were refused before they were made. */
  refused?(n: number, call: string, refusal: string, detail: string): void
  said(calls: number): object
}

const MOST_THROWN = 2000
const FAILED = refused('agent.failed', 'the call failed where it was answered')

export async function runScript(
  { script, scope }: CodeArgumentsOf<'query'>,
  kind: ScriptKind,
  sandbox: Sandbox,
): Promise<AgentAnswer> {
  let calls = 0
  let lastRefused: { readonly message: string; readonly at: string } | undefined
  const ended = await sandbox.run({
    script: script ?? '',
    scope: scope ?? undefined,
    methods: SCRIPT_METHODS.map(({ name }) => name),
    limits: SCRIPT_LIMITS,
    async call(name, text, within) {
      calls += 1
      const n = calls
      if (n > SCRIPT_LIMITS.calls) return { stop: 'calls' }
      const asked = callAsked(name, text, within)
      const answer = 'method' in asked ? await kind.call({ n, ...asked }).catch(() => FAILED) : asked
      const answered = 'stop' in answer ? answer : handedOver(answer)
      if ('refusal' in answered) {
        kind.refused?.(n, name, answered.refusal, answered.message)
        lastRefused = { message: answered.message, at: `call ${n}, ${name}` }
      }
      return answered
    },
  })
  if ('limit' in ended) return limitMet(ended.limit)
  if ('thrown' in ended) {
    const { thrown } = ended
    const detail = thrown.length > MOST_THROWN ? `${thrown.slice(0, MOST_THROWN)}…` : thrown
    // In a loop over many records the words alone do not say which one it was about.
    const at = thrown === `Refusal: ${lastRefused?.message}` ? ` (${lastRefused?.at})` : ''
    return refused('agent.scriptFailed', detail + at)
  }
  if (bytesOf(ended.result) > SCRIPT_LIMITS.resultBytes) return limitMet('result')
  return json({ result: JSON.parse(ended.result) as unknown, ...kind.said(calls) })
}

export function limitMet(limit: ScriptLimit): AgentAnswer {
  return refused('agent.scriptLimit', limitDetail(limit))
}

export function bytesOf(text: string): number {
  return new TextEncoder().encode(text).length
}

/** The call as its tool is to be asked, or why it may not be made. */
function callAsked(
  name: string,
  text: string,
  within: string | undefined,
): Pick<ScriptCall, 'args' | 'method'> | AgentAnswer {
  const method = scriptMethod(name)
  if (!method) return refused('agent.unknownTool', name)
  if (method.notInScript !== undefined) {
    return refused('agent.notInScript', `${name}: ${method.notInScript}`)
  }
  if (bytesOf(text) > SCRIPT_LIMITS.callBytes) {
    return refused('agent.badArguments', `${name} takes no more than ${kB(SCRIPT_LIMITS.callBytes)}`)
  }
  const args = recordIn(text)
  if (!args) return refused('agent.badArguments', `${name} takes one object`)
  const isBound = within !== undefined && args.scope === undefined
  const takesScope = Object.hasOwn(method.tool.inputSchema.properties, 'scope')
  return { method, args: isBound && takesScope ? { ...args, scope: within } : args }
}

function handedOver(answer: AgentAnswer): CallAnswered {
  if (!answer.ok) return { refusal: answer.refusal, message: answer.detail ?? answer.refusal }
  const [block, ...others] = answer.content
  return block?.type === 'text' && others.length === 0
    ? { value: block.text }
    : {
        refusal: 'agent.notInScript',
        message: 'the call answers something other than data: use the plain tool',
      }
}
