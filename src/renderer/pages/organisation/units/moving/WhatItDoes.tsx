import '../units.css'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { loopWords } from '#renderer/model/organisation/lineRefusals.ts'
import { typeOfUnit } from '#renderer/model/organisation/slots.ts'
import type { UnitMovePlan } from '#renderer/model/organisation/unitMove.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useLineWords } from '../../reportingLines/lineSentence.ts'
import { managedByWords, refusalText } from './moveWords.ts'
import type { MovePlan } from './useMovePlan.ts'

/** What a move will do, before anything is written. */
export function WhatItDoes({ move }: { readonly move: MovePlan }) {
  const { t, language } = useStrings()
  const { here, parent, plan } = move
  if (!plan) return <FieldText>{t('unitMove.keeps')}</FieldText>
  if (!plan.ok) {
    return (
      <p role="status" className="unit-warn" data-tone="bad">
        {refusalText(plan, parent || undefined, { t, language, name: here.name })}
      </p>
    )
  }
  if (plan.moved.length === 0) return <FieldText>{t('unitMove.already')}</FieldText>

  const { units, unitTypes } = here.at.organisation
  const typeName = (unitId: string) => typeOfUnit(unitTypes, recordsById(units).get(unitId) ?? {})?.name ?? ''
  return (
    <div className="unit-does">
      {plan.fits
        .filter(({ fits }) => !fits)
        .map(({ unitId }) => (
          <p key={unitId} className="unit-warn">
            {t('unitMove.misfit', { unit: here.name(unitId), type: typeName(unitId) })}
          </p>
        ))}
      {plan.loop && (
        <p className="unit-warn">
          {t('unitMove.closesLoop', { loop: loopWords(plan.loop, here.at.organisation, t) })}
        </p>
      )}
      {plan.planned.map(({ unitId, on, plan: { id } }) => (
        <FieldText key={`${id} ${unitId} ${on}`}>
          {t('unitMove.plannedLater', { unit: here.name(unitId), day: formatDay(on, language) })}
        </FieldText>
      ))}
      <ManagedBy move={move} plan={plan} />
      <LinesMoved move={move} plan={plan} />
      <FieldText>{t('unitMove.keeps')}</FieldText>
    </div>
  )
}

interface MoveAndPlan {
  readonly move: MovePlan
  readonly plan: UnitMovePlan
}

/** Who manages each unit from above, now and afterwards. */
function ManagedBy({ move: { here }, plan }: MoveAndPlan) {
  const { t } = useStrings()
  const people = usePersonNames()
  const { roles } = here.at.organisation
  const role = (id: string) => recordsById(roles).get(id)?.name ?? id
  const words = { t, unit: here.name, role, people }
  return (
    <section>
      <h3>{t('unitMove.managedBy')}</h3>
      <FieldText>{t('unitMove.managedHint')}</FieldText>
      {plan.managers.map(({ unitId, before, after }) => (
        <div key={unitId}>
          {plan.managers.length > 1 && <strong>{here.name(unitId)}</strong>}
          <p>{t('unitMove.managedNow', { managers: managedByWords(before, words) })}</p>
          <p>{t('unitMove.managedAfter', { managers: managedByWords(after, words) })}</p>
        </div>
      ))}
    </section>
  )
}

/** The reporting lines that lead elsewhere than before. */
function LinesMoved({ move: { here }, plan: { lines, organisation } }: MoveAndPlan) {
  const { t } = useStrings()
  const { todayDay } = useParts()
  const lineWords = useLineWords(organisation, todayDay)
  if (lines.length === 0) return null
  return (
    <section>
      <h3>{t('unitMove.lines')}</h3>
      <ul>
        {lines.map((line) => (
          <li key={`${line.unitId} ${line.roleId} ${line.kind} ${line.assignmentId ?? ''}`}>
            {here.name(line.unitId)}: {lineWords(line)}
          </li>
        ))}
      </ul>
    </section>
  )
}
