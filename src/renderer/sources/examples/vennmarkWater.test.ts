import { expect, test } from 'vitest'

import type { BoardInputs, BoardNode } from '#renderer/diagram/items/boardItems.ts'
import { buildNodes } from '#renderer/diagram/items/buildCards.ts'
import { buildEdges } from '#renderer/diagram/items/buildLines.ts'
import { lineWay } from '#renderer/diagram/lines/linePath.ts'
import { expandRect, type Rect, rectsIntersect, unionRects } from '#renderer/geometry/rectangles.ts'
import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { listToCommands } from '#renderer/model/allCommands/listsToCommands.ts'
import { isBoardKind } from '#renderer/model/boards/canvasKinds.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'

import { ID_MARK } from './exampleOffers.ts'
import { vennmarkWater } from './vennmarkWater.ts'

const { scopes, people = [] } = vennmarkWater('')

/** The commands by which a person would have made the scope's records. */
function madeByHand({
  elements,
  relations,
  diagrams,
  comments = [],
  checkMarks = [],
  ...model
}: StoredModel) {
  const empty = fromArrays({ name: '', elements: [], relations: [], diagrams: [] })
  const interfacesFirst = relations.toSorted((one, other) => Number(!!one.refines) - Number(!!other.refines))
  const plain = ['unitTypes', 'roles', 'responsibilities', 'operatingRules', 'assignments'] as const
  const analysis = ['observations', 'causes', 'solutions', 'experiments'] as const
  const lists = [...plain, 'decisions', 'transitions', ...analysis, 'principles', 'citations'] as const
  return [
    ...elements.map((element) => ({ type: 'element.create', element })),
    ...interfacesFirst.map((relation) => ({ type: 'relation.create', relation })),
    ...diagrams.map((diagram) => ({ type: 'diagram.create', diagram: toDiagram(diagram) })),
    ...lists.flatMap((list) => listToCommands(empty, list, (model[list] ?? []) as never)),
    ...comments.map((comment) => ({ type: 'comment.add', comment })),
    ...checkMarks.map((mark) => ({ type: 'checkMark.add', mark })),
  ] satisfies Command[]
}

test.each(scopes)('$path holds nothing that did not read, or that a person could not have made', (scope) => {
  expect([scope.unread, scope.unreadable]).toEqual([undefined, undefined])

  const { aspectScales = [] } = scope.model
  let model = fromArrays({ name: '', elements: [], relations: [], diagrams: [], aspectScales })
  for (const command of madeByHand(scope.model)) {
    const answer = apply(model, command, { guarded: true })
    expect(answer.ok || { command, refused: answer.reason }).toBe(true)
    if (answer.ok) model = answer.model
  }
})

test('every reference leads somewhere, and no element is drawn under another name', () => {
  const index = indexScopes(scopes)
  const said = JSON.stringify([scopes, people])
  const idsIn = (pattern: RegExp) => new Set(Array.from(said.matchAll(pattern), ([, id]) => id!))
  const known = new Set([...index.takenIds(), ...idsIn(/"id":"([^"]+)"/g)])

  const mentioned = idsIn(new RegExp(`"((?:${ID_MARK}|(?:adr|tr|ob|ca|so|ex|pr|p|r|re|ut)-)[\\w.-]+)"`, 'g'))
  expect([...mentioned].filter((id) => !known.has(id))).toEqual([])
  expect(index.entries().filter(({ id }) => !id.startsWith(ID_MARK))).toEqual([])
  expect(index.entries().filter(({ master, stale }) => master === undefined || stale.length > 0)).toEqual([])
})

const boards = scopes.flatMap(({ path, model }) =>
  model.diagrams.filter(({ kind }) => isBoardKind(kind)).map((diagram) => ({ path, model, diagram })),
)

test.each(boards)(
  'on $diagram.name no card hides another, and no line runs over one',
  ({ model, diagram }) => {
    const inputs: BoardInputs = {
      model,
      diagram,
      readOnly: true,
      selectedElementIds: new Set(),
      selectedConnectionIds: new Set(),
      asOfDay: diagram.asOf,
    }
    const rects = new Map(buildNodes(inputs).map((node) => [node.id, rectOf(node)]))
    const cards = [...rects].filter(([id]) => id !== diagram.applicationElementId)
    const met = cards.flatMap(([id, rect], at) =>
      cards
        .slice(at + 1)
        .flatMap(([other, there]) => (rectsIntersect(rect, there) ? [`${id} ${other}`] : [])),
    )
    const crossed = buildEdges(inputs).flatMap(({ id, source, target, data }) => {
      const { points } = lineWay(data!, rects.get(source)!, rects.get(target)!)
      const legs = points.slice(1).map((to, at) => legBetween(points[at]!, to))
      return cards.flatMap(([card, rect]) =>
        card !== source && card !== target && legs.some((leg) => rectsIntersect(leg, rect))
          ? [`${id} over ${card}`]
          : [],
      )
    })
    expect([...met, ...crossed]).toEqual([])
  },
)

function rectOf({ position, width = 0, height = 0 }: BoardNode): Rect {
  return { ...position, width, height }
}

function legBetween(...ends: readonly [{ x: number; y: number }, { x: number; y: number }]): Rect {
  return expandRect(unionRects(ends.map((end) => ({ ...end, width: 0, height: 0 })))!, 1)
}

test('every cause of the example explains a record that is there', () => {
  const { scopes } = vennmarkWater('')
  const recordsOf = (path: string) => {
    const { observations = [], causes = [] } = scopes.find((scope) => scope.path === path)?.model ?? {}
    return [...observations, ...causes]
  }
  const broken = scopes.flatMap(({ path, model: { causes = [] } }) =>
    causes.flatMap((cause) =>
      cause.explains.flatMap(({ id, scope = path }) =>
        recordsOf(scope).some((record) => record.id === id) ? [] : [`${cause.id} explains ${id} in ${scope}`],
      ),
    ),
  )
  expect(broken).toEqual([])
})
