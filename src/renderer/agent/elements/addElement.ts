import { canPlaceKind, CANVAS_KINDS } from '#renderer/model/boards/canvasKinds.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { patched } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import { datesInOrder } from '#renderer/model/kinds/lifecycle.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { type Model, storedForm } from '#renderer/model/kinds/workingModel.ts'
import { nextOrder } from '#renderer/model/sheets/siblingMoves.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { firstPlace } from '../boards/firstPlace.ts'
import { nameArgument } from '../calls/argumentReaders.ts'
import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { viewAsked } from '../writes/viewAsked.ts'
import { elementPatch, isRefused } from './elementPatch.ts'
import { misplaced } from './misplaced.ts'
import { ownerHint } from './ownerHint.ts'
import { sameName } from './sameName.ts'

/** What somebody runs, as a rule. */
const MANAGED_KINDS: readonly ElementKind[] = ['application', 'component', 'platform', 'platformService']

export function addElement(args: CallArguments<'element.add'>, view: WriteView): Prepared | AgentAnswer {
  const name = nameArgument(args.name)
  if (typeof name !== 'string') return name
  const { model } = view
  const kind = args.kind ?? 'application'
  const isDrawn = CANVAS_KINDS.some((each) => each === kind)
  const board = isDrawn || args.diagramId ? viewAsked(args, view) : undefined
  if (board && 'refusal' in board) return board

  const { parentId, ...fields } = args
  if (parentId && !model.elements.has(parentId)) return refused('agent.unknownId', `element ${parentId}`)
  const isOutside = args.outside === true
  const under = parentId || subjectOf(board, kind)
  const bare: Element = {
    id: view.ids.element(name),
    kind,
    name,
    lifecycle: 'live',
    isManaged: !isOutside && MANAGED_KINDS.includes(kind),
    aspects: {},
    ...given({ parentId: under, order: lastPlace(kind, under, model) }),
  }
  const patch = elementPatch(fields, bare, view)
  if (isRefused(patch)) return patch
  const { record: element } = patched(bare, patch)
  // A copy may keep such days, so that the command itself lets them pass.
  if (!datesInOrder(element.lifecycleDates)) return refused('command.datesOutOfOrder')
  const create = { type: 'element.create', element }
  const others = sameName(element, view)
  const told = {
    ...(others.length > 0 && { sameName: others }),
    ...ownerHint(bare, patch, view),
    ...misplaced(element, view),
  }

  if (!board || !canPlaceKind(kind, board.kind).ok) {
    const reason = board
      ? `a ${kind} is not drawn on a ${board.kind} view`
      : `a ${kind} is a record and is drawn nowhere`
    return prepared(transaction([create]), {
      id: element.id,
      name,
      kind,
      drawn: false,
      reason,
      ...told,
      ...hint(element, board),
    })
  }
  const place = firstPlace(element, args, board, model)
  if ('refusal' in place) return place
  const { x, y, zone, group: domainGroup } = place.placement
  return prepared(transaction([create, ...place.commands]), {
    id: element.id,
    name,
    kind,
    diagramId: board.id,
    x,
    y,
    zone,
    domainGroup,
    ...told,
  })
}

/** A component that is added inside an application belongs to it. */
function subjectOf(board: Diagram | undefined, kind: ElementKind): string | undefined {
  return kind === 'component' && board?.kind === 'container' ? board.applicationElementId : undefined
}

/** Steps and functions stand in the order in which they were added. */
function lastPlace(kind: ElementKind, parentId: string | undefined, model: Model): number | undefined {
  const hasPlace = kind === 'function' || kind === 'step'
  return hasPlace ? nextOrder(storedForm(model).elements, kind, parentId) : undefined
}

function hint({ kind, parentId, unitTypeId }: Element, board: Diagram | undefined) {
  if (unitTypeId !== undefined && board?.kind === 'chart') {
    return { hint: 'it is a unit, and the chart shows every unit by itself' }
  }
  if (board?.kind === 'technology' && ['application', 'platform', 'platformService'].includes(kind)) {
    return { hint: 'a technology landscape shows every application, service and platform by itself' }
  }
  if (kind !== 'step' || parentId !== undefined) return {}
  return {
    hint: "a root step is a journey; name it as a sheet's journeyId with diagram.update, and add its phases as steps under it",
  }
}
