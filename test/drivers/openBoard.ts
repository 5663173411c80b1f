/*
 * Sets up a board for tests of edits and carries the edits out without a screen. The small makers
 * fill in the fields of a record, openBoard puts records into a whole model, and after turns an
 * edit into the next open board. Since after takes and answers the same shape, edits can be
 * chained, each on the outcome of the last.
 */
import { expect } from 'vitest'

import type { BoardEdit, OpenBoard } from '#renderer/diagram/edits/boardEdit.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { fromArrays, type StoredModel, toArrays } from '#renderer/model/kinds/workingModel.ts'
import { idPolicy, idsIn } from '#renderer/model/lists/ids.ts'

import { landsAndReturns } from './landsAndReturns.ts'

/**
 * The id doubles as the name, and `more` is spread last, so it can replace any field.
 */
export const element = (id: string, kind: Element['kind'], more: Partial<Element> = {}): Element => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...more,
})

export const flow = (
  id: string,
  sourceId: string,
  targetId: string,
  more: Partial<Relation> = {},
): Relation => ({ id, type: 'flow', sourceId, targetId, ...more })

export const landscape = (id: string, more: Partial<StoredDiagram> = {}): StoredDiagram => ({
  id,
  kind: 'layer7',
  name: id,
  members: [],
  geometry: { nodes: [] },
  ...more,
})

/** The first board of a model, as edits find it. */
export function openBoard({ diagrams, ...records }: Partial<StoredModel>, which = 0): OpenBoard {
  const given: StoredModel = {
    name: 'Sales',
    elements: [],
    relations: [],
    diagrams: diagrams ?? [],
    ...records,
  }
  const model = toArrays(fromArrays(given))
  return {
    model,
    diagram: model.diagrams[which]!,
    ids: idPolicy(
      () => idsIn(model),
      () => 36,
    ),
  }
}

/** Makes an edit, proves that undo restores the model exactly, and answers the board after it. */
export function after({ model, diagram, ids }: OpenBoard, edit: BoardEdit | undefined): OpenBoard {
  if (!edit) expect.fail('there was nothing to do')
  // The commands go in as one transaction, so a single inverse has to take back the whole edit.
  const next = toArrays(landsAndReturns(fromArrays(model), transaction(edit.commands)))
  // The board is found again by its id, because the one from before does not show the edit.
  return { model: next, diagram: next.diagrams.find(({ id }) => id === diagram.id)!, ids }
}
