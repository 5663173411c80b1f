import { useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { acceptImplied, impliedInterfacesOn } from '#renderer/model/elements/impliedInterfaces.ts'
import { checkMarkFor } from '#renderer/model/findings/checkMarks.ts'
import type { AnyFinding } from '#renderer/model/findings/findingKeys.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { transitionList, transitionsOf } from '#renderer/model/kinds/workingModel.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import {
  type Port,
  portCommands,
  portsOf,
  unplannedPorts,
  unportCommands,
} from '#renderer/model/plans/interfacePorts.ts'
import { newPlan } from '#renderer/model/plans/newPlan.ts'
import { planShifted } from '#renderer/model/plans/planShifted.ts'
import { nextPlanNumber } from '#renderer/model/plans/planStatus.ts'
import { type Replacement, replacementCommands } from '#renderer/model/plans/replacementCommands.ts'
import { replacementWords } from '#renderer/model/plans/replacementWords.ts'
import { takenBack } from '#renderer/model/plans/takenBack.ts'
import { landStep } from '#renderer/session/landStep.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { undoStep } from '#renderer/session/undoStep.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What the pages of plans change in the open scope, each as one step. Every answer says whether it stands. */
export function usePlanWrites() {
  const { t } = useStrings()
  const { current, dispatch, history, ids, indexed, undo } = useScopeSession()
  const { props, services, todayDay: today } = useParts()
  const { makeId } = props
  const { notify } = services.toasts
  return useMemo(
    () =>
      planWrites({ session: { current, dispatch, history, ids, indexed, undo }, makeId, notify, today, t }),
    [current, dispatch, history, ids, indexed, undo, makeId, notify, today, t],
  )
}

interface PlansGiven {
  readonly session: Pick<ModelSession, 'current' | 'dispatch' | 'history' | 'ids' | 'indexed' | 'undo'>
  readonly makeId: (prefix: string) => string
  readonly notify: Notify
  readonly today: string
  readonly t: Translate
}

const plans = plainCommands('transitions')

function planWrites({ session, makeId, notify, today, t }: PlansGiven) {
  const lands = (...commands: readonly Command[]) => landStep(session, commands)
  const planOf = (id: string) => transitionsOf(session.indexed()).get(id)
  const newLine = () => session.ids.connection()

  /** Changes ports of a plan as they stand now; one that is gone is not changed. */
  const changePorts = (
    planId: string,
    wanted: (ports: readonly Port[]) => readonly Port[],
    commands: (port: Port) => readonly Command[],
  ) => {
    const plan = planOf(planId)
    const changed = plan ? wanted(portsOf(session.current(), plan)) : []
    return changed.length > 0 && lands(...changed.flatMap(commands))
  }
  const portOf = (connectionId: string) => (ports: readonly Port[]) =>
    ports.filter(({ from }) => from.id === connectionId)

  /** What it names may have had its days before the plan, so it is said that they went, and which did not. */
  const abandon = (plan: Transition, update: Command) => {
    const { elements } = session.indexed()
    const named = plan.elements.flatMap(({ elementId }) => elements.get(elementId) ?? [])
    const isAboutUnits = named.some(isUnit) || Boolean(plan.moves?.length)
    const back = takenBack(session.current(), plan, today)
    const said = [back.length > 0 && t('plan.takenBack'), isAboutUnits && t('plan.placesStay')].filter(
      Boolean,
    )
    const landed = lands(update, ...back)
    if (!landed || said.length === 0) return landed
    const undo = undoStep(session)
    notify(said.join('. '), 'info', {
      label: t('toolbar.undo'),
      onClick() {
        if (!undo()) notify(t('shell.undoPassed'), 'info')
      },
    })
    return true
  }

  return {
    /** Answers the id of the new plan, once it is written. */
    addTransition(title: string): string | undefined {
      const plan = newPlan({ id: makeId('tr'), title }, transitionList(session.indexed()), t)
      return lands(plans.add(plan)) ? plan.id : undefined
    },
    /** While somebody types, `typedIn` names the field, and all that they write there is one step. */
    updateTransition(id: string, patch: Patch<Transition>, typedIn?: string): boolean {
      const update = plans.update(id, patch)
      const plan = patch.status === 'abandoned' ? planOf(id) : undefined
      if (plan) return abandon(plan, update)
      return lands(typedIn === undefined ? update : { ...update, coalesce: `plan:${id}:${typedIn}` })
    },
    removeTransition: (id: string): boolean => lands(plans.remove(id)),
    /** Moves all that is dated in the plan, and what it brings and takes away. */
    shiftTransition(id: string, days: number): boolean {
      const plan = planOf(id)
      return plan !== undefined && (days === 0 || lands(...planShifted(session.current(), plan, days)))
    },
    updateElementDates: (id: string, lifecycleDates: Element['lifecycleDates']): boolean =>
      lands({ type: 'element.update', id, patch: { lifecycleDates } }),

    /** Moves an interface to what the plan brings, on a day. */
    port: (planId: string, connectionId: string, toId: string, on: string): boolean =>
      changePorts(planId, portOf(connectionId), (port) => portCommands(port, toId, on, newLine)),
    /** The same for all that have no day yet. */
    portAll: (planId: string, toId: string, on: string): boolean =>
      changePorts(planId, unplannedPorts, (port) => portCommands(port, toId, on, newLine)),
    unport: (planId: string, connectionId: string): boolean =>
      changePorts(planId, portOf(connectionId), unportCommands),

    /** Writes down the interface that a line between containers shows. */
    acceptInterface(relationId: string): boolean {
      const { elements, relations } = session.current()
      const implied = impliedInterfacesOn({ elements, relations }, today).find(({ relations: lines }) =>
        lines.some(({ id }) => id === relationId),
      )
      const nameOf = (id: string) => session.indexed().elements.get(id)?.name ?? id
      return implied !== undefined && lands(acceptImplied(implied, newLine(), nameOf))
    },
    markIntended: (finding: AnyFinding, reason: string): boolean =>
      lands({ type: 'checkMark.add', mark: checkMarkFor(finding, { on: today, reason }) }),
    takeBackMark: (id: string): boolean => lands({ type: 'checkMark.remove', id }),

    /** Plans another application in place of some; answers the id of the plan, once it is written. */
    replace(asked: Omit<Replacement, 'words'>): string | undefined {
      const model = session.current()
      const { commands, planId } = replacementCommands(
        model,
        { ...asked, words: replacementWords(model, asked, t) },
        { element: (name) => session.ids.element(name), connection: newLine, transition: makeId('tr') },
        nextPlanNumber(model.transitions ?? []),
      )
      return lands(...commands) ? planId : undefined
    },
  }
}
