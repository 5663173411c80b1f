/*
 * Declares the tools through which an agent works by script, with their tier, the description an
 * agent reads and the schema of their arguments. BY_NAME is the single source: the names, the
 * argument types, the list of specs and the lookups are all derived from it. By their
 * descriptions, the tools form a sequence: api.describe tells how to write a script, query runs
 * one that reads, simulate tries one that writes and answers a token, and run or discard uses that
 * token up.
 */
import { fields, openRecord, string, word } from './argumentForms.ts'
import type { ArgumentsIn } from './argumentForms.ts'
import type { ToolRow, ToolSpec } from './toolSpec.ts'

/**
 * Shared by query and simulate, so a script is described to the agent in the same words whether it
 * reads or writes.
 */
const SCRIPT = string(
  'The body of an async function with bk in scope: await its calls and return what you want back, as JSON.',
)
/**
 * Neither schema that uses this lists it as required, so a script may be sent without a scope.
 */
const DEFAULT_SCOPE = string(
  'The scope bk is bound to, as a path ("" the organisation); bk.in(path) binds another.',
)
/**
 * run and discard take the token and no script: what lands is what was simulated, and there is no
 * way to pass a changed script along with it.
 */
const TRIAL = fields({ token: string('The token simulate answered.') }, ['token'])

/**
 * Held to its shape with satisfies rather than a type annotation, which would widen the keys to
 * string and each schema to its general type. CodeToolName and CodeArgumentsOf depend on the exact
 * ones. An entry added here reaches the list, the names and the lookups by itself.
 */
const BY_NAME = {
  'api.describe': {
    tier: 'read',
    description:
      'Describes what a script sees, on demand. With nothing asked: how a script is written, its limits, and every area of bk with its methods. With area: the signature of each of its methods and what it does. With method, or with area and detail "full": the arguments one by one and the rules of the method. With topic: one of the rules that every method shares.',
    inputSchema: fields({
      area: string('An area of bk, such as elements; "bk" for the methods on bk itself.'),
      method: string('One method, such as elements.list.'),
      detail: word("full: with an area, every argument said and each method's rules.", ['full']),
      topic: string('A rule every method shares, by its name in the answer with nothing asked.'),
    }),
  },
  query: {
    tier: 'read',
    description:
      'Runs a script that reads: any number of bk calls joined, filtered and counted in one call, answered with what the script returns. It changes nothing; a call that would is refused inside it.',
    inputSchema: fields({ script: SCRIPT, scope: DEFAULT_SCOPE }, ['script']),
  },
  simulate: {
    tier: 'read',
    description:
      'Tries a script that changes things and lands nothing: every call is answered as it would be, on a copy of each scope it writes. Answers what would change in each scope, the answer of each call, every refusal, what the script returned, and a token. Show the person the changes; run lands exactly them, discard forgets them.',
    inputSchema: fields({ script: SCRIPT, scope: DEFAULT_SCOPE }, ['script']),
  },
  run: {
    tier: 'write',
    description:
      'Lands what a simulation tried: the same changes, as one step for each scope it wrote, all of them or none, without running the script again. Refused agent.stale where a scope has changed since it was tried, and agent.unknownSimulation for a token used, discarded, older than 15 minutes or not yours: simulate again.',
    inputSchema: TRIAL,
  },
  discard: {
    tier: 'write',
    description: 'Forgets a simulation without landing it.',
    inputSchema: TRIAL,
  },
  call: {
    tier: 'write',
    description:
      'Runs one tool by its plain name with its plain arguments, as a tool call outside a script is run. It is for what a script may not do, which api.describe lists under notInScripts: a picture of a view, moving the app, the tree of scopes, the people register, moving an observation. What it changes lands at once.',
    inputSchema: fields(
      {
        tool: string('The tool, by its own name: diagram.render, scope.create, app.open.'),
        args: openRecord('Its arguments, as that tool takes them, scope and ifRevision included.'),
      },
      ['tool'],
    ),
  },
} satisfies { readonly [name: string]: ToolRow }

/**
 * Follows the keys above, so renaming a tool there turns up every typed use of the old name.
 */
export type CodeToolName = keyof typeof BY_NAME

/** What a call of this tool is given once its arguments were checked. */
export type CodeArgumentsOf<Name extends CodeToolName> = ArgumentsIn<(typeof BY_NAME)[Name]['inputSchema']>

/** The tools of code mode, in which an agent sends a script instead of single calls. */
export const CODE_TOOLS: readonly ToolSpec[] = Object.entries(BY_NAME).map(([name, tool]) => ({
  name,
  ...tool,
}))

/**
 * Taken from the list, so names and specs keep the same members in the same order.
 */
export const CODE_TOOL_NAMES: readonly string[] = CODE_TOOLS.map(({ name }) => name)

export function isCodeTool(name: string): name is CodeToolName {
  // The names are typed as plain strings so that any string can be asked about. A yes narrows the
  // name to CodeToolName, which CodeArgumentsOf needs. The match is exact.
  return CODE_TOOL_NAMES.includes(name)
}

export function codeToolSpec(name: string): ToolSpec | undefined {
  // An unknown name gives undefined, so a caller has to deal with that before it reads the tier or
  // the schema.
  return CODE_TOOLS.find((tool) => tool.name === name)
}
