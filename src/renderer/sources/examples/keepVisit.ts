import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { modelsOf, organisationHoldsWork, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { everyScope } from '#renderer/model/repositories/readWhole.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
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
  const copy = copyExampleInto(
    { path: ROOT_SCOPE, fileAs, scopes },
    summaryOf(await into.scopes.tree()),
    holdsWork,
  )
  const [top] = copy
  if (!top) return {}

  const filed = holdsWork
    ? withOwnIds(filedUnder(top.path, copy, { on: today(), reason }), await idsIn(into))
    : copy
  await bringIn(into, { top: filed[0]!, rest: filed.slice(1), people, unopened: [] })
  return holdsWork ? { under: top.path } : {}
}

async function idsIn({ index }: Repositories): Promise<ReadonlySet<string>> {
  return indexScopes(modelsOf(await index.read())).takenIds()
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
