import { fields, integer, string, strings } from './argumentForms.ts'
import type { RecordForm } from './argumentForms.ts'
import type { ToolName } from './toolNames.ts'

/**
 * How a tool stands towards the model and the screen: it answers, it makes one change,
 * it works on a view as drawn, or it moves the app in front of the person.
 */
export type Tier = 'read' | 'write' | 'see' | 'drive'

export interface ToolSpec {
  readonly name: string
  readonly tier: Tier
  /** What a tool of the see tier is on a sheet's poster, where it needs no screen. */
  readonly onASheet?: 'read' | 'write'
  readonly description: string
  /** What is too long to tell everybody: an agent reads it on demand, and its description says that it may. */
  readonly rules?: readonly string[]
  readonly inputSchema: RecordForm
}

export type ToolRow = Omit<ToolSpec, 'name'>

/** The tools of one family by their names. */
export type ToolFamily = { readonly [Name in ToolName]?: ToolRow }

export const NO_ARGUMENTS = fields({})

export function ID(what: string) {
  return string(`The id of the ${what}.`)
}

export function personArgument(what: string) {
  return {
    anyOf: [{ type: 'string' }, fields({ person: string('A register id.') }, ['person'])],
    description: `${what} A person: { "person": id } or text (rules.read person).`,
  } as const
}

/** What every list tool takes, with its own default and most rows a page. */
export function pagingArguments({ limit, max }: { readonly limit: number; readonly max: number }) {
  return {
    cursor: string("The last page's next."),
    fields: strings('Only these fields, and id.'),
    limit: integer(`Rows per page; default ${limit}.`, { minimum: 1, maximum: max }),
  }
}
