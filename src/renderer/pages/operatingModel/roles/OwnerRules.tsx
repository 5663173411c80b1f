import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { OperatingRuleKind } from '#renderer/model/kinds/operatingRule.ts'
import { OPERATING_RULE_KINDS } from '#shared/vocabulary.ts'

import { setRule } from '../edits/roleEdits.ts'
import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'

const RULE_WORDS = {
  applicationOwner: {
    before: 'operating.rule.applicationOwner',
    after: 'operating.rule.applicationOwnerAfter',
    unset: 'operating.rule.applicationOwnerUnset',
  },
  domainOwner: {
    before: 'operating.rule.domainOwner',
    after: 'operating.rule.domainOwnerAfter',
    unset: 'operating.rule.domainOwnerUnset',
  },
} as const satisfies Readonly<Record<OperatingRuleKind, object>>

/** Says by which role people own applications and domains. */
export function OwnerRules() {
  return (
    <div className="operating-rules" data-guide="operating.rules">
      {OPERATING_RULE_KINDS.map((kind) => (
        <Rule key={kind} kind={kind} />
      ))}
    </div>
  )
}

function Rule({ kind }: { readonly kind: OperatingRuleKind }) {
  const { t } = useStrings()
  const { model, readOnly, write } = useOperating()
  const { operatingRules, roles } = model
  const words = RULE_WORDS[kind]
  const held = operatingRules.find(({ id }) => id === kind)?.role
  return (
    <p>
      {t(words.before)}{' '}
      {readOnly ? (
        <strong>{held === undefined ? t('operating.rule.none') : nameIn(roles, held)}</strong>
      ) : (
        <span>
          <Select
            data-fit
            aria-label={t(words.before)}
            value={held ?? ''}
            options={[
              { value: '', label: t('operating.rule.none') },
              ...roles.map(({ id, name }) => ({ value: id, label: name })),
            ]}
            onChange={(role) => write(setRule(operatingRules, kind, role || undefined))}
          />
        </span>
      )}{' '}
      {t(words.after)} {held === undefined && <small>{t(words.unset)}</small>}
    </p>
  )
}
