import { isWithinScope, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

type Blocks = Pick<TreeIndex, 'buildingBlocks' | 'evaluations'>

/** How many building blocks a home keeps, and how many others are compared there; at the organisation all of them. */
export function blocksHeld({ buildingBlocks, evaluations }: Blocks, path: string) {
  const isHere = ({ scope }: { readonly scope: string }) => isWithinScope(scope, path)
  const kept = new Set(buildingBlocks().flatMap((each) => (isHere(each) ? each.block.id : [])))
  const compared = evaluations().flatMap((each) => (isHere(each) ? each.evaluation.block.id : []))
  return { kept: kept.size, compared: new Set(compared.filter((id) => !kept.has(id))).size }
}

/** The blocks whose options the scope itself compares. */
export function blocksComparedAt({ buildingBlocks, evaluations }: Blocks, path: string) {
  const compared = new Set(
    evaluations().flatMap(({ scope, evaluation }) => (scope === path ? [evaluation.block.id] : [])),
  )
  return buildingBlocks().flatMap(({ block }) => (compared.has(block.id) ? [block] : []))
}

export function blocksFact(
  { kept, compared }: ReturnType<typeof blocksHeld>,
  path: string,
  t: Translate,
): string {
  if (path !== ROOT_SCOPE) return t('homeBlocks.countHere', { kept, evaluated: compared })
  return plural(t, { one: 'homeBlocks.countAllOne', other: 'homeBlocks.countAll' }, kept)
}
