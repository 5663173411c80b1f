import { testStrength } from '#renderer/model/analysis/experiments.ts'
import { isMoved } from '#renderer/model/analysis/observationStates.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import type { IndexedAnalysis } from '#renderer/model/repositories/analysisIndex.ts'

import { experimentKey, pictureKey, solutionKey } from './recordKeys.ts'

/** From what was seen towards what ends it: to the cause behind it, to the solution, to its experiment. */
export interface PictureLink {
  readonly from: string
  readonly to: string
  readonly kind: 'addresses' | 'explains' | 'tests'
  readonly strength: CauseStrength
}

export function pictureLinks(scopes: readonly IndexedAnalysis[], here: string): PictureLink[] {
  return scopes.flatMap(({ scope, causes, solutions, experiments }) => {
    const key = (id: string, at = scope) => pictureKey(here, at, id)
    return [
      ...causes.flatMap(({ id, explains }) =>
        explains.map((link): PictureLink => {
          return { from: key(link.id, link.scope), to: key(id), kind: 'explains', strength: link.strength }
        }),
      ),
      ...solutions.flatMap(({ id, addresses }) =>
        addresses.map((cause): PictureLink => {
          return {
            from: key(cause.id),
            to: key(solutionKey(id)),
            kind: 'addresses',
            strength: cause.strength,
          }
        }),
      ),
      ...experiments.flatMap((experiment) =>
        experiment.tests.map((id): PictureLink => {
          const strength = testStrength(experiment, id)
          return {
            from: key(solutionKey(id)),
            to: key(experimentKey(experiment.id)),
            kind: 'tests',
            strength,
          }
        }),
      ),
    ]
  })
}

/** What the picture leaves out because it lives on elsewhere: absorbed, merged or moved away. */
export function absorbedKeys(scopes: readonly IndexedAnalysis[], here: string): ReadonlySet<string> {
  const gone = new Set<string>()
  for (const { scope, observations, causes } of scopes) {
    for (const { id, history = [] } of [...observations, ...causes]) {
      for (const event of history) {
        if (event.kind === 'merged') gone.add(pictureKey(here, scope, id))
        if (event.kind === 'absorbed' && event.id) gone.add(pictureKey(here, event.scope ?? scope, event.id))
      }
    }
    for (const observation of observations) {
      if (isMoved(observation)) gone.add(pictureKey(here, scope, observation.id))
    }
  }
  return gone
}

/** The records that some cause explains. */
export function explainedKeys(
  scopes: readonly IndexedAnalysis[],
  here: string,
  gone: ReadonlySet<string>,
): ReadonlySet<string> {
  const links = pictureLinks(scopes, here)
  return new Set(links.filter(({ kind, to }) => kind === 'explains' && !gone.has(to)).map(({ from }) => from))
}

type Way = Pick<PictureLink, 'from' | 'to'>

/** All that these keys lead to, themselves included. */
export function reached(keys: Iterable<string>, links: readonly Way[]): ReadonlySet<string> {
  const onward = grouped(links, ({ from }) => [from])
  const met = new Set(keys)
  for (const key of met) for (const { to } of onward.get(key) ?? []) met.add(to)
  return met
}

/** The chain through a record: what it leads to, and what leads to it. */
export function traceChain(key: string, links: readonly Way[]): ReadonlySet<string> {
  const back = links.map(({ from, to }) => ({ from: to, to: from }))
  return new Set([...reached([key], links), ...reached([key], back)])
}
