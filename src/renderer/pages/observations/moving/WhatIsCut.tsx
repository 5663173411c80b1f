import type { MovePlan } from '#renderer/model/analysis/planMove.ts'

import { TitledSection } from '../bars/TitledSection.tsx'
import { useReader } from '../readers/readerContext.ts'
import type { Moving } from './usePageMove.ts'

/** What the observation leaves behind, and what it finds again where it was before. */
export function WhatIsCut({ moving: { plan, cut } }: { readonly moving: Moving }) {
  const { t, elementName } = useReader()
  const { restored = [], dangling = [] } = plan?.ok ? plan : {}
  return (
    <TitledSection title={t('observation.moveCut')} guide="move.cut">
      {cut.length === 0 ? <p>{t('observation.moveCutNone')}</p> : <Explaining causes={cut} />}
      {dangling.length > 0 && (
        <p>{t('observation.moveDangling', { names: dangling.map(elementName).join(', ') })}</p>
      )}
      {restored.length > 0 && (
        <>
          <h3>{t('observation.moveRestored')}</h3>
          <Explaining causes={restored} />
        </>
      )}
    </TitledSection>
  )
}

function Explaining({ causes }: { readonly causes: MovePlan['cut'] }) {
  const { t, nameOf } = useReader()
  return (
    <ul className="obs-history">
      {causes.map(({ holder, solutions }) => (
        <li key={`${holder.scope}#${holder.id}`} className="obs-row">
          <span>{t('observation.moveCutRow', { cause: nameOf(holder.id, holder.scope) })}</span>
          {solutions.length > 0 && (
            <small>
              {t('observation.moveCutReaches', {
                solutions: solutions.map(({ id, scope }) => nameOf(id, scope)).join(', '),
              })}
            </small>
          )}
        </li>
      ))}
    </ul>
  )
}
