import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { portProgress, portsOf } from '#renderer/model/plans/interfacePorts.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { usePlan } from '../planContext.ts'

/** Says in a row each what stands in the sections that are folded, and leads there. */
export function FoldedSections() {
  const { t } = useStrings()
  const { plan, mayWrite, goTo, isOpen } = usePlan()
  const { model } = useScopeSession()
  const ported = portProgress(portsOf(model, plan))
  const { moves = [] } = plan
  const link = (section: 'interfaces' | 'units', words: string) => (
    <span data-sheet-add="">
      <PanelLink onPress={() => goTo(section)}>{t(mayWrite ? words : 'plan.openSection')} ▸</PanelLink>
    </span>
  )
  return (
    <PropertyRows readOnly>
      {ported.total > 0 && !isOpen('interfaces') && (
        <PropertyRow
          label={t('plan.interfaces')}
          value={t('plan.interfacesRow', ported)}
          aside={link('interfaces', 'plan.setDays')}
        />
      )}
      {!isOpen('units') && (
        <PropertyRow
          label={t('plan.units')}
          value={moves.length === 0 ? t('plan.unitsNone') : t('plan.unitsSome', { count: moves.length })}
          aside={link('units', 'plan.moveAUnit')}
        />
      )}
    </PropertyRows>
  )
}
