import type { RecordAddress } from '#renderer/model/analysis/analysisWork.ts'
import type { MergeChoices, MergeLink } from '#renderer/model/analysis/mergeLinks.ts'

import { TitledSection } from '../bars/TitledSection.tsx'
import { StrengthSelect } from '../dialogs/fields/StrengthSelect.tsx'
import { useReader } from '../readers/readerContext.ts'
import { MERGE_LINK_REFUSAL } from './mergeWords.ts'
import type { Merging } from './useMerge.ts'

/** The links that go over to the record that stays, and those that cannot. */
export function MergedLinks({ merging: { plan, choices, settle } }: { readonly merging: Merging }) {
  const { t } = useReader()
  return (
    <TitledSection title={t('observation.mergeMoves')} guide="merge.links">
      {plan.links.length === 0 && <p>{t('observation.mergeNoLinks')}</p>}
      <div className="obs-choice">
        {plan.links.map((link) => (
          <LinkRow
            key={link.key}
            link={link}
            choice={choices[link.key]}
            onSettle={(choice) => settle(link.key, choice)}
          />
        ))}
      </div>
    </TitledSection>
  )
}

interface LinkRowProps {
  readonly link: MergeLink
  readonly choice: MergeChoices[string] | undefined
  readonly onSettle: (choice: MergeChoices[string]) => void
}

function LinkRow({ link, choice, onSettle }: LinkRowProps) {
  const { t, nameOf } = useReader()
  const { kind, holder, target, into, refusal, moves, both, offered } = link
  const word = kind === 'explains' ? 'observation.mergeLinkExplains' : 'observation.mergeLinkAddresses'
  const said = (ends: { readonly holder: RecordAddress; readonly target: RecordAddress }) => ({
    holder: nameOf(ends.holder.id, ends.holder.scope),
    target: nameOf(ends.target.id, ends.target.scope),
  })
  const text = t(word, said({ holder, target }))
  return (
    <div>
      <label>
        <input
          type="checkbox"
          className="kit-tick"
          checked={moves}
          disabled={refusal !== undefined}
          aria-label={t('observation.mergeLinkMove', { text })}
          onChange={() => onSettle({ move: !moves })}
        />
        <span className="obs-row">
          <span>{text}</span>
          <small>
            {refusal ? t(MERGE_LINK_REFUSAL[refusal]) : t('observation.mergeLinkAfter', said(into))}
          </small>
        </span>
      </label>
      {moves && both && (
        <StrengthSelect
          compact
          label={t('observation.mergeLinkStrength')}
          value={choice?.strength ?? offered}
          onChange={(strength) => onSettle({ strength })}
        />
      )}
    </div>
  )
}
