import { given } from '#shared/given.ts'

import type { Principle, PrincipleGroup } from '../kinds/principle.ts'

/** A principle while it is written. */
export interface PrincipleDraft
  extends
    Pick<Principle, 'aspects' | 'groups' | 'lastAspect' | 'regime' | 'statement' | 'status' | 'title'>,
    Required<Pick<Principle, 'implications' | 'question' | 'rationale'>> {
  /** The names of groups that are still to be made. */
  readonly newGroups: readonly string[]
  /** One text, with commas between them. */
  readonly keywords: string
}

export function draftOf(principle?: Principle): PrincipleDraft {
  return {
    title: principle?.title ?? '',
    statement: principle?.statement ?? '',
    regime: principle?.regime ?? 'flexible',
    status: principle?.status ?? 'candidate',
    question: principle?.question ?? '',
    aspects: principle?.aspects ?? [],
    lastAspect: principle?.lastAspect ?? 0,
    groups: principle?.groups ?? [],
    newGroups: [],
    rationale: principle?.rationale ?? '',
    implications: principle?.implications ?? '',
    keywords: (principle?.keywords ?? []).join(', '),
  }
}

/** The principle as written. What the draft says nothing of stays as it is in `base`. */
export function principleOf(
  draft: PrincipleDraft,
  base: Partial<Principle> & Pick<Principle, 'id' | 'number'>,
  groups: readonly string[],
  today: string,
): Principle {
  const { regime, status, lastAspect } = draft
  const keywords = draft.keywords.split(',').flatMap((word) => filled(word) ?? [])
  return given({
    ...base,
    title: draft.title.trim(),
    statement: draft.statement.trim(),
    regime,
    status,
    question: status === 'candidate' ? filled(draft.question) : undefined,
    aspects: draft.aspects
      .filter(({ text }) => filled(text))
      .map((aspect) => ({ ...aspect, text: aspect.text.trim() })),
    lastAspect,
    groups,
    rationale: filled(draft.rationale),
    implications: filled(draft.implications),
    keywords: keywords.length > 0 ? keywords : undefined,
    acceptedOn: status === 'accepted' ? (base.acceptedOn ?? today) : undefined,
  })
}

const filled = (text: string) => text.trim() || undefined

/** The groups of a scope with those that a draft adds, and the ids of all under which the draft is filed. */
export function withNewGroups(
  groups: readonly PrincipleGroup[],
  { groups: filed, newGroups }: Pick<PrincipleDraft, 'groups' | 'newGroups'>,
  makeId: (prefix: string) => string,
): { readonly groups: readonly PrincipleGroup[]; readonly ids: readonly string[] } {
  const all = [...groups]
  const added = newGroups.map((name) => {
    const held = all.find((group) => group.name.toLowerCase() === name.toLowerCase())
    if (held) return held.id
    const group = { id: makeId('pg'), name }
    all.push(group)
    return group.id
  })
  return { groups: all, ids: [...new Set([...filed, ...added])] }
}
