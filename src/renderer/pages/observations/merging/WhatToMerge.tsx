import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { sameAddress } from '#renderer/model/analysis/analysisWork.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { RowText, TitledSection } from '../bars/TitledSection.tsx'
import { useReader } from '../readers/readerContext.ts'
import { MERGE_HIT_LIMIT, mergeCandidates, type MergeRecord } from './mergeCandidates.ts'
import type { Merging } from './useMerge.ts'

/** The records that become one, and those that may be the same. */
export function WhatToMerge({ merging }: { readonly merging: Merging }) {
  const { t, here, nameOfScope } = useReader()
  const { writable } = useParts()
  const { kind, picked, survivor, scopes, codeOf, toggle, keep } = merging
  const [query, find] = useState('')
  const [across, setAcross] = useState(false)

  const scopeName = (path: string) => scopeTrail(path, nameOfScope) || nameOfScope(path)
  const found = mergeCandidates({ kind, scopes, across, query, picked, scopeName })
  const more = found.length - MERGE_HIT_LIMIT
  const isPicked = ({ at }: MergeRecord) => picked.some((each) => sameAddress(each.at, at))
  const closedOf = ({ at: { scope } }: MergeRecord) =>
    writable(scope) ? undefined : t('observation.mergeNotYoursRow')
  const rowOf = (record: MergeRecord) => (
    <RowText
      label={record.code}
      title={record.held.record.title}
      scopeName={record.at.scope === here ? undefined : scopeName(record.at.scope)}
      closed={closedOf(record)}
    />
  )

  return (
    <TitledSection title={t('observation.mergeWhat')} guide="merge.what">
      <fieldset className="obs-choice" data-guide="merge.survivor">
        <legend>{t('observation.mergePicked')}</legend>
        {picked.map((record) => (
          <div key={`${record.at.scope}#${record.at.id}`}>
            <label>
              <input
                type="radio"
                className="kit-radio"
                name="merge-survivor"
                checked={record === survivor}
                onChange={() => keep(record.at)}
              />
              {rowOf(record)}
            </label>
            {record === survivor && <small>{t('observation.mergeSurvivor')}</small>}
            {picked.length > 1 && (
              <Button size="small" variant="quiet" onClick={() => toggle(record.at)}>
                {t('observation.mergeRemove', { label: codeOf(record) })}
              </Button>
            )}
          </div>
        ))}
      </fieldset>
      <FindField
        fill
        label={t(kind === 'cause' ? 'observation.mergeSearchCauses' : 'observation.mergeSearchObservations')}
        value={query}
        onChange={find}
        data-guide="merge.search"
      />
      {scopes.length > 1 && (
        <div>
          <Switch
            label={t('observation.mergeAcross')}
            checked={across}
            onChange={setAcross}
            data-guide="merge.across"
          />
          <FieldText>{t('observation.mergeAcrossHint')}</FieldText>
        </div>
      )}
      <fieldset className="obs-choice" data-scrolls>
        <legend>{t('observation.mergeFound')}</legend>
        {found.length === 0 && <p>{t('observation.mergeNoHits')}</p>}
        {found.slice(0, MERGE_HIT_LIMIT).map((record) => (
          <div key={`${record.at.scope}#${record.at.id}`}>
            <label>
              <input
                type="checkbox"
                className="kit-tick"
                checked={isPicked(record)}
                disabled={closedOf(record) !== undefined && !isPicked(record)}
                onChange={() => toggle(record.at)}
              />
              {rowOf(record)}
            </label>
          </div>
        ))}
        {more > 0 && <p>{t('observation.mergeMoreHits', { count: more })}</p>}
      </fieldset>
    </TitledSection>
  )
}
