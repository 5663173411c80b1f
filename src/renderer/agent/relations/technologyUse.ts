import { transaction } from '#renderer/model/commands/command.ts'
import { standInOf } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { setUses } from '#renderer/model/technology/technologyLines.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'

/** Makes the list all that an application or a component uses from now on. */
export function useTechnology(
  args: CallArguments<'technology.use'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const { model, ids, today, tree } = view
  const element = model.elements.get(args.elementId ?? '')
  if (!element) return elementNotHere(args.elementId, view)
  const { id: elementId, kind } = element
  if (kind !== 'application' && kind !== 'component') {
    return refused('command.technologyEnds', `${elementId} is a ${kind}`)
  }

  const uses = [...new Set(args.targetIds)].filter((id) => id !== elementId)
  const standIns = uses.flatMap((id) => {
    const entry = tree.index().lookup(id)
    return entry?.master === undefined ? [] : standInOf(entry, entry.master)
  })
  const at = { model: storedForm(model), ids, today }
  const { edit, refused: wrongIds } = setUses(at, elementId, uses, standIns)
  const [wrongId] = wrongIds
  if (wrongId !== undefined) {
    const target = model.elements.get(wrongId)
    return target
      ? refused('command.technologyEnds', `${elementId} → ${wrongId} is a ${target.kind}`)
      : refused('agent.unknownId', `platform or platformService ${wrongId}`)
  }

  const commands = edit?.commands ?? []
  const ofType = (type: string) => commands.filter((each) => each.type === type)
  const said = {
    elementId,
    uses,
    written: ofType('relation.create').map(({ relation }) => {
      const { id, targetId } = relation as Relation
      return { id, targetId }
    }),
    removed: ofType('relation.delete').map(({ id }) => ({
      id,
      targetId: model.relations.get(id as string)?.targetId,
    })),
    standIns: ofType('element.create').map((each) => (each.element as Element).id),
  }
  return edit ? prepared(transaction(commands), said) : json(said)
}
