import { useState } from 'react'

import { type RecordAddress, sameAddress } from '#renderer/model/analysis/analysisWork.ts'
import {
  causeDefaults,
  observationDefaults,
  withMergedDescriptions,
} from '#renderer/model/analysis/mergedDefaults.ts'

import { useReader } from '../readers/readerContext.ts'
import type { MergeRecord } from './mergeCandidates.ts'
import type { MergeValues } from './mergeFields.ts'

/** What the record says that stays, in the words of the person where they have any. */
export function useMergedValues(survivor: MergeRecord | undefined, absorbed: readonly MergeRecord[]) {
  const { nameOfScope, t } = useReader()
  const [chosen, say] = useState<MergeValues>({})
  /** The records whose descriptions the person had before them in the text. */
  const [added, setAdded] = useState<readonly RecordAddress[]>([])

  const isIn = ({ at }: MergeRecord) => added.some((each) => sameAddress(each, at))
  const isMissing = (record: MergeRecord) => record.held.record.body.trim() !== '' && !isIn(record)
  const describing = (text: string, records: readonly MergeRecord[]) =>
    withMergedDescriptions(
      text,
      records.map(({ at, held, code }) => ({
        label: code,
        scope: at.scope === survivor?.at.scope ? undefined : nameOfScope(at.scope),
        body: held.record.body,
      })),
      t,
    )
  const values = { ...(survivor && defaultsOf(survivor, absorbed)), ...chosen }
  // A text that was written while another record was to stay does not push out what this one says.
  if (survivor && chosen.body !== undefined && isMissing(survivor)) {
    values.body = describing(chosen.body, [survivor])
  }
  const { body = '' } = values

  /** The text written holds what the record that stays says, and the others given. */
  function write(text: string, others: readonly MergeRecord[] = []) {
    const inText = survivor ? [survivor, ...others] : others
    say({ ...chosen, body: text })
    setAdded([...added, ...inText.filter((each) => !isIn(each)).map(({ at }) => at)])
  }

  const others = absorbed.filter(isMissing)
  return {
    values,
    isWorded: Object.keys(chosen).length > 0,
    say: (said: Omit<MergeValues, 'body'>) => say({ ...chosen, ...said }),
    describe: (text: string) => write(text),
    /** Adds what the others describe; absent when there is nothing to add. */
    ...(others.length > 0 && {
      addOthers: () => write(describing(body, others), others),
    }),
  }
}

function defaultsOf({ held }: MergeRecord, absorbed: readonly MergeRecord[]): MergeValues {
  if (held.kind === 'cause') return causeDefaults(held.record)
  const others = absorbed.flatMap((each) => (each.held.kind === 'observation' ? each.held.record : []))
  return observationDefaults(held.record, others)
}
