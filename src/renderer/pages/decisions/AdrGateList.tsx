import '#renderer/kit/buttons/link.css'
import '#renderer/kit/tabs/spoken.css'
import './decisions.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { type AdrGateItem, adrGate, adrOpenItems } from '#renderer/model/decisions/adrGate.ts'
import { adrOptionNames } from '#renderer/model/decisions/decisionSections.ts'
import { isAdrLocked } from '#renderer/model/decisions/decisionStatus.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

const WORDS: { readonly [item in AdrGateItem]: { readonly label: string; readonly hint: string } } = {
  context: { label: 'adr.gate.context', hint: 'adr.gateHint.context' },
  options: { label: 'adr.gate.options', hint: 'adr.gateHint.options' },
  outcome: { label: 'adr.gate.outcome', hint: 'adr.gateHint.outcome' },
  consequence: { label: 'adr.gate.consequence', hint: 'adr.gateHint.consequence' },
  approved: { label: 'adr.gate.approved', hint: 'adr.gateHint.approved' },
  predecessors: { label: 'adr.gate.predecessors', hint: 'adr.gateHint.predecessors' },
  reason: { label: 'adr.gate.reason', hint: 'adr.gateHint.reason' },
  rejection: { label: 'adr.gate.rejection', hint: 'adr.gateHint.rejection' },
  successor: { label: 'adr.gate.successor', hint: 'adr.gateHint.successor' },
}

interface AdrGateListProps {
  readonly decision: Decision
  /** All decisions of its scope. */
  readonly list: readonly Decision[]
  /** Leads to where the item is written. */
  readonly onGoTo: (item: AdrGateItem) => void
}

/** What an open decision must still say before it can be accepted: one entry of a list of facts. */
export function AdrGateList({ decision, list, onGoTo }: AdrGateListProps) {
  const { t } = useStrings()
  if (isAdrLocked(decision)) return null

  const gate = adrGate(decision, 'accepted', { list })
  const open = adrOpenItems(gate).length
  return (
    <div className="adr-gate">
      <dt>
        {open === 0 && <Mark kind="agree" />}
        {open === 0 ? t('adr.gateClear') : plural(t, { one: 'adr.gateOpenOne', other: 'adr.gateOpen' }, open)}
      </dt>
      <dd>
        <ul>
          {gate.items.map(({ item, ok }) =>
            ok ? (
              <li key={item}>
                <Mark kind="agree" />
                <span>
                  {t(WORDS[item].label)}
                  <span className="kit-spoken"> ({t('adr.gateDone')})</span>
                </span>
              </li>
            ) : (
              <li key={item} data-open="">
                <i aria-hidden />
                <button type="button" className="kit-link" onClick={() => onGoTo(item)}>
                  {t(WORDS[item].label)}
                </button>
                <small>{gateHint(item, decision.body, t)}</small>
              </li>
            ),
          )}
        </ul>
      </dd>
    </div>
  )
}

function gateHint(item: AdrGateItem, body: string, t: Translate): string {
  const hint = t(WORDS[item].hint)
  if (item !== 'outcome') return hint
  const names = adrOptionNames(body).map((name) => t('adr.gateHint.quoted', { name }))
  return names.length === 0
    ? `${hint} ${t('adr.gateHint.outcomeNone')}`
    : `${hint} ${t('adr.gateHint.outcomeNames', { names: names.join(', ') })}`
}
