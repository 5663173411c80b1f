import '#renderer/kit/fields/tick.css'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { onOff } from '#renderer/kit/list/filterChoices.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { AdrGateItem } from '#renderer/model/decisions/adrGate.ts'
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import { PersonRefField } from '#renderer/records/people/PersonRefField.tsx'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { AdrGateList } from '../AdrGateList.tsx'
import { proposerText } from '../signerText.ts'
import type { WrittenDecision } from './AdrWriting.tsx'
import { SignersEdit } from './SignersEdit.tsx'

export const SIGNERS_PLACE = 'adr-write-signers'
export const SUPERSEDES_PLACE = 'adr-write-supersedes'

interface WritingAsideProps {
  /** As it is being written. */
  readonly decision: Decision
  readonly list: readonly Decision[]
  readonly write: (patch: Partial<WrittenDecision>) => void
  readonly onGoTo: (item: AdrGateItem) => void
}

/** What stands beside the text of a decision while it is written. */
export function WritingAside({ decision, list, write, onGoTo }: WritingAsideProps) {
  const { t } = useStrings()
  const names = usePersonNames()
  const { id, signers, proposedBy, proposedAs, supersedes = [] } = decision
  const offered = list.filter(
    (each) => each.id !== id && (each.status === 'accepted' || supersedes.includes(each.id)),
  )
  // What is no longer in force, or is gone, keeps its tick until a person takes it away.
  const gone = supersedes.filter((replaced) => !list.some((each) => each.id === replaced))
  const ticks = [
    ...offered.map((other) => ({ id: other.id, label: `${formatAdrNumber(other.number)} ${other.title}` })),
    ...gone.map((replaced) => ({ id: replaced, label: replaced })),
  ]
  return (
    <div className="adr-aside">
      <dl>
        <AdrGateList decision={decision} list={list} onGoTo={onGoTo} />
      </dl>
      <div id={SIGNERS_PLACE} data-guide="decision.signers">
        <PanelSection title={t('adr.signers')}>
          <SignersEdit signers={signers} onChange={(next) => write({ signers: next })} />
        </PanelSection>
      </div>
      <PanelSection>
        {proposedAs !== undefined && names.apart(proposedBy) ? (
          <TextField
            readOnly
            label={t('adr.proposedBy')}
            value={proposerText(decision, names)}
            onChange={() => {}}
          />
        ) : (
          <PersonRefField
            commit="blur"
            names={names}
            label={t('adr.proposedBy')}
            value={proposedBy}
            onChange={(next) => write({ proposedBy: next })}
          />
        )}
      </PanelSection>
      {ticks.length > 0 && (
        <div id={SUPERSEDES_PLACE} role="group" aria-label={t('adr.supersedesField')}>
          <PanelSection title={t('adr.supersedesField')}>
            <p>{t('adr.supersedesHelp')}</p>
            {ticks.map((tick) => (
              <label key={tick.id} className="adr-tick">
                <input
                  type="checkbox"
                  className="kit-tick"
                  checked={supersedes.includes(tick.id)}
                  onChange={({ target }) => write({ supersedes: onOff(supersedes, tick.id, target.checked) })}
                />
                {tick.label}
              </label>
            ))}
          </PanelSection>
        </div>
      )}
    </div>
  )
}
