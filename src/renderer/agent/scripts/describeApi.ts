import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'
import type { CodeArgumentsOf } from '#shared/agentTools/codeTools.ts'
import { RULE_TOPICS, RULES, TOOL_RULES } from '#shared/agentTools/ruleTopics.ts'

import { ABSENT, SCRIPT_METHODS, type ScriptMethod, scriptMethod } from './scriptApi.ts'
import { kB, SCRIPT_LIMITS, seconds } from './scriptLimits.ts'
import { argumentDocs, SHAPES, signatureOf } from './signatures.ts'

/** `bk` itself, in the answers. */
const ITSELF = 'bk'

/** What a script never meets. */
const NOT_FOR_SCRIPTS: readonly string[] = ['batch', 'ifRevision']

const TOPICS: readonly string[] = RULE_TOPICS.filter((topic) => !NOT_FOR_SCRIPTS.includes(topic))

const { scriptBytes, cpuMs, wallMs, calls, writes, callBytes, resultBytes } = SCRIPT_LIMITS

const HOW = [
  "A script is the body of an async function with one thing in scope, bk: `const { elements } = await bk.elements.list({ kind: 'application', fields: ['name', 'owner'] }); return elements.length`.",
  'It has the language and bk and nothing else: no network, no files, no modules, no timers.',
  'Every method takes one object and answers a promise of what the tool of that name answers, already parsed.',
  "A method that works on a scope also takes scope, a path (the empty text is the organisation); bk.in('acme/retail') is bk with that scope on every call, and the scope argument of query is where bk starts.",
  'No method takes ifRevision.',
  'A refusal is thrown as an Error with refusal (its key) and message, and may be caught.',
  'A script ends when all that it began has ended, but the error of what it does not await is lost.',
  'Return what you want back; it is answered as JSON.',
  'query runs a script that reads.',
  'simulate runs one that changes things, on a copy: it answers what would change in each scope, and a token; run lands exactly that as one step for each scope, discard forgets it.',
  'call runs one tool by its plain name, for what a script may not do (notInScripts below).',
  `Limits: ${kB(scriptBytes)} of script, ${seconds(cpuMs)} of processing, ${seconds(wallMs)} in all, ${calls} calls, ${writes} of them changes, ${kB(callBytes)} asked in each, ${kB(resultBytes)} returned; one script at a time.`,
  'Ask api.describe for an area to see its signatures, for a method to see its arguments, for a topic to read a rule.',
].join(' ')

/** Tells an agent how scripts are written: all in brief, or an area, a method or a rule. */
export function describeApi({
  topic,
  method: name,
  area,
  detail,
}: CodeArgumentsOf<'api.describe'>): AgentAnswer {
  if (topic) {
    const rule = TOPICS.includes(topic) ? RULES.get(topic) : undefined
    return rule ? json({ topic, ...rule }) : unknown('topic', topic)
  }
  if (name) {
    const method = scriptMethod(name)
    return method
      ? json({ method: name, tool: method.tool.name, ...inFull(method) })
      : unknown('method', name)
  }
  if (area) {
    const methods = SCRIPT_METHODS.filter((method) => areaOf(method) === area)
    if (methods.length === 0) return unknown('area', area)
    return json({ area, methods: methods.map(detail === 'full' ? inFull : inBrief), shapes: SHAPES })
  }
  return json(overview())
}

function unknown(what: string, said: string): AgentAnswer {
  return refused('agent.unknownId', `${what} ${said}: api.describe with nothing asked lists them`)
}

function overview(): object {
  const areas = [...new Set(SCRIPT_METHODS.map(areaOf))].map((area) => [
    area,
    SCRIPT_METHODS.filter((method) => areaOf(method) === area).map(({ method }) => method),
  ])
  return {
    how: HOW,
    areas: Object.fromEntries(areas),
    notInScripts: SCRIPT_METHODS.filter(({ notInScript }) => notInScript).map(({ name }) => name),
    absent: ABSENT,
    shapes: SHAPES,
    topics: Object.fromEntries(TOPICS.map((topic) => [topic, RULES.get(topic)?.about])),
  }
}

const areaOf = ({ area }: ScriptMethod) => area || ITSELF

function inBrief(method: ScriptMethod): object {
  const { tool, notInScript } = method
  return {
    signature: signatureOf(method),
    does: tool.description.replace(/ \(rules\.read\)$/, ''),
    notInScript,
  }
}

function inFull(method: ScriptMethod): object {
  const { name, inputSchema } = method.tool
  return {
    ...inBrief(method),
    args: Object.fromEntries(argumentDocs(inputSchema.properties)),
    rules: TOOL_RULES.get(name),
  }
}
