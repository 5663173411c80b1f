import '../merging/merging.css'
import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import type { RecordAddress } from '#renderer/model/analysis/analysisWork.ts'
import { formatObservationNumber } from '#renderer/model/analysis/labels.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { TitledSection } from '../bars/TitledSection.tsx'
import { type Moving, usePageMove } from './usePageMove.ts'
import { WhatIsCut } from './WhatIsCut.tsx'
import { WhatMoves } from './WhatMoves.tsx'

interface MovePageProps {
  /** An observation of the open scope. */
  readonly id: string
  readonly onMoved: (at: RecordAddress) => void
  readonly onClose: () => void
}

/** Takes an observation to the scope that it belongs to, and shows beforehand what that cuts. */
export function MovePage({ id, onMoved, onClose }: MovePageProps) {
  const { t } = useStrings()
  const moving = usePageMove(id, onMoved)
  const { blocked, target, scopeName } = moving
  return (
    <FocusedWindow
      title={t('observation.moveTitle')}
      middle={<p role="status">{blocked}</p>}
      changed={false}
      saveLabel={
        target === undefined
          ? t('observation.actMove')
          : t('observation.moveConfirm', { scope: scopeName(target) })
      }
      saveRefused={blocked}
      saveGuide="move.confirm"
      working={moving.working}
      onSave={moving.run}
      onCancel={onClose}
      data-guide="move"
    >
      <div className="obs-merging">
        <p>{t('observation.moveIntro')}</p>
        <WhatMoves moving={moving} />
        <WhereTo moving={moving} />
        <WhatIsCut moving={moving} />
      </div>
    </FocusedWindow>
  )
}

function WhereTo({ moving }: { readonly moving: Moving }) {
  const { t } = useStrings()
  const { writable } = useParts()
  const { targets, target, pick, plan, scopeName } = moving
  const [query, find] = useState('')
  const listed = targets.filter((path) => matchesQuery(query, [scopeName(path), path]))
  return (
    <TitledSection
      title={t('observation.moveTarget')}
      hint={t('observation.moveTargetHint')}
      guide="move.target"
    >
      <FindField
        fill
        label={t('observation.moveSearch')}
        value={query}
        onChange={find}
        data-guide="move.search"
      />
      <fieldset className="obs-choice" data-scrolls aria-label={t('observation.moveTarget')}>
        {listed.length === 0 && <p>{t('observation.moveNoScopes')}</p>}
        {listed.map((path) => (
          <div key={path}>
            <label>
              <input
                type="radio"
                className="kit-radio"
                name="move-target"
                checked={path === target}
                disabled={!writable(path)}
                onChange={() => pick(path)}
              />
              <span className="obs-row">
                <span>{scopeName(path)}</span>
                {!writable(path) && <small>{t('observation.mergeNotYoursRow')}</small>}
              </span>
            </label>
          </div>
        ))}
      </fieldset>
      {plan?.ok && target !== undefined && (
        <p role="status">
          {t(plan.revived ? 'observation.moveRevives' : 'observation.moveBecomes', {
            label: formatObservationNumber(plan.number),
            scope: scopeName(target),
          })}
        </p>
      )}
    </TitledSection>
  )
}
