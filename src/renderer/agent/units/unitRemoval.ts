/*
 * Plans the removal of a unit and splits it into a command for the open scope and commands for the
 * others. The deletion is planned twice: once without a choice to learn what can be offered, then
 * with the choice that holds. Between the two, a choice that does not fit is refused with the list
 * of choices.
 */
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { worldOf } from '#renderer/model/treeIndex/deletionWorld.ts'
import { intoOf, openStep, unitDeletion, unitsChoiceOf } from '#renderer/model/treeIndex/unitDeletion.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { removalAnswer } from './removalAnswer.ts'
import { removalChoices } from './removalChoices.ts'

/** The removal of a unit, with all that it changes. */
export interface UnitRemoval {
  /** In the open scope. */
  readonly open: Command
  /** In other scopes, by path. */
  readonly others: ReadonlyMap<string, readonly Command[]>
  readonly answer: object
}

/** Nothing for an element that is no unit kept here. Where the units inside may not move up, the person has to choose. */
export function unitRemoval(
  { id, units: asked }: CallArguments<'element.remove'>,
  { model, scope, today, tree }: Pick<WriteView, 'model' | 'scope' | 'today' | 'tree'>,
): UnitRemoval | AgentRefusal | undefined {
  if (id === null) return undefined
  const world = worldOf(tree.index(), scope, storedForm(model), today)
  const offered = unitDeletion(world, [id], undefined, today)
  const unit = offered?.units[0]
  if (!offered || !unit) return undefined

  // Kept as a function, so the text is built only when a refusal needs it.
  const choices = () => removalChoices(offered, world)
  const choice = asked ? unitsChoiceOf(asked) : undefined
  if (asked && !choice) {
    return refused(
      'agent.badArguments',
      `units must be 'up', 'delete' or 'into:<id>' of another unit of its type: ${choices()}`,
    )
  }
  // Stays undefined for 'up' and 'delete', which need no target to be checked.
  const into = choice && intoOf(choice)
  if (into !== undefined && !offered.into.some((other) => other.id === into)) {
    return refused('agent.badArguments', `${into} is not another unit of its type: ${choices()}`)
  }
  // A choice is demanded only where it matters: with nothing inside, or where the units fit one
  // level up, the plan below falls back to 'up'.
  if (!choice && offered.inside.length > 0 && !offered.up.fits) return refused('agent.unitsInside', choices())

  // The first plan for the same id in the same world was there, which is what the assertion leans
  // on.
  const plan = unitDeletion(world, [id], choice ?? 'up', today)!
  // The open scope's steps are joined with the unit's own deletion, so that path is left out of
  // others and its steps are not handed over twice.
  return {
    open: transaction(openStep(plan, scope, [{ type: 'element.delete', id }])),
    others: new Map([...plan.steps].filter(([path]) => path !== scope)),
    answer: removalAnswer(unit, plan, world),
  }
}
