import './assignments.css'
import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { personOf, shareOf } from '#renderer/model/kinds/holders.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { reportsInto } from '#renderer/model/organisation/chartLines.ts'
import { loadOn, overAllOfTheirTime } from '#renderer/model/organisation/loads.ts'
import { mayChangeIn } from '#renderer/model/people/managedReach.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useUnitViews } from '#renderer/session/useUnitViews.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { Place } from '#shared/places/place.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { AssignDialog } from './AssignDialog.tsx'
import { EndOn } from './EndOn.tsx'
import { HolderLines } from './HolderLines.tsx'

export interface AssignmentInspectorProps {
  readonly assignmentId: string
  /** On which the chart is looked at; absent is today. */
  readonly day?: string | undefined
}

/** One person in one role: for how long, to whom they report, and who reports to them. */
export function AssignmentInspector(given: AssignmentInspectorProps) {
  const here = useUnitViews()
  const held = recordsById(here.at.organisation.assignments).get(given.assignmentId)
  return held ? <Inspected key={held.id} {...given} here={here} held={held} /> : null
}

/** An assignment on the day that is looked at. */
export interface Held {
  readonly here: UnitViews
  readonly held: Assignment
  readonly day: string
}

interface InspectedProps extends AssignmentInspectorProps, Pick<Held, 'held' | 'here'> {}

function Inspected({ here, held, day: asked }: InspectedProps) {
  const nameOfScope = useScopeNames()
  const { t, language } = useStrings()
  const names = usePersonNames()
  const scope = useScopeUp()
  const { readOnly } = useScopeSession()
  const { moves, people, todayDay } = useParts()
  const [isCorrecting, setCorrecting] = useState(false)

  const day = asked ?? todayDay
  const { organisation, assignmentAt } = here.at
  const { id, unitId, roleId } = held
  const unit = recordsById(organisation.units).get(unitId)
  const person = personOf(held)
  const entry = names.register && people.people?.find((each) => each.id === names.canonical(person))
  const keptAt = assignmentAt(held)
  const isKeptHere = keptAt === scope
  const keptIn = isKeptHere ? undefined : keptAt
  /** Whoever selects the unit is led to the scope that keeps it, which may be another one again. */
  const placeOfUnit = (path: string): Place =>
    here.scopeOf(unitId) === path
      ? { scope: path, page: 'element', id: unitId }
      : { scope: path, page: 'chart' }
  const mayStaff = (role: string, assignment?: string) =>
    isKeptHere && (!readOnly || mayChangeIn(people.manages, unitId, role, assignment))
  const mayWrite = mayStaff(roleId, id)
  const place = {
    role: recordsById(organisation.roles).get(roleId)?.name ?? roleId,
    unit: unit?.name ?? here.name(unitId),
  }
  const marks = [
    entry?.kind === 'external' && entry.state !== 'forgotten' && t('chart.external'),
    names.isMe(held.person) && t('unit.you'),
  ].filter(Boolean)
  const load = loadOn(organisation.assignments, person, day, names.canonical)
  return (
    <Panel
      kind={t('chart.assignmentIn', place)}
      name={names.text(held.person)}
      facts={[...marks, ...termsOf(held, t), daysText(held, t, language)].join(' · ')}
      status={
        overAllOfTheirTime(load) && (
          <span className="assign-said" data-tone="warning">
            {t('chart.assignmentOver', { share: percent(load), day: formatDay(day, language) })}
          </span>
        )
      }
    >
      <HolderLines here={here} held={held} day={day} mayWrite={mayWrite} />
      <ReportsAndTime here={here} held={held} day={day} load={load} />
      {keptIn !== undefined && (
        <PanelSection>
          <FieldText>{t('chart.assignmentKeptIn', { scope: nameOfScope(keptIn) })}</FieldText>
          <PanelLink onPress={() => moves.go(placeOfUnit(keptIn))}>
            {t('chart.assignmentOpenThere', { scope: nameOfScope(keptIn) })}
          </PanelLink>
        </PanelSection>
      )}
      <div className="assignment-acts">
        {mayWrite && people.people && unit && (
          <Button onClick={() => setCorrecting(true)}>{t('chart.assignmentCorrect')}</Button>
        )}
        {entry && (
          <Button
            variant="quiet"
            onClick={() => moves.go({ scope: ROOT_SCOPE, page: 'people', select: entry.id })}
          >
            {t('chart.assignmentPeople')}
          </Button>
        )}
        {mayWrite && held.until === undefined && <EndOn held={held} role={place.role} day={day} />}
      </div>
      {isCorrecting && unit && (
        <AssignDialog
          organisation={organisation}
          unit={unit}
          asked={{ mode: 'edit', assignment: held }}
          day={day}
          mayStaff={(role) => mayStaff(role)}
          onClose={() => setCorrecting(false)}
        />
      )}
    </Panel>
  )
}

const percent = (share: number) => Math.round(share * 100)

function termsOf(held: Assignment, t: Translate): readonly string[] {
  const share = shareOf(held)
  return [
    ...(share < 1 ? [t('chart.assignmentShare', { share: percent(share) })] : []),
    ...(held.acting ? [t('unit.acting')] : []),
  ]
}

function daysText({ from, until }: Assignment, t: Translate, language: Language): string {
  const days = { from: formatDay(from ?? '', language), until: formatDay(until ?? '', language) }
  if (from !== undefined && until !== undefined) return t('chart.assignmentFromUntil', days)
  if (from !== undefined) return t('chart.assignmentFrom', { day: days.from })
  return until === undefined ? t('chart.assignmentAlways') : t('chart.assignmentUntil', { day: days.until })
}

/** Adding fractions up leaves something behind. */
const ROUNDING = 0.005

function ReportsAndTime({ here, held, day, load }: Held & { readonly load: number }) {
  const { t } = useStrings()
  const people = usePersonNames()
  const { organisation } = here.at
  const reporting = useMemo(() => reportsInto(organisation, held, day), [organisation, held, day])
  const share = shareOf(held)
  const roleName = (id: string) => recordsById(organisation.roles).get(id)?.name ?? id
  return (
    <>
      <PanelSection title={t('chart.assignmentReportsThem')}>
        {reporting.length === 0 && <FieldText>{t('chart.assignmentNobody')}</FieldText>}
        <ul>
          {reporting.map(({ id, person, roleId, unitId }) => (
            <li key={id}>
              {people.text(person)},{' '}
              {t('chart.assignmentIn', { role: roleName(roleId), unit: here.name(unitId) })}
            </li>
          ))}
        </ul>
      </PanelSection>
      <PanelSection title={t('chart.assignmentTime')}>
        <p>
          {load <= share + ROUNDING
            ? t('chart.assignmentTimeOnly', { share: percent(share) })
            : t('chart.assignmentTimeOf', { share: percent(share), all: percent(load) })}
        </p>
      </PanelSection>
    </>
  )
}
