import { isRootCause } from '#renderer/model/analysis/causes.ts'
import type { MergedCause, MergedObservation } from '#renderer/model/analysis/planMerge.ts'
import { personRefFromKey, personRefKey, personRefOf } from '#renderer/model/kinds/personReference.ts'
import { STATE_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { IMPACT_LABEL } from '#renderer/records/recordWords/observationWords.ts'
import { OBSERVATION_IMPACTS } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Mergeable, MergeRecord } from './mergeCandidates.ts'

/** What the record that stays will say. */
export type MergeValues = MergedCause & MergedObservation

export type FieldKey = 'by' | 'date' | 'impact' | 'root' | 'state' | 'title' | 'where'

export interface MergeField {
  readonly key: FieldKey
  /** A text key. */
  readonly label: string
  /** What holds now, as text. */
  readonly value: string
  /** What the records say, each once. */
  readonly options: readonly { readonly code: string; readonly value: string; readonly said: string }[]
}

interface FieldWords {
  codeOf(record: MergeRecord): string
  readonly t: Translate
  day(date: string): string
  person(reference: ReturnType<typeof personRefOf>): string
}

interface FieldRow {
  readonly label: string
  /** Stands out of the record, or of the values that hold. */
  read(said: MergeValues): string | undefined
  say?(value: string, words: FieldWords): string
}

const TITLE: FieldRow = { label: 'observation.titleField', read: ({ title }) => title }
const OBSERVATION_FIELDS = {
  title: TITLE,
  where: { label: 'observation.whereField', read: ({ where }) => where },
  by: {
    label: 'observation.byField',
    read({ by }) {
      const person = personRefOf(by)
      return person && personRefKey(person)
    },
    say: (value, { person }) => person(personRefFromKey(value)),
  },
  impact: {
    label: 'observation.impactField',
    read: ({ impact }) => impact,
    say: (value, { t }) => t(IMPACT_LABEL[OBSERVATION_IMPACTS.find((each) => each === value) ?? 'minor']),
  },
  date: {
    label: 'observation.mergeFirstSeen',
    read: ({ date }) => date,
    say: (value, { day }) => day(value),
  },
} as const satisfies Partial<Record<FieldKey, FieldRow>>
const CAUSE_FIELDS = {
  title: TITLE,
  state: {
    label: 'observation.mergeStateField',
    read: ({ state }) => state,
    say: (value, { t }) => t(STATE_LABEL[value === 'verified' ? value : 'assumed']),
  },
  root: {
    label: 'observation.rootCause',
    read: ({ root = false }) => String(root),
    say: (value, { t }) => t(value === 'true' ? 'observation.rootCause' : 'observation.mergeNotRootValue'),
  },
} as const satisfies Partial<Record<FieldKey, FieldRow>>

/** The fields in which records may differ, with what each of them says. */
export function mergeFields(
  [survivor, ...others]: readonly [MergeRecord, ...MergeRecord[]],
  values: MergeValues,
  words: FieldWords,
): MergeField[] {
  const rows: Partial<Record<FieldKey, FieldRow>> =
    survivor.held.kind === 'cause' ? CAUSE_FIELDS : OBSERVATION_FIELDS
  return Object.entries(rows).map(([key, { label, read, say }]) => {
    const said = new Map<string, string>()
    for (const record of [survivor, ...others]) {
      const value = read(valuesOf(record.held)) ?? ''
      if (value.trim() !== '' && !said.has(value)) said.set(value, words.codeOf(record))
    }
    const options = Array.from(said, ([value, code]) => ({ value, code, said: say?.(value, words) ?? value }))
    return { key: key as FieldKey, label, value: read(values) ?? '', options }
  })
}

function valuesOf(held: Mergeable): MergeValues {
  if (held.kind === 'observation') return held.record
  const { title, state } = held.record
  return { title, state, root: isRootCause(held.record) }
}

/** The value that a text stands for; nothing where the field cannot hold it. */
export function valueOf(key: FieldKey, text: string): MergeValues {
  switch (key) {
    case 'by':
      // An absent person would leave the one that the record names.
      return { by: personRefFromKey(text) ?? '' }
    case 'impact': {
      const impact = OBSERVATION_IMPACTS.find((each) => each === text)
      return impact ? { impact } : {}
    }
    case 'state':
      return text === 'verified' || text === 'assumed' ? { state: text } : {}
    case 'root':
      return { root: text === 'true' }
    case 'date':
    case 'title':
    case 'where':
      return { [key]: text }
  }
}
