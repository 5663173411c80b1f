import { type FormEvent, useMemo, useState } from 'react'

import './reportingLines.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { GroupedPicker } from '#renderer/kit/fields/GroupedPicker.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { holdersOn, personOf } from '#renderer/model/kinds/holders.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { HolderLine, LineKind, LineTarget } from '#renderer/model/kinds/reportingLine.ts'
import { organisationOn } from '#renderer/model/organisation/organisationOn.ts'
import type { RolePlace } from '#renderer/model/organisation/peopleToMove.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { byName } from '#shared/order.ts'

import { placesByPerson, rolesIn, targetUnits, unitPath } from './lineTargets.ts'

interface LineTargetFormProps {
  readonly here: UnitViews
  readonly day: string
  readonly title: string
  readonly kind?: LineKind | undefined
  /** Whose line it is; the unit is offered first, and the role in it never. */
  readonly from: RolePlace
  /** The holder whose own line it is, who cannot report to themselves. */
  readonly leavePerson?: string | undefined
  /** Why the line was not written. */
  readonly refused?: string | undefined
  readonly onSave: (line: HolderLine) => void
  readonly onCancel: () => void
}

const ANY_HOLDER = '*'

/** Says where a reporting line goes: to a role in a unit, or to a person. */
export function LineTargetForm(given: LineTargetFormProps) {
  const { here, title, refused, onSave, onCancel } = given
  const { t } = useStrings()
  const [to, setTo] = useState<'person' | 'role'>('role')
  const [place, setPlace] = useState<Partial<RolePlace> & { readonly person?: string }>({})
  const [kind, setKind] = useState<LineKind>(given.kind ?? 'solid')
  const [from, setFrom] = useState('')
  const [until, setUntil] = useState('')
  const endDraft = useDraft(place.unitId !== undefined || place.person !== undefined)

  const target = targetOf(place, here)
  const isBackwards = from !== '' && until !== '' && until < from
  const save = (event: FormEvent) => {
    event.preventDefault()
    event.stopPropagation()
    if (!target || isBackwards) return
    endDraft()
    onSave({ to: target, kind, ...(from && { from }), ...(until && { until }) })
  }
  const Target = to === 'role' ? RoleTarget : PersonTarget
  return (
    <form className="line-form" aria-label={title} noValidate onSubmit={save}>
      <strong>{title}</strong>
      <Segmented
        label={t('line.toWhat')}
        value={to}
        options={[
          { value: 'role', label: t('line.toRole') },
          { value: 'person', label: t('line.toPerson') },
        ]}
        onChange={(next) => {
          setTo(next)
          setPlace({})
        }}
      />
      <Target given={given} place={place} onPlace={setPlace} />
      <SelectField
        label={t('unit.lineKind')}
        value={kind}
        options={[
          { value: 'solid', label: t('unit.lineSolid') },
          { value: 'dotted', label: t('unit.lineDotted') },
        ]}
        onChange={(next) => setKind(next === 'dotted' ? next : 'solid')}
      />
      <div className="line-form__days">
        <DateField label={t('unit.lineFrom')} value={from} onChange={setFrom} />
        <DateField
          label={t('unit.lineUntil')}
          value={until}
          error={isBackwards && t('command.datesOutOfOrder')}
          onChange={setUntil}
        />
      </div>
      {refused && (
        <p role="alert" className="kit-dialog__error">
          {refused}
        </p>
      )}
      <div className="line-form__foot">
        <Button variant="quiet" onClick={onCancel}>
          {t('common.cancel')}
        </Button>
        <Button type="submit" variant="primary" disabled={!target || isBackwards}>
          {t('common.save')}
        </Button>
      </div>
    </form>
  )
}

/** Complete only where it is known which scope keeps the unit. */
function targetOf(
  { unitId, roleId, person }: TargetProps['place'],
  { at }: Pick<UnitViews, 'at'>,
): LineTarget | undefined {
  const scope = unitId === undefined ? undefined : at.unitAt(unitId)?.scope
  if (unitId === undefined || roleId === undefined || scope === undefined) return undefined
  return { scope, unit: unitId, role: roleId, ...(person !== undefined && { person }) }
}

interface TargetProps {
  readonly given: LineTargetFormProps
  readonly place: Partial<RolePlace> & { readonly person?: string }
  readonly onPlace: (place: TargetProps['place']) => void
}

function RoleTarget({ given: { here, day, from }, place, onPlace }: TargetProps) {
  const { t } = useStrings()
  const people = usePersonNames()
  const { organisation } = here.at
  const units = useMemo(
    () =>
      targetUnits(organisation, day, {
        unitId: from.unitId,
        label: (unit) => t('unit.lineThisUnit', { unit }),
      }),
    [organisation, day, from.unitId, t],
  )
  const { unitId, roleId, person = ANY_HOLDER } = place
  const unit = recordsById(organisation.units).get(unitId ?? '')
  const roles = unit ? rolesIn(organisation, unit, day) : []
  const offered = roles.filter((role) => unitId !== from.unitId || role !== from.roleId)
  const holders =
    unitId === undefined || roleId === undefined
      ? []
      : holdersOn(organisation.assignments, unitId, roleId, day).map(personOf)
  const roleName = (id: string) => recordsById(organisation.roles).get(id)?.name ?? id
  return (
    <>
      <GroupedPicker
        field={t('line.unit')}
        nothing={t('common.pick.noUnit')}
        options={units}
        value={unitId}
        onPick={(id) => onPlace({ unitId: id })}
      />
      <SelectField
        label={t('unit.lineTargetRole')}
        disabled={offered.length === 0}
        value={roleId ?? ''}
        options={offered.map((id) => ({ value: id, label: roleName(id) }))}
        onChange={(id) => unitId !== undefined && onPlace({ unitId, roleId: id })}
      />
      {holders.length > 0 && (
        <SelectField
          label={t('line.holder')}
          value={person}
          options={[
            { value: ANY_HOLDER, label: t('line.anyHolder') },
            ...[...new Set(holders)].map((id) => ({ value: id, label: people.text(pickedPerson(id)) })),
          ]}
          onChange={(id) => {
            const { person: _before, ...position } = place
            onPlace(id === ANY_HOLDER ? position : { ...position, person: id })
          }}
        />
      )}
    </>
  )
}

function PersonTarget({ given: { here, day, leavePerson }, place, onPlace }: TargetProps) {
  const { t } = useStrings()
  const people = usePersonNames()
  const { organisation } = here.at
  const places = useMemo(
    () => placesByPerson(organisation, day, people.canonical),
    [organisation, day, people.canonical],
  )
  const options = useMemo(() => {
    const leave = leavePerson === undefined ? undefined : people.canonical(leavePerson)
    return [...places.keys()]
      .filter((id) => id !== leave)
      .map((id) => ({ id, label: people.text(pickedPerson(id)) }))
      .toSorted((one, other) => byName(one.label, other.label))
  }, [places, leavePerson, people])
  const { units } = organisationOn(organisation, day)
  const person = place.person && people.canonical(place.person)
  const held = places.get(person ?? '') ?? []
  const placeName = ({ unitId, roleId }: RolePlace) =>
    `${recordsById(organisation.roles).get(roleId)?.name ?? roleId} · ${unitPath(units, unitId)}`
  const chosen = held.findIndex(({ unitId, roleId }) => unitId === place.unitId && roleId === place.roleId)
  return (
    <>
      <GroupedPicker
        field={t('line.person')}
        nothing={t('line.nobody')}
        options={options}
        value={person}
        onPick={(id) => {
          const [only, ...others] = places.get(id) ?? []
          onPlace({ person: id, ...(others.length === 0 && only) })
        }}
      />
      {held.length === 1 && held.map((only) => <FieldText key="only">{placeName(only)}</FieldText>)}
      {held.length > 1 && (
        <SelectField
          label={t('line.position')}
          value={String(chosen)}
          options={held.map((each, at) => ({ value: String(at), label: placeName(each) }))}
          onChange={(at) => onPlace({ ...place, ...held[Number(at)] })}
        />
      )}
    </>
  )
}
