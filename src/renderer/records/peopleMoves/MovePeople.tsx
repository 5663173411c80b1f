import './peopleMoves.css'
import { useRef, useState } from 'react'

import '#renderer/kit/list/table.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { shareOf } from '#renderer/model/kinds/holders.ts'
import type { Organisation } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { addDays } from '#renderer/model/kinds/storedDays.ts'
import type { NextPlace, PersonMoved } from '#renderer/model/organisation/peopleMoveSteps.ts'
import { type PeopleMove, type RolePlace, samePlace } from '#renderer/model/organisation/peopleToMove.ts'
import { unitNames } from '#renderer/model/organisation/unitNames.ts'
import type { ManagedReach } from '#renderer/model/people/managedReach.ts'
import type { LandedInScopes } from '#renderer/model/repositories/landInScopes.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { asRefused } from '#renderer/shell/writing/asRefused.ts'

import { chosenFor, type MayPlace, mayPlace, placesOffered } from './movePlaces.ts'

interface MovePeopleProps {
  readonly moves: readonly PeopleMove[]
  /** Where the units and roles have their names. */
  readonly organisation: Pick<Organisation, 'roles' | 'units'>
  /** The places that are open on the day after somebody's last. */
  placesFor(move: PeopleMove): readonly RolePlace[]
  readonly readOnly: boolean
  /** Whom the person may move all the same. */
  readonly manages?: ManagedReach | undefined
  onWrite(rows: readonly PersonMoved[]): Promise<LandedInScopes>
}

/** Gives everybody whose place ends the next one, and writes all of it at once. */
export function MovePeople(props: MovePeopleProps) {
  const { moves, readOnly, manages, onWrite } = props
  const { t } = useStrings()
  const scope = useScopeUp()
  const { failed } = useParts().services
  const idFor = useKeptIds()
  const [choices, setChoices] = useState<ReadonlyMap<string, NextPlace>>(new Map())
  const [said, setSaid] = useState<{ readonly text: string; readonly tone: 'error' | 'ok' }>()
  const { land, working } = useLanding()
  const may = mayPlace(readOnly, manages)
  const movable = moves.filter(({ assignment }) => may(assignment))

  async function write() {
    setSaid(undefined)
    const rows = movable.map((move): PersonMoved => {
      const choice = chosenFor(move, choices, may)
      return { move, choice, id: idFor.place(move, choice) }
    })
    const answer = await onWrite(rows).catch(asRefused(failed, 'organisation.movePeople'))
    if (answer.ok) return answer
    setSaid({ text: t(refusalOf(answer.reason)), tone: 'error' })
    return undefined
  }

  function written(answer?: Extract<LandedInScopes, { readonly ok: true }>) {
    setChoices(new Map())
    idFor.forget()
    if (!answer) return setSaid(undefined)
    const { ended, begun, changed } = answer
    const values = { ended, begun, scopes: changed.length }
    const text = t(changed.length > 1 ? 'move.writtenAcross' : 'move.written', values)
    const isHere = changed.every((path) => path === scope)
    setSaid({ text: isHere ? text : `${text} ${t('move.notUndone')}`, tone: 'ok' })
  }
  const status = said && (
    <p role="status" className="people-moves__said" data-tone={said.tone}>
      {said.text}
    </p>
  )
  if (moves.length === 0) {
    return (
      <>
        <FieldText>{t('move.nobody')}</FieldText>
        {status}
      </>
    )
  }
  return (
    <div className="people-moves">
      <table className="kit-table">
        <thead>
          <tr>
            <th>{t('move.person')}</th>
            <th>{t('move.holds')}</th>
            <th>{t('move.next')}</th>
            <th>{t('move.why')}</th>
          </tr>
        </thead>
        <tbody>
          {moves.map((move) => (
            <Row
              key={move.assignment.id}
              move={move}
              table={props}
              may={may}
              choice={chosenFor(move, choices, may)}
              onChoose={(choice) => setChoices(new Map(choices).set(move.assignment.id, choice))}
            />
          ))}
        </tbody>
      </table>
      {movable.length > 0 && (
        <div className="people-moves__acts">
          <Button variant="quiet" onClick={() => setChoices(new Map())}>
            {t('move.acceptAll')}
          </Button>
          <Button variant="primary" working={working} onClick={() => land(write, written)}>
            {t('move.write')}
          </Button>
        </div>
      )}
      {status}
    </div>
  )
}

function refusalOf(reason: string): string {
  if (reason === 'partial') return 'move.refusedPartly'
  const isReadOnly = reason === 'shell.scopeReadOnly' || reason === 'readOnly'
  return isReadOnly ? 'move.refusedReadOnly' : 'move.refused'
}

/** A second try after half a landing must make the same assignments, and not further ones. */
function useKeptIds() {
  const { makeId } = useParts().props
  const held = useRef(new Map<string, string>())
  return {
    place({ assignment }: PeopleMove, choice: NextPlace): string {
      const key = JSON.stringify([assignment.id, choice])
      const id = held.current.get(key) ?? makeId('as')
      held.current.set(key, id)
      return id
    },
    forget: () => held.current.clear(),
  }
}

interface RowProps {
  readonly move: PeopleMove
  readonly table: MovePeopleProps
  readonly may: MayPlace
  readonly choice: NextPlace
  readonly onChoose: (choice: NextPlace) => void
}

function Row({ move, table, may, choice, onChoose }: RowProps) {
  const { t, language } = useStrings()
  const people = usePersonNames()
  const { assignment, lastDay, unitEnds, roleEnds, slotEnds } = move
  const { units, roles } = table.organisation
  const unitName = (id: string) => unitNames(units).get(id) ?? id
  const roleName = (id: string) => recordsById(roles).get(id)?.name ?? id
  const placeName = ({ unitId, roleId }: RolePlace) =>
    t('move.place', { role: roleName(roleId), unit: unitName(unitId) })

  const { suggested, offered } = placesOffered(move, table.placesFor(move), may)
  const share = shareOf(assignment)
  const person = people.text(assignment.person)
  const shownDay = formatDay(lastDay, language)
  const why = { unit: unitName(assignment.unitId), role: roleName(assignment.roleId), day: shownDay }
  const options = offered.map((place, at) => ({
    value: String(at),
    label: samePlace(place, suggested) ? t('move.suggested', { place: placeName(place) }) : placeName(place),
  }))
  const held = choice === 'end' ? -1 : offered.findIndex((place) => samePlace(place, choice))
  return (
    <tr>
      <th scope="row">{person}</th>
      <td>
        {placeName(assignment)}
        {share < 1 && ` · ${t('chart.overWords', { share: Math.round(share * 100) })}`}
      </td>
      <td>
        <Select
          aria-label={t('move.nextFor', { person, day: formatDay(addDays(lastDay, 1), language) })}
          disabled={!may(assignment)}
          value={held < 0 ? 'end' : String(held)}
          options={[...options, { value: 'end', label: t('move.endOnly', { day: shownDay }) }]}
          onChange={(at) => onChoose(offered[Number(at)] ?? 'end')}
        />
      </td>
      <td>
        {[
          unitEnds && t('move.whyUnit', why),
          roleEnds && t('move.whyRole', why),
          slotEnds && t('move.whySlot', why),
        ]
          .filter(Boolean)
          .join(' · ')}
      </td>
    </tr>
  )
}
