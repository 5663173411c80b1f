import './units.css'
import { type FormEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { DialogChoices } from '#renderer/kit/dialogs/DialogChoices.tsx'
import { DialogFacts } from '#renderer/kit/dialogs/DialogFacts.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { rolesEndedSentences } from '#renderer/model/organisation/deletionSummary.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { intoOf, type UnitDeletionPlan } from '#renderer/model/treeIndex/unitDeletion.ts'
import { RolesEnded } from '#renderer/records/rolesEnded/RolesEnded.tsx'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { Translate } from '#shared/words/interpolate.ts'
import { listed } from '#shared/words/listed.ts'
import { plural } from '#shared/words/translate.ts'

interface UnitDeletionPartsProps {
  readonly plan: UnitDeletionPlan
  readonly choice: string
  readonly onChoice: (choice: string) => void
  readonly names: { readonly [what in 'role' | 'scope' | 'type' | 'unit']: (id: string) => string }
  readonly today: string
  readonly s: Translate
  /** Other scopes change with it, which no undo of this one reaches. */
  readonly isAcross?: boolean
  /** Ends the only unit after a last day, in place of deleting it. */
  readonly onEnd?: (lastDay: string) => void
}

/** What goes with units that are deleted, and what becomes of the units inside. */
export function UnitDeletionParts(given: UnitDeletionPartsProps) {
  const { plan, names, s } = given
  const people = usePersonNames()
  const lines = rolesEndedSentences(plan, { ...names, person: people.text }, s)
  return (
    <>
      <EndFirst {...given} />
      <p>{s('unitDelete.mistake')}</p>
      <RolesEnded lines={lines} instead={s('unitDelete.peopleNote')} />
      {plan.inside.length > 0 && <Inside {...given} />}
      <Also {...given} />
      {given.isAcross && <p className="unit-warn">{s('unitDelete.noUndo')}</p>}
    </>
  )
}

/** A unit that was there keeps its history when it ends. */
function EndFirst({ plan, today, s, onEnd }: UnitDeletionPartsProps) {
  const [lastDay, setLastDay] = useState<string>()
  const isOne = plan.units.length === 1
  const end = (submission: FormEvent) => {
    submission.preventDefault()
    if (isDay(lastDay)) onEnd?.(lastDay)
  }
  return (
    <DialogFacts title={s(isOne ? 'unitDelete.endFirst' : 'unitDelete.endFirstMany')}>
      {isOne && onEnd && (
        <form noValidate className="unit-end" data-guide="unitDelete.end" onSubmit={end}>
          {lastDay === undefined ? (
            <Button onClick={() => setLastDay(today)}>{s('unitDelete.endButton')}</Button>
          ) : (
            <>
              <DateField autoFocus label={s('unitDelete.lastDay')} value={lastDay} onChange={setLastDay} />
              <Button type="submit" disabled={!isDay(lastDay)}>
                {s('unitDelete.endIt')}
              </Button>
            </>
          )}
        </form>
      )}
    </DialogFacts>
  )
}

const NAMED = 3

function Inside({ plan, choice, onChoice, names, s }: UnitDeletionPartsProps) {
  const { inside, up, into, initial, units } = plan
  const [showsAll, showAll] = useState(initial !== 'up')
  const type = names.type(units[0]?.unitTypeId ?? '')
  const picked = intoOf(choice)
  const named = inside
    .slice(0, NAMED)
    .map(({ name }) => name)
    .join(', ')
  const more = inside.length - NAMED

  const upOption = {
    value: 'up',
    label:
      up.parentId === undefined
        ? s('unitDelete.upTop')
        : s('unitDelete.up', { parent: names.unit(up.parentId) }),
    ...(!up.fits && { effect: <span className="unit-warn">{s('unitDelete.misplaced')}</span> }),
  }
  const intoOptions = into.length > 0 ? [{ value: 'into', label: s('unitDelete.into', { type }) }] : []
  const first = initial === 'up' ? [upOption, ...intoOptions] : [...intoOptions, upOption]
  const options = [...first, { value: 'delete', label: s('unitDelete.deleteToo'), danger: true }]
  const heading =
    more > 0
      ? s('unitDelete.insideMore', { names: named, count: more })
      : s('unitDelete.inside', { names: named })
  const pick = (id: string) => onChoice(`into:${id}`)
  return (
    <section className="unit-inside" data-guide="unitDelete.inside">
      <strong>{heading}</strong>
      <DialogChoices
        label={heading}
        value={picked === undefined ? choice : 'into'}
        options={showsAll ? options : options.slice(0, 1)}
        onChange={(next) => (next === 'into' ? pick(into[0]?.id ?? '') : onChoice(next))}
      />
      {picked !== undefined && (
        <SelectField
          label={s('unitDelete.intoPick', { type })}
          value={picked}
          options={into.map(({ id }) => ({ value: id, label: names.unit(id) }))}
          onChange={pick}
        />
      )}
      {!showsAll && <PanelLink onPress={() => showAll(true)}>{s('unitDelete.otherChoices')}</PanelLink>}
    </section>
  )
}

function Also({ plan, names, s }: UnitDeletionPartsProps) {
  const { applications, serves, responsibleFor, movesInto, plans } = plan
  const lines = [
    applications.length > 0 &&
      plural(
        s,
        { one: 'unitDelete.applicationsOne', other: 'unitDelete.applicationsOther' },
        applications.length,
      ),
    serves.length > 0 && s('unitDelete.serves', { domains: serves.map(names.scope).join(', ') }),
    responsibleFor > 0 &&
      plural(s, { one: 'unitDelete.responsibleOne', other: 'unitDelete.responsibleOther' }, responsibleFor),
    ...movesInto.map(({ plan: planned, move: { unitId, parentId = '' } }) =>
      s('unitDelete.moveInto', {
        plan: transitionLabel(planned),
        unit: names.unit(unitId),
        parent: names.unit(parentId),
      }),
    ),
    plans.length > 0 && s('unitDelete.plans', { plans: listed(plans.map(transitionLabel), s) }),
  ].filter((line) => line !== false)
  return lines.map((line) => <p key={line}>{line}</p>)
}
