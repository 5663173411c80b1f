import { useRef, useState } from 'react'

import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { refusalOf } from '#renderer/model/repositories/refusalTags.ts'
import { refusalKey } from '#renderer/model/repositories/writeInScope.ts'
import { functionChoices } from '#renderer/records/scopeFields/functionChoices.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { asRefused } from '#renderer/shell/writing/asRefused.ts'

import { useUnit } from './unitContext.ts'

/** The functions that the unit answers for, wherever that is said. */
export function AnswersFor() {
  const { t } = useStrings()
  const scope = useScopeUp()
  const { model, dispatch, ids } = useScopeSession()
  const { refusals, services, tree } = useParts()
  const { unit, here, editable } = useUnit()
  const nameOfScope = useScopeNames()
  const { writeIn } = useWritesAcross()
  const [refused, setRefused] = useState<string>()
  /** The writes that wait for another try, by function. */
  const held = useRef(new Map<string, number>())
  const rows = here.at.assigned().filter(({ relation }) => relation.sourceId === unit.id)
  if (rows.length === 0 && !editable) return null

  const options = functionChoices({
    index: tree.index,
    scope,
    elements: model.elements,
    leave: new Set(rows.map((row) => row.function.id)),
    s: t,
    nameOfScope,
  })
  const add = async (functionId: string) => {
    setRefused(undefined)
    const relation = { id: ids.connection(), type: 'assigned', sourceId: unit.id, targetId: functionId }
    const command = { type: 'relation.create', relation }
    const element = recordsById(model.elements).get(functionId)
    if (element && !isStandIn(element)) return void dispatch(command)
    const master = tree.index.lookup(functionId)?.master
    if (master === undefined) return
    const written = await writeIn(master, () => [command]).catch(
      asRefused(services.failed, 'organisation.answersFor'),
    )
    const before = held.current.get(functionId)
    const now = refusalOf(written)
    // The one that waits says the same as this one.
    if (before !== undefined && written.ok) refusals.landedAnew(before)
    if (before !== undefined && now !== undefined) refusals.forget(before)
    if (now !== undefined) held.current.set(functionId, now)
    const key = refusalKey(written)
    setRefused(key && t(key))
  }
  return (
    <PanelSection>
      <HeldList
        label={t('unit.answersFor')}
        none={t('unit.answersForNone')}
        rows={rows.map(({ scope: keptIn, relation, function: { name } }) => ({
          id: `${keptIn} ${relation.id}`,
          name,
          note: keptIn === scope ? undefined : t('unit.keptIn', { scope: nameOfScope(keptIn) }),
          onTakeOff:
            editable && keptIn === scope
              ? () => void dispatch({ type: 'relation.delete', id: relation.id })
              : undefined,
        }))}
      >
        {editable && (
          <PickToAdd
            label={t('unit.answersForAdd')}
            field={t('common.pick.findFunction')}
            nothing={t('common.pick.noFunction')}
            options={options}
            disabled={options.length === 0}
            onPick={(id) => void add(id)}
          />
        )}
        {refused && (
          <p role="status" className="unit-warn" data-tone="bad">
            {refused}
          </p>
        )}
      </HeldList>
    </PanelSection>
  )
}
