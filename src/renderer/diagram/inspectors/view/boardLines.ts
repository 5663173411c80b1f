import { shortDescription } from '#renderer/model/documents/shortDescription.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { buildNodes } from '../../items/buildCards.ts'
import { buildEdges } from '../../items/buildLines.ts'
import { inputsToRead } from '../../items/inputsToRead.ts'

/** A line of a container board, as its number tells it from the others. */
export interface NumberedLine extends Pick<Relation, 'label' | 'protocol' | 'validFrom' | 'validUntil'> {
  readonly id: string
  readonly number: number
  /** The names of its ends. */
  readonly from: string
  readonly to: string
  /** It ends at the application itself, not at one of its containers. */
  readonly unlanded: boolean
  readonly assumed: boolean
}

/** The lines that a container board draws on a day, with the numbers that the canvas gives them. */
export function diagramLines(
  model: StoredModel,
  diagram: StoredDiagram,
  day: string | undefined,
): readonly NumberedLine[] {
  const names = new Map(model.elements.map(({ id, name }) => [id, name]))
  const relations = recordsById(model.relations)
  return buildEdges(inputsToRead(model, diagram, day)).flatMap(({ id, source, target, data }) => {
    const relation = relations.get(id)
    if (!relation || data?.number === undefined) return []
    const { label, protocol, validFrom, validUntil, certainty } = relation
    return {
      id,
      number: data.number,
      from: names.get(source) ?? source,
      to: names.get(target) ?? target,
      ...(label && { label }),
      ...(protocol && { protocol }),
      ...(validFrom && { validFrom }),
      ...(validUntil && { validUntil }),
      unlanded: data.unlanded === true,
      assumed: certainty === 'assumed',
    }
  })
}

/** What a container board holds on a day. */
export function containerFacts(model: StoredModel, diagram: StoredDiagram, day: string | undefined) {
  const cards = buildNodes(inputsToRead(model, diagram, day)).filter(
    ({ type }) => type !== 'applicationBoundary',
  )
  const containers = cards.filter(({ data }) => data.element.kind === 'component').length
  const subject = model.elements.find(({ id }) => id === diagram.applicationElementId)
  return {
    containers,
    around: cards.length - containers,
    lines: diagramLines(model, diagram, day).length,
    description: shortDescription(subject?.description),
  }
}
