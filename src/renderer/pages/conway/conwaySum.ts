import type { ConwayMap } from '#renderer/model/organisation/conwayMap.ts'

import type { Standing, UnitPair } from './pairStanding.ts'

export type ConwaySum = ReturnType<typeof conwaySum>

/** What the verdict over the map counts. */
export function conwaySum({ groups, lines }: ConwayMap, pairs: readonly UnitPair[]) {
  const applications = groups.reduce((sum, group) => sum + group.applications.length, 0)
  const noOwner = groups.find(({ unitId }) => unitId === undefined)?.applications.length ?? 0
  const interfaces = lines.filter(({ status }) => status !== 'inside').length
  const unowned = lines.filter(({ status }) => status === 'unowned')
  const standing = (wanted: Standing) => pairs.filter((pair) => pair.standing === wanted)
  return {
    applications,
    noOwner,
    interfaces,
    unjudged: unowned.length,
    judged: interfaces - unowned.length,
    /** Interfaces of which neither end has an owner. */
    bothEnds: unowned.filter(({ from, to }) => from === undefined && to === undefined).length,
    judgedUnsaid: pairs.reduce((sum, { open }) => sum + open.length, 0),
    attention: standing('attention').length,
    unused: standing('unused').length,
    accepted: standing('accepted').length,
    agree: standing('agree').filter((pair) => pair.lines.length > 0).length,
    /** Too few applications have an owner for a judgement. */
    lowCoverage: applications > 0 && noOwner * 2 >= applications,
  }
}
