import { useMemo } from 'react'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { byName } from '#shared/order.ts'

import { useUnit } from './unitContext.ts'

/** The applications of the unit, wherever they are kept. */
export function Owns() {
  const { t } = useStrings()
  const scope = useScopeUp()
  const { elements } = useScopeSession().model
  const { index } = useParts().tree
  const { unit } = useUnit()
  const names = useMemo(() => {
    const elsewhere = index.register().filter(({ master }) => master !== scope)
    const here = elements.filter((element) => element.kind === 'application' && !isStandIn(element))
    return [...elsewhere, ...here]
      .filter(({ partyId }) => partyId === unit.id)
      .map(({ name }) => name)
      .toSorted(byName)
  }, [index, scope, elements, unit.id])
  return (
    <PanelSection title={t('unit.owns')}>
      {names.length > 0 ? <p>{names.join(', ')}</p> : <FieldText>{t('unit.ownsNone')}</FieldText>}
    </PanelSection>
  )
}
