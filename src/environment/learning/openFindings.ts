import { isCreditedFinding } from '#renderer/hosted/learning/paths/creditedFindings.ts'
import { CHECK_CATALOGUE } from '#renderer/model/checks/checkCatalogue.ts'
import { type CheckInstance, treeInstances } from '#renderer/model/findings/checkInstances.ts'
import { identityFindings } from '#renderer/model/findings/identityFindings.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'
import { modelsOf } from '#renderer/model/repositories/readScopes.ts'
import type { IndexRepository } from '#renderer/model/repositories/repositories.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Subject } from '#shared/protocol/progressAnswer.ts'
import { isPracticeScope } from '#shared/protocol/serverRules.ts'

/** The findings of an organisation that earn points, each with the page that says how to put it right. */
export type OpenFindings = ReadonlyMap<string, Subject>

export async function openFindings(index: IndexRepository): Promise<OpenFindings> {
  const models = modelsOf(await index.read()).filter(({ path }) => !isPracticeScope(path))
  const read = indexScopes(models)
  const found = treeInstances({
    home: '',
    index: read,
    models,
    treeFindings: grouped(identityFindings(read), ({ scope }) => [scope]),
    today: today(),
    // Nobody reads their words here.
    t: (key) => key,
    language: 'en',
    nameOfScope: (path) => path,
  })
  const isElsewhere = ({ key }: CheckInstance) => Number(CHECK_CATALOGUE[key].actions[0]?.startsWith('open'))
  return new Map(
    found
      .filter(({ key }) => isCreditedFinding(key))
      // What can be put right on the page itself is the best to begin with.
      .toSorted((one, other) => isElsewhere(one) - isElsewhere(other))
      .map(({ id, key, scope }) => [id, { scope, page: 'checks', id: key }]),
  )
}
