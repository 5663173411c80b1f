import { useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { CHECK_ACTION_LABEL } from '#renderer/model/checks/checkLabels.ts'
import type { CheckInstance } from '#renderer/model/findings/checkInstances.ts'
import {
  assignFix,
  type FindingFix,
  type FixAction,
  fixesOf,
  interactionFix,
  ONE_PRESS,
  ownerFix,
  takesNamedOwner,
} from '#renderer/model/findings/findingFixes.ts'
import { INTERACTION_MODE_LABEL } from '#renderer/model/kinds/relation.ts'
import { registerOf } from '#renderer/model/people/registerEntry.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { INTERACTION_MODES } from '#shared/vocabulary.ts'

import { pickable } from '../people/pickable.ts'
import { useScopeNames } from '../scopeFields/useScopeNames.ts'
import { PickButton } from './PickButton.tsx'
import { useCheckMarking } from './useCheckMarking.ts'

/** What is said once a fix has landed. */
const DONE = {
  acceptInterface: 'checks.fixedAccepted',
  assign: 'checks.fixedAssigned',
  declareInteraction: 'checks.fixedDeclared',
  endAssignment: 'checks.fixedEnded',
  link: 'checks.fixedLinked',
  markShared: 'checks.fixedShared',
  removeAssignment: 'checks.fixedRemoved',
  removeInteraction: 'checks.fixedInteraction',
  setOwner: 'checks.fixedOwner',
} as const satisfies Readonly<Record<FixAction, string>>

const LABEL = { ...CHECK_ACTION_LABEL, link: 'register.linkRow' } as const

/** The presses that put a finding right on the spot. One that could not land now is not offered. */
export function FindingActions({ instance }: { readonly instance: CheckInstance }) {
  const { t } = useStrings()
  const { people, props, services, todayDay: today, tree } = useParts()
  const { index, models } = tree
  const { makeId } = props
  const marking = useCheckMarking()
  const nameOfScope = useScopeNames()
  const where = useMemo(
    () => ({ index, models, today, makeId, writable: marking.mayChange }),
    [index, models, today, makeId, marking],
  )
  const offered = useMemo(() => fixesOf(instance, where), [instance, where])
  /** Until the scopes are read again the finding still stands, and a second press would do it twice. */
  const [landing, setLanding] = useState<{ readonly action: FixAction; readonly over: TreeIndex }>()

  async function land(action: FixAction, fix: FindingFix | undefined) {
    if (!fix) return
    setLanding({ action, over: index })
    const back = await marking.write(fix)
    if (!back) return setLanding(undefined)
    const onPress = () => void marking.write(back)
    const name = instance.subject ?? instance.text
    services.toasts.notify(t(DONE[action], { name }), 'success', { undo: { onPress, shared: true } })
  }

  if (landing?.over === index) {
    return (
      <Button variant="primary" working>
        {t(LABEL[landing.action])}
      </Button>
    )
  }
  return offered.map((action, at) => {
    const look = {
      label: t(LABEL[action]),
      variant: action === 'removeAssignment' ? 'danger' : at === 0 ? 'primary' : 'plain',
    } as const
    switch (action) {
      case 'assign': {
        const options = pickable(people.people ?? [], today).flatMap(({ id, name, email }) =>
          name ? [{ id, label: name, detail: email }] : [],
        )
        // Without a register there is nobody to choose.
        if (options.length === 0) return null
        const lastDayOf = (id: string) => registerOf(people.people ?? []).get(id)?.leftOn
        const assign = (id: string) => void land(action, assignFix(instance, where, id, lastDayOf(id)))
        return <PickButton key={action} {...look} options={options} onPick={({ id }) => assign(id)} />
      }
      case 'setOwner': {
        const units = index.units().map(({ scope, unit: { id, name } }) => {
          return { id, label: name, detail: nameOfScope(scope) }
        })
        return (
          <PickButton
            key={action}
            {...look}
            options={units}
            onPick={({ id }) => void land(action, ownerFix(instance, where, { unit: id }))}
            field={t('checks.ownerField')}
            createLabel={(name) => t('checks.ownerNotAUnit', { name })}
            onCreate={
              takesNamedOwner(instance)
                ? (name) => void land(action, ownerFix(instance, where, { name }))
                : undefined
            }
          />
        )
      }
      case 'declareInteraction': {
        const items = INTERACTION_MODES.map((mode) => ({
          label: t(INTERACTION_MODE_LABEL[mode]),
          onSelect: () => void land(action, interactionFix(instance, where, mode)),
        }))
        return <MenuButton key={action} {...look} items={items} />
      }
      default:
        return (
          <Button
            key={action}
            variant={look.variant}
            onClick={() => void land(action, ONE_PRESS[action](instance, where))}
          >
            {look.label}
          </Button>
        )
    }
  })
}
