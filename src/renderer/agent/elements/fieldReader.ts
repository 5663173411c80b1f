import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'

export type ElementArguments = Omit<CallArguments<'element.update'>, 'id'>

/** Reads its own arguments into the fields to change, or says what is wrong with one. */
export type FieldReader = (
  args: ElementArguments,
  held: Element,
  view: WriteView,
) => Patch<Element> | AgentRefusal

/** Null and the empty text clear a field. */
export function cleared(value: unknown): value is null | '' {
  return value === null || value === ''
}
