import { ROOT_SCOPE, scopePathFor, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { modelsOf, organisationHoldsWork } from '#renderer/model/repositories/readScopes.ts'
import { everyScope } from '#renderer/model/repositories/readWhole.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { segmentsTaken } from '#renderer/model/treeIndex/createScopeAt.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import type { ExampleOffer } from '#renderer/shell/parts/appProps.ts'
import { bringIn } from '#renderer/storage/workingFile/bringIn.ts'

import { copyExampleInto } from './copyExampleInto.ts'
import { ID_MARK } from './exampleOffers.ts'
import { filedUnder } from './filedUnder.ts'

/** Copies a visit into the person's own organisation; answers the scope under which it is filed beside other work. */
export async function keepVisit(
  visited: Repositories,
  into: Repositories,
  { path: fileAs }: Pick<ExampleOffer, 'path'>,
  reason: string,
): Promise<{ readonly under?: string }> {
  const [scopes, { people }] = await Promise.all([everyScope(visited), visited.people.list()])
  const holdsWork = await organisationHoldsWork(into.scopes)
  const own = modelsOf(await into.index.read())
  const taken = segmentsTaken(ROOT_SCOPE, await into.scopes.tree(), own)
  const at = holdsWork ? scopePathFor(ROOT_SCOPE, scopePathLabel(fileAs), taken) : ROOT_SCOPE
  const copy = copyExampleInto({ path: ROOT_SCOPE, scopes }, at)
  if (copy.length === 0) return {}

  const filed = holdsWork
    ? withOwnIds(filedUnder(at, copy, { on: today(), reason }), indexScopes(own).takenIds())
    : copy
  await bringIn(into, { top: filed[0]!, rest: filed.slice(1), people, unopened: [] })
  return holdsWork ? { under: at } : {}
}

/** Elements of one id count as one element across the organisation, so a second copy needs ids of its own. */
function withOwnIds(scopes: readonly CarriedScope[], taken: ReadonlySet<string>): readonly CarriedScope[] {
  const isTaken = (mark: string) => [...taken].some((id) => id.startsWith(mark))
  let mark = ID_MARK
  for (let copy = 2; isTaken(mark); copy += 1) mark = `${ID_MARK}${copy}-`
  return mark === ID_MARK
    ? scopes
    : (JSON.parse(JSON.stringify(scopes).replaceAll(ID_MARK, mark)) as CarriedScope[])
}
