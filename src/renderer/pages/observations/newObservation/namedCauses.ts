import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { BLANK_CAUSE, type CauseDraft } from '../forms/causeFromDraft.ts'
import type { NamedCause } from '../forms/recordObservation.ts'

type Row = NamedCause & { readonly key: string }

/** The causes that somebody names while they record an observation. */
export interface NamedCauses {
  readonly rows: readonly Row[]
  /** The next new cause, which stays while its fields are put away. */
  readonly draft: CauseDraft
  readonly isWriting: boolean
  /** How many new ones there have been, so that no two rows share a key. */
  readonly made: number
}

export const NO_CAUSES: NamedCauses = { rows: [], draft: BLANK_CAUSE, isWriting: false, made: 0 }

export const isWritten = ({ title, why }: CauseDraft) => title.trim() !== '' || why.trim() !== ''

export function withDraft({ rows, draft, made }: NamedCauses): NamedCauses {
  const { title, why } = draft
  const row: Row = {
    kind: 'new',
    key: `new-${made}`,
    draft: { ...draft, title: title.trim(), why: why.trim() },
  }
  return { rows: [...rows, row], draft: BLANK_CAUSE, isWriting: false, made: made + 1 }
}

export function withExisting(causes: NamedCauses, id: string): NamedCauses {
  const key = `link-${id}`
  if (causes.rows.some((row) => row.key === key)) return causes
  return { ...causes, rows: [...causes.rows, { kind: 'existing', key, id, strength: 'normal' }] }
}

export function withStrength(causes: NamedCauses, key: string, strength: CauseStrength): NamedCauses {
  const rows = causes.rows.map((row): Row => {
    if (row.key !== key) return row
    return row.kind === 'new' ? { ...row, draft: { ...row.draft, strength } } : { ...row, strength }
  })
  return { ...causes, rows }
}

/** All that is recorded with the observation. A cause still in its fields goes with it, so that it is not lost. */
export function causesToRecord(causes: NamedCauses): readonly NamedCause[] {
  const isLeft = causes.isWriting && causes.draft.title.trim() !== ''
  return (isLeft ? withDraft(causes) : causes).rows.map(({ key: _key, ...named }) => named)
}

/** Says what one press records. */
export function recordLabel(causes: readonly NamedCause[], t: Translate): string {
  const made = causes.filter(({ kind }) => kind === 'new').length
  const linked = causes.length - made
  const parts = [
    made === 1 && t('observation.formNewCausesOne'),
    made > 1 && t('observation.formNewCausesMany', { count: made }),
    linked === 1 && t('observation.formLinksOne'),
    linked > 1 && t('observation.formLinksMany', { count: linked }),
  ].filter((part) => part !== false)
  const [first, second] = parts
  if (first === undefined) return t('observation.formRecord')
  const what = second === undefined ? first : t('observation.formAnd', { first, second })
  return t('observation.formRecordWith', { what })
}
