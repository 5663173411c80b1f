import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { largeScope, many } from '#test/drivers/largeScope.ts'
import type { Measures } from '#test/drivers/measure.ts'
import { holds } from '#test/drivers/organisationOf.ts'
import { unit } from '#test/drivers/smallRecords.ts'

import { grouped } from '../lists/grouped.ts'
import { type IndexedModel, indexedModel } from '../repositories/indexedModel.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { treeInstances } from './checkInstances.ts'
import { identityFindings } from './identityFindings.ts'
import { organisationFindings } from './organisationFindings.ts'

const SCOPES = 300
const DAY = '2030-06-01'

/** Each scope has applications that its own unit owns, lines between them, and copies of those of its neighbour. */
function organisation(): readonly ModelAt[] {
  const { element, relation, idOf } = largeScope({ elements: 30, relations: 30, boards: 0, onABoard: 0 })
  const at = (scope: number, id: string) => `${scope % SCOPES}-${id}`
  return many(SCOPES, (scope) => {
    const path = `area-${scope % 12}/scope-${scope}`
    const team = unit(at(scope, 'team'), { scopes: [path] })
    const own = many(30, (index) => ({
      ...element(index),
      id: at(scope, idOf(index)),
      ...(index % 4 > 0 && { partyId: team.id }),
      ...(index % 10 === 0 && { lifecycleDates: { retired: '2031-01-01' } }),
    }))
    const model = {
      name: path,
      elements: [team, ...own],
      relations: many(30, (index) => {
        const line = relation(index)
        const targetId = at(scope + Number(index % 5 === 0), line.targetId)
        return { ...line, id: at(scope, line.id), sourceId: at(scope, line.sourceId), targetId }
      }),
      diagrams: [],
      assignments: many(5, (index) =>
        holds(`p${scope + index}`, 'lead', team.id, { id: at(scope, `${index}`) }),
      ),
    }
    return { path, model: indexedModel(model as never) }
  })
}

/** As a store reads it again: whatever is remembered of a record is left behind by its copy. */
function readAgain({ path, model }: ModelAt): ModelAt {
  const lists = Object.entries(model).map(([name, list]) => [
    name,
    Array.isArray(list) ? list.map((each: object) => ({ ...each })) : list,
  ])
  return { path, model: Object.fromEntries(lists) as IndexedModel }
}

/** The scope with an application that has another name and another owner. */
function edited(scope: ModelAt, round: number): ModelAt {
  const { path, model } = readAgain(scope)
  const elements = model.elements.map((element, at) =>
    at === 2 ? { ...element, name: `Renamed ${round}`, partyId: `${round % SCOPES}-team` } : element,
  )
  return { path, model: { ...model, elements } }
}

function allFindings(models: readonly ModelAt[]) {
  const index = indexScopes(models)
  const found = [...identityFindings(index), ...organisationFindings(index, DAY)]
  return treeInstances({
    home: '',
    index,
    models,
    treeFindings: grouped(found, ({ scope }) => [scope]),
    today: DAY,
    t: DEFAULT_TRANSLATE,
    language: 'en',
    nameOfScope: (path) => path,
  })
}

function timed(work: () => unknown): number {
  const start = performance.now()
  work()
  return performance.now() - start
}

/** Beside a copy of every record, what reading them costs at the least; and after an edit beside the first time. */
export default function measures(): Measures {
  const models = organisation()
  const [first, ...others] = models
  let round = 0
  return {
    rows: [
      {
        what: `all findings in ${SCOPES} scopes`,
        ours: () => allFindings(models.map(readAgain)),
        plain: () => models.map(readAgain),
      },
      {
        what: 'all findings again after one edit',
        most: 0.2,
        unit: 'ms',
        ours() {
          const again = [edited(first!, (round += 1)), ...others]
          allFindings(models)
          return timed(() => allFindings(again))
        },
        plain: () => timed(() => allFindings(models.map(readAgain))),
      },
    ],
  }
}
