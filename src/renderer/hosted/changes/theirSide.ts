import type { Command } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Resolution } from '../pending/conflict.ts'

/** Who was there before us, and when. */
export function theirSide(
  { competing: [first] }: Pick<Resolution, 'competing'>,
  s: Translate,
): { readonly who: string; readonly at?: number } {
  if (!first) return { who: s('hosted.settle.somebody') }
  const who = first.byName || first.by || s('hosted.settle.somebody')
  return first.at > 0 ? { who, at: first.at } : { who }
}

/** The name that everybody now reads on the record that a conflict is about; of an arrangement that is its view. */
export function titleOf({ command }: Pick<Resolution, 'command'>, model: Model): string | undefined {
  const { elements, diagrams, relations } = model
  const id = String(command.id)
  const record = elements.get(id) ?? diagrams.get(id) ?? diagrams.get(String(viewOf(command)))
  return record?.name || relations.get(id)?.label || undefined
}

/** The view on which all of a change happens. */
function viewOf({ commands, diagramId }: Command): unknown {
  if (!Array.isArray(commands)) return diagramId
  const [view, ...others] = (commands as readonly Command[]).map(viewOf)
  return others.every((other) => other === view) ? view : undefined
}
