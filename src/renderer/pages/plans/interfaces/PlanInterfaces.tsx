import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FilterWords } from '#renderer/kit/list/FilterWords.tsx'
import { List } from '#renderer/kit/list/List.tsx'
import { filterOf, FRESH_VIEW, listed } from '#renderer/kit/list/listView.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { type Port, portProgress, portsOf, unplannedPorts } from '#renderer/model/plans/interfacePorts.ts'
import { elementsWithRole } from '#renderer/model/plans/planElements.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlan } from '../planContext.ts'
import { GiveTheRest } from './GiveTheRest.tsx'
import { PortReader } from './PortReader.tsx'
import { PORT_STATE_LABEL, PORT_STATES, portArrow, portState, portTarget } from './portState.ts'

/** The interfaces that a plan has to move to what it introduces, each with its day. */
export function PlanInterfaces() {
  const { t, language } = useStrings()
  const { todayDay: today } = useParts()
  const { model } = useScopeSession()
  const { plan, mayWrite } = usePlan()
  const [view, setView] = useState(FRESH_VIEW)
  const [opened, open] = useState<string>()
  /** Chosen for interfaces that have no twin yet. */
  const [chosen, choose] = useState<Readonly<Record<string, string>>>({})
  const [isGiving, give] = useState(false)

  const ports = useMemo(() => portsOf(model, plan), [model, plan])
  const names = useMemo(() => new Map(model.elements.map(({ id, name }) => [id, name])), [model.elements])
  if (ports.length === 0) return <p>{t('plan.noInterfaces')}</p>

  const nameOf = (id: string | undefined) => (id === undefined ? '' : (names.get(id) ?? id))
  const targets = elementsWithRole(plan, 'introduces')
  const [onlyTarget] = targets.length === 1 ? targets : []
  const targetOf = (port: Port) => portTarget(port) ?? chosen[port.from.id] ?? onlyTarget
  const rest = unplannedPorts(ports)
  const shown = listed(ports, view, {
    words: ({ from, counterpartId }) => [nameOf(counterpartId), from.label ?? '', from.protocol ?? ''],
    filterBy: { state: (port) => portState(port, today) },
  }).flatMap(({ rows }) => rows)
  const port = ports.find(({ from }) => from.id === opened)

  return (
    <div className="plan-interfaces">
      <p>
        {onlyTarget !== undefined && `${t('plan.allMoveTo', { name: nameOf(onlyTarget) })} `}
        {t('plan.haveADay', portProgress(ports))}
      </p>
      <FilterWords
        {...filterOf(view, setView)}
        findLabel={t('plan.findLine')}
        fields={[
          {
            id: 'state',
            label: t('plan.stateField'),
            options: PORT_STATES.map((state) => ({
              value: state,
              label: t(PORT_STATE_LABEL[state]),
              count: ports.filter((each) => portState(each, today) === state).length,
            })),
          },
        ]}
        shown={{ count: shown.length, total: ports.length }}
        actions={
          mayWrite && rest.length > 0 && <Button onClick={() => give(true)}>{t('plan.giveTheRest')}</Button>
        }
      />
      <List
        label={t('plan.interfaces')}
        itemLabel={t('plan.counterpart')}
        selectedId={opened}
        onOpen={open}
        columns={[
          { id: 'protocol', label: t('plan.protocol'), width: '7rem' },
          ...(targets.length > 1 ? [{ id: 'to', label: t('plan.movesTo'), width: '11rem' }] : []),
          { id: 'on', label: t('plan.onDay'), width: '8rem' },
        ]}
        groups={[
          {
            id: '',
            label: '',
            rows: shown.map((each) => ({
              id: each.from.id,
              text: [nameOf(each.counterpartId), each.from.label].filter(Boolean).join(' · '),
              mark: portArrow(each),
              cells: {
                protocol: each.from.protocol ?? '',
                to: nameOf(targetOf(each)),
                on: each.on === undefined ? t('plan.noDay') : formatDay(each.on, language),
              },
            })),
          },
        ]}
      />
      <p className="plan-note">{t('plan.interfacesFoot')}</p>
      {port && (
        <PortReader
          key={port.from.id}
          port={port}
          ids={shown.map(({ from }) => from.id)}
          onSelect={open}
          nameOf={nameOf}
          targets={targets}
          target={targetOf(port)}
          onTarget={(target) => choose({ ...chosen, [port.from.id]: target })}
        />
      )}
      {isGiving && (
        <GiveTheRest count={rest.length} targets={targets} nameOf={nameOf} onClose={() => give(false)} />
      )}
    </div>
  )
}
