import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { InteractionMode, Relation } from '#renderer/model/kinds/relation.ts'
import { given } from '#shared/given.ts'

interface Named {
  readonly id: string
  readonly name: string
}

/** What opens the dialog: a unit that declares an interaction, or one that has been declared. */
export type Interacting =
  | { readonly mode: 'new'; readonly from: Named; readonly with?: string | undefined }
  | { readonly mode: 'edit'; readonly from: Named; readonly row: Relation }

export interface InteractionForm {
  readonly with: string
  readonly mode: InteractionMode | ''
  readonly from: string
  readonly until: string
}

export function formOf(interacting: Interacting): InteractionForm {
  if (interacting.mode === 'new') return { with: interacting.with ?? '', mode: '', from: '', until: '' }
  const { row, from } = interacting
  return {
    with: otherEnd(row, from.id),
    mode: row.mode ?? '',
    from: row.validFrom ?? '',
    until: row.validUntil ?? '',
  }
}

export function otherEnd({ sourceId, targetId }: Relation, unitId: string): string {
  return sourceId === unitId ? targetId : sourceId
}

export function interactionOf(form: InteractionForm, id: string, fromId: string): Relation {
  return {
    id,
    type: 'interacts',
    sourceId: fromId,
    targetId: form.with,
    ...given({
      mode: form.mode || undefined,
      validFrom: form.from || undefined,
      validUntil: form.until || undefined,
    }),
  }
}

const FIELDS = ['mode', 'validFrom', 'validUntil'] as const

/** What the form changes. The interaction keeps its direction, whichever of its units opened it. */
export function interactionPatch(held: Relation, next: Relation): Patch<Relation> {
  const fromId = next.sourceId
  const changed = FIELDS.filter((field) => next[field] !== held[field]).map((field) => [field, next[field]])
  if (otherEnd(held, fromId) !== next.targetId) {
    changed.push([held.sourceId === fromId ? 'targetId' : 'sourceId', next.targetId])
  }
  return Object.fromEntries(changed)
}

export function isBackwards({ from, until }: InteractionForm): boolean {
  return from !== '' && until !== '' && until < from
}
