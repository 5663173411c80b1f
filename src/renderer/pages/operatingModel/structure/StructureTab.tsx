import '#renderer/kit/tabs/spoken.css'
import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { typesHolding } from '#renderer/model/organisation/slots.ts'
import { unitTypeLanes } from '#renderer/model/organisation/unitTypeLanes.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { newRole, newUnitType } from '../edits/newRecords.ts'
import { useOperating } from '../operatingParts.ts'
import { BesideReader } from '../readerParts/BesideReader.tsx'
import { FirstRun } from './FirstRun.tsx'
import { type Looks, pickLooks } from './pickLooks.ts'
import { placeOf } from './placeWords.ts'
import { type Chip, roleLines } from './roleLines.ts'
import { StructureLanes } from './StructureLanes.tsx'
import { Tray } from './Tray.tsx'
import { TypeCard } from './TypeCard.tsx'

/** Which unit types there are, what sits in what, and which roles each has. */
export function StructureTab() {
  const { unitTypes, roles, responsibilities } = useOperating().model
  const isEmpty = [unitTypes, roles, responsibilities].every((list) => list.length === 0)
  return <BesideReader>{isEmpty ? <FirstRun /> : <Structure />}</BesideReader>
}

function Structure() {
  const { t } = useStrings()
  const { model, picked, readOnly, select } = useOperating()
  const { unitTypes, roles } = model
  const [pressed, press] = useState<Chip>()

  const structure = useMemo(() => unitTypeLanes(unitTypes), [unitTypes])
  const lines = useMemo(() => roleLines(structure, model), [structure, model])
  const chip = pressed?.roleId === picked?.item.id ? pressed : undefined
  const looks = useMemo(() => pickLooks(model, picked, chip, lines), [model, picked, chip, lines])
  const loose = roles.filter(({ id }) => typesHolding(unitTypes, id).length === 0)

  /** Pressing what is picked lets go of it. */
  function pick(id: string, at?: Chip) {
    const isPicked = picked?.item.id === id && chip?.typeId === at?.typeId
    press(isPicked ? undefined : at)
    select(isPicked ? undefined : id)
  }

  return (
    <>
      <div className="operating-bar">
        <p>{t('operating.concept')}</p>
        {!readOnly && <AddButtons />}
      </div>
      <StructureLanes
        structure={structure}
        label={t('operating.structure')}
        organisation={{ name: t('operating.theOrganisation'), look: looks.organisation }}
        laneLabel={(lane) => t('operating.lane', { lane })}
        lineLook={looks.line}
        roleLines={looks.roleLines}
        data-guide="operating.structure"
        card={(type) => <Card key={type.id} type={type} looks={looks} onPick={pick} />}
      />
      <div className="operating-trays">
        <Tray
          none={t('operating.trayNowhereNone')}
          some={t('operating.trayNowhere', { count: structure.nowhere.length })}
          records={structure.nowhere}
          onPick={pick}
        />
        <Tray
          none={t('operating.trayLooseNone')}
          some={plural(t, { one: 'operating.looseOne', other: 'operating.looseOther' }, loose.length)}
          records={loose}
          onPick={pick}
        />
      </div>
      <p className="operating-hint" data-sheet-add="">
        {t('operating.pressHint')}
      </p>
    </>
  )
}

function AddButtons() {
  const { t } = useStrings()
  const { makeId } = useParts().props
  const { add, libraries, model } = useOperating()
  return (
    <>
      <Button
        data-guide="operating.newUnitType"
        onClick={() => add(newUnitType(t('operating.newUnitTypeName'), makeId, model))}
      >
        {t('operating.newUnitType')}
      </Button>
      <Button
        data-guide="operating.newRole"
        onClick={() => add(newRole(t('operating.newRoleName'), makeId, model))}
      >
        {t('operating.newRole')}
      </Button>
      <Button data-guide="operating.fromLibrary" onClick={() => libraries.ask()}>
        {t('operating.fromLibrary')}
      </Button>
    </>
  )
}

interface CardProps {
  readonly type: UnitType
  readonly looks: Looks
  readonly onPick: (id: string, at?: Chip) => void
}

function Card({ type, looks, onPick }: CardProps) {
  const { t, language } = useStrings()
  const { facts, libraries, model } = useOperating()
  const { id: typeId, name, limit, until, slots, spans } = type
  const units = facts.unitsOfType(typeId).length
  const isFresh = libraries.fresh.has(typeId)
  return (
    <TypeCard
      id={typeId}
      look={looks.type(typeId)}
      fresh={isFresh}
      data-guide="operating.typeCard"
      head={
        <button
          type="button"
          className="operating-card__name"
          data-item={typeId}
          aria-pressed={looks.type(typeId) === 'picked'}
          onClick={() => onPick(typeId)}
        >
          {name}
          {spans && <small>{t('operating.spansBadge')}</small>}
          {isFresh && <small>{t('operating.newBadge')}</small>}
        </button>
      }
      meta={[
        plural(t, { one: 'operating.unitsOne', other: 'operating.unitsOther' }, units),
        limit !== undefined &&
          plural(t, { one: 'operating.limitLineOne', other: 'operating.limitLine' }, limit),
        until !== undefined && t('operating.untilLine', { day: formatDay(until, language) }),
      ]}
      place={t('operating.sitsIn', { where: placeOf(type, model.unitTypes, t) })}
    >
      {slots.length === 0 && <p>{t('operating.noSlots')}</p>}
      {slots.map(({ role: roleId }, at) => (
        <RoleChip
          // A role may stand in several slots.
          // oxlint-disable-next-line react/no-array-index-key
          key={`${at} ${roleId}`}
          chip={{ typeId, roleId }}
          looks={looks}
          onPick={onPick}
        />
      ))}
    </TypeCard>
  )
}

function RoleChip({ chip, looks, onPick }: Omit<CardProps, 'type'> & { readonly chip: Chip }) {
  const { t, language } = useStrings()
  const { roles } = useOperating().model
  const { roleId } = chip
  const role = roles.find(({ id }) => id === roleId)
  const look = looks.role(chip)
  return (
    <button
      type="button"
      className="operating-chip"
      data-role={roleId}
      data-item={roleId}
      data-look={look}
      aria-pressed={look === 'picked'}
      onClick={() => onPick(roleId, chip)}
    >
      {role?.name ?? roleId}
      {role?.manages && <small>{t('operating.managesBadge')}</small>}
      {role?.until !== undefined && (
        <small>{t('operating.untilLine', { day: formatDay(role.until, language) })}</small>
      )}
    </button>
  )
}
