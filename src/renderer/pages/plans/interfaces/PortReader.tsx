import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Port } from '#renderer/model/plans/interfacePorts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlan } from '../planContext.ts'
import { usePlanWrites } from '../usePlanWrites.ts'
import { PORT_STATE_LABEL, portArrow, portState } from './portState.ts'

interface PortReaderProps {
  readonly port: Port
  readonly ids: readonly string[]
  readonly onSelect: (id: string | undefined) => void
  readonly nameOf: (id: string) => string
  /** What the plan introduces. */
  readonly targets: readonly string[]
  readonly target: string | undefined
  readonly onTarget: (id: string) => void
}

/** One interface that moves: where to, and on which day. */
export function PortReader(reader: PortReaderProps) {
  const { port, ids, onSelect, nameOf } = reader
  const { t, language } = useStrings()
  const { moves, todayDay: today } = useParts()
  const { plan, mayWrite } = usePlan()
  const writes = usePlanWrites()
  const { from, fromElementId, counterpartId, on, to } = port
  return (
    <Preview
      ids={ids}
      currentId={from.id}
      onSelect={onSelect}
      listWord={t('plan.interfaces')}
      title={nameOf(counterpartId)}
      facts={
        <>
          <PreviewFact label={t('plan.stateField')}>
            {t(PORT_STATE_LABEL[portState(port, today)])}
          </PreviewFact>
          <PreviewFact label={t('plan.protocol')}>{from.protocol || '—'}</PreviewFact>
          <PreviewFact label={t('plan.direction')}>
            {[nameOf(fromElementId), portArrow(port), nameOf(counterpartId)].join(' ')}
          </PreviewFact>
        </>
      }
      foot={
        <>
          <Button onClick={() => moves.go({ page: 'element', id: counterpartId })}>
            {t('roadmap.showOnBoard')}
          </Button>
          {mayWrite && to && on !== undefined && (
            <Button variant="quiet" onClick={() => void writes.unport(plan.id, from.id)}>
              {t('plan.unport')}
            </Button>
          )}
        </>
      }
    >
      {from.label && <p>{from.label}</p>}
      {mayWrite ? (
        <PortForm {...reader} />
      ) : (
        <PreviewFact label={t('plan.onDay')}>
          {on === undefined ? t('plan.noDay') : formatDay(on, language)}
        </PreviewFact>
      )}
    </Preview>
  )
}

function PortForm({ port, nameOf, targets, target, onTarget }: PortReaderProps) {
  const { t } = useStrings()
  const { plan } = usePlan()
  const { port: write, unport } = usePlanWrites()
  const { from, on, to } = port
  // Emptied to type another day the field takes nothing back yet.
  const [isEmptied, empty] = useState(false)
  const [first, ...others] = targets
  return (
    <div className="plan-port">
      {first !== undefined && others.length > 0 && (
        <SelectField
          label={t('plan.movesTo')}
          value={target ?? ''}
          options={[{ value: '', label: '' }, ...targets.map((id) => ({ value: id, label: nameOf(id) }))]}
          onChange={(id) => {
            onTarget(id)
            if (id !== '' && on !== undefined) write(plan.id, from.id, id, on)
          }}
        />
      )}
      <DateField
        label={t('plan.onDay')}
        hint={target ? undefined : t('plan.pickTargetFirst')}
        disabled={!target}
        value={isEmptied ? '' : (on ?? '')}
        onChange={(day) => {
          empty(day === '')
          if (day !== '' && target) write(plan.id, from.id, target, day)
        }}
        onBlur={() => {
          if (isEmptied && to) unport(plan.id, from.id)
          empty(false)
        }}
      />
    </div>
  )
}
