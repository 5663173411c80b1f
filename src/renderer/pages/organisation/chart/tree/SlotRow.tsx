import { type MouseEvent, type ReactNode, Fragment } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { DASH } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type {
  ChartHolder,
  ChartSlot,
  ChartUnit,
  OtherHolder,
} from '#renderer/model/organisation/chartReading.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { type ChartPeople, useChartDrawing } from '../chartDrawing.ts'

interface RowProps {
  readonly unit: ChartUnit
  readonly chosenId: string | undefined
  readonly tabbable: boolean
}

/** A place for a role in a unit, with whoever holds it. */
export function SlotRow({ slot, ...row }: RowProps & { readonly slot: ChartSlot }) {
  const { t } = useStrings()
  const { here, people, mayStaff, acts } = useChartDrawing()
  const { roleId, holders, vacant, room } = slot
  const role = recordsById(here.at.organisation.roles).get(roleId)
  const isChosen = holders.some(({ assignment }) => assignment.id === row.chosenId)
  if (!isSlotShown(slot, people, role?.manages === true || isChosen)) return null

  const isFillable = mayStaff(row.unit.id, roleId)
  const fill = ({ currentTarget }: MouseEvent<HTMLElement>) => acts.fill(row.unit.id, roleId, currentTarget)
  const open: readonly ReactNode[] = [
    ...Array.from({ length: vacant }, (_, at) =>
      isFillable ? (
        <button
          key={at}
          type="button"
          className="chart__warn"
          tabIndex={row.tabbable ? 0 : -1}
          onClick={fill}
        >
          {t('chart.vacant')}
        </button>
      ) : (
        <span key={at} className="chart__warn">
          {t('chart.vacant')}
        </span>
      ),
    ),
    ...(isFillable && vacant === 0 && room && holders.length === 0
      ? [
          <button key="assign" type="button" tabIndex={row.tabbable ? 0 : -1} onClick={fill}>
            {t('chart.assignWord')}
          </button>,
        ]
      : []),
  ]
  return (
    <div
      className="chart__slot"
      data-slot={roleId}
      title={role?.manages ? t('chart.readManages') : undefined}
    >
      {role?.name ?? roleId}:{' '}
      {holders.map((holder, at) => {
        const isFollowed = at < holders.length + open.length - 1
        return (
          <Fragment key={holder.assignment.id}>
            <Holder {...row} holder={holder} isFollowed={isFollowed && !holder.overloaded} />
            <Over holder={holder} />
            {isFollowed && holder.overloaded && ','}{' '}
          </Fragment>
        )
      })}
      {open.map((part, at) => (
        <Fragment key={at}>
          {part}
          {at < open.length - 1 && ', '}
        </Fragment>
      ))}
      {holders.length + open.length === 0 && DASH}
    </div>
  )
}

/** Whether a box shows a place. One that is for nobody yet, and held by nobody, only among all. */
function isSlotShown({ min, holders }: ChartSlot, people: ChartPeople, leads: boolean): boolean {
  if (people === 'all') return true
  const isEmptyOptional = min === 0 && holders.length === 0
  return !isEmptyOptional && (people === 'required' || leads)
}

/** Somebody in a unit whose role has no place there now. */
export function OtherRow({ other, ...row }: RowProps & { readonly other: OtherHolder }) {
  const { t } = useStrings()
  const { here } = useChartDrawing()
  const { assignment, endedRole, exception } = other
  const role = recordsById(here.at.organisation.roles).get(assignment.roleId)?.name ?? assignment.roleId
  return (
    <div className="chart__slot" data-exception={exception ? '' : undefined}>
      {role}
      {endedRole && ` (${t('chart.roleEnded')})`}:{' '}
      <Holder
        {...row}
        holder={other}
        exception={exception ? t('unit.exceptionPlacement', { role, unit: row.unit.name }) : undefined}
      />
      <Over holder={other} />
      {exception && (
        <span className="chart__exception">
          {' '}
          <Mark kind="exception" size={10} /> {t('chart.outsideRoles')}
        </span>
      )}
    </div>
  )
}

interface HolderProps extends RowProps {
  readonly holder: ChartHolder
  readonly isFollowed?: boolean
  /** What stands out of a rule. */
  readonly exception?: string | undefined
}

function Holder({ holder, unit, chosenId, tabbable, isFollowed, exception }: HolderProps) {
  const { t } = useStrings()
  const names = usePersonNames()
  const { acts } = useChartDrawing()
  const { assignment, person, share } = holder
  const entry = names.register?.get(person)
  const words = [
    names.text(assignment.person),
    share < 1 && t('chart.overWords', { share: Math.round(share * 100) }),
    assignment.acting && t('unit.acting'),
    entry?.kind === 'external' && entry.state !== 'forgotten' && t('chart.external'),
    names.isMe(assignment.person) && t('unit.you'),
  ]
    .filter(Boolean)
    .join(' · ')
  return (
    <button
      type="button"
      className="chart__holder"
      tabIndex={tabbable ? 0 : -1}
      aria-pressed={assignment.id === chosenId}
      aria-label={exception && `${words}. ${exception}`}
      title={exception}
      data-assignment={assignment.id}
      data-role={assignment.roleId}
      onClick={() => acts.choose(holder, unit.id)}
      onDoubleClick={() => acts.open(unit.id)}
    >
      {words}
      {/* Outside the press it would begin the next line. */}
      {isFollowed && <span aria-hidden>,</span>}
    </button>
  )
}

/** Says by how much somebody is over all of their time: right behind their name, since it is about nobody else. */
function Over({ holder: { load, overloaded } }: { readonly holder: ChartHolder }) {
  const { t } = useStrings()
  if (!overloaded) return null
  return (
    <>
      {' '}
      <b className="chart__warn" title={t('chart.over')}>
        {t('chart.overWords', { share: Math.round(load * 100) })}
      </b>
    </>
  )
}
