import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { lineSaidOf } from '#renderer/model/organisation/saidLines.ts'

import { useOperating } from '../operatingParts.ts'
import { lineWords } from '../readerParts/lineWords.ts'

interface LineChainProps {
  readonly type: UnitType
  readonly slot: Slot
}

interface Level {
  readonly name: string
  readonly says: string
  readonly wins?: boolean
  readonly here?: boolean
}

/** Who says whom the holders of a role report to: the first that says something decides. */
export function LineChain({ type, slot }: LineChainProps) {
  const { t } = useStrings()
  const { facts, model } = useOperating()
  const { roles } = model
  const own = lineSaidOf('solid', slot)
  const ofRole = lineSaidOf(
    'solid',
    roles.find(({ id }) => id === slot.role),
  )
  const units = new Set(facts.unitsOfType(type.id).map(({ id }) => id))
  const saidBelow = (on: 'holder' | 'unit') => {
    const count = facts.saidBelow.filter(
      (each) =>
        each.on === on && each.kind === 'solid' && each.roleId === slot.role && units.has(each.unitId),
    ).length
    return count === 0 ? t('operating.chainNobody') : t('operating.chainSome', { count })
  }
  const levels: readonly Level[] = [
    { name: t('operating.chainHolder'), says: saidBelow('holder') },
    { name: t('operating.chainUnit'), says: saidBelow('unit') },
    {
      name: type.name,
      says: own
        ? `${lineWords(own, roles, t)} · ${t('operating.chainThisOne')}`
        : t('operating.chainNothing'),
      wins: own !== undefined,
      here: own !== undefined,
    },
    {
      name: t('operating.chainRole'),
      says: ofRole ? lineWords(ofRole, roles, t) : t('operating.chainNothing'),
      wins: !own && ofRole !== undefined,
    },
    { name: t('operating.chainNesting'), says: t('operating.chainNestingSays'), wins: !own && !ofRole },
  ]
  return (
    <PanelSection title={t('operating.chainTitle')}>
      <dl className="operating-chain">
        {levels.map(({ name, says, wins, here }) => (
          <div key={name} data-wins={wins || undefined} data-here={here || undefined}>
            <dt>{name}</dt>
            <dd>{says}</dd>
          </div>
        ))}
      </dl>
    </PanelSection>
  )
}
