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

/** The name that everybody now reads on the record that a conflict is about. */
export function titleOf({ command }: Pick<Resolution, 'command'>, model: Model): string | undefined {
  const { id } = command
  if (typeof id !== 'string') return undefined
  return (
    (model.elements.get(id) ?? model.diagrams.get(id))?.name || model.relations.get(id)?.label || undefined
  )
}
