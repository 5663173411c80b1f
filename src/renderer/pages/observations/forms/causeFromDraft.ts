import { bodyOr, causeTemplate, withReason } from '#renderer/model/analysis/bodySections.ts'
import { linkCause, type LinkContext, type LinkTarget } from '#renderer/model/analysis/causeLinks.ts'
import { newCause } from '#renderer/model/analysis/causes.ts'
import { nextCauseNumber } from '#renderer/model/analysis/labels.ts'
import type { Cause, CauseStrength } from '#renderer/model/kinds/cause.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** A cause as it is written in a form. */
export interface CauseDraft {
  readonly title: string
  readonly why: string
  readonly root: boolean
  readonly strength: CauseStrength
  readonly body?: string
}

export const BLANK_CAUSE: CauseDraft = { title: '', why: '', root: false, strength: 'normal' }

interface Made {
  readonly id: string
  readonly number: number
  readonly t: Translate
}

export function causeFromDraft({ title, why, root, body }: CauseDraft, { id, number, t }: Made): Cause {
  const text = withReason(bodyOr(body, causeTemplate(t)), why, t)
  return newCause({ id, number, title, root, body: text, t })
}

export interface LinkedCause {
  readonly id: string
  readonly draft: CauseDraft
  readonly explains: LinkTarget
  /** Causes of the same scope that lie behind the new one. A root cause has none. */
  readonly behind?: readonly { readonly id: string; readonly strength: CauseStrength }[]
  /** Needed for a record of a scope below. */
  readonly context?: LinkContext | undefined
  readonly t: Translate
}

/** Adds a cause that explains what it was written for. */
export function addCauseLinked(
  causes: readonly Cause[],
  { id, draft, explains, behind = [], context, t }: LinkedCause,
): readonly Cause[] {
  const { strength, root } = draft
  const made = causeFromDraft(draft, { id, number: nextCauseNumber(causes), t })
  const linked = linkCause([...causes, made], id, { ...explains, strength }, context)
  if (root) return linked
  return behind.reduce(
    (held, deeper) => linkCause(held, deeper.id, { id, strength: deeper.strength }),
    linked,
  )
}
