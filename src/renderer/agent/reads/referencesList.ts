import { findReferables } from '#renderer/model/references/findReferables.ts'
import { referablesIn } from '#renderer/model/references/referables.ts'
import { treeRecords } from '#renderer/model/treeIndex/treeRecords.ts'
import { type AgentAnswer, json } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { ReadView } from '../session/toolView.ts'
import { indexSeen, scopesIn } from './treeSeen.ts'

/** What a document of the scope may refer to, as a person finds it while writing. */
export function referencesList({ query }: CallArguments<'references.list'>, view: ReadView): AgentAnswer {
  const { scope, model, tree, today, translate: t } = view
  const scopes = scopesIn(tree)
  const names = new Map(scopes.map(({ path, name }) => [path, name]))
  const { inForce, blocks, evaluations } = treeRecords(indexSeen(view), scopes, today)
  const referables = referablesIn({
    model,
    principles: inForce(scope),
    blocks,
    evaluations,
    nameOfScope: (path) => names.get(path) || path || t('common.organisation'),
    t,
  })
  return json({
    scope,
    count: referables.length,
    references: findReferables(referables, query ?? '', Infinity).map(({ key: _key, ...each }) => each),
  })
}
