import type { BlockReference } from '../kinds/evaluation.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'

/** A scope holds one evaluation of a block at most: its id says which. */
export function evaluationId({ scope, id }: BlockReference): string {
  return `${scope === ROOT_SCOPE ? '-' : scope.replaceAll('/', '.')}~${id}`
}

export function blockOfEvaluationId(id: string): BlockReference | undefined {
  const at = id.indexOf('~')
  if (at <= 0 || at === id.length - 1) return undefined

  const scope = id.slice(0, at)
  return { scope: scope === '-' ? ROOT_SCOPE : scope.replaceAll('.', '/'), id: id.slice(at + 1) }
}
