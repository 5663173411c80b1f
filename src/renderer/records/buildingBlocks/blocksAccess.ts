import type { PrincipleReference } from '#renderer/model/kinds/principle.ts'
import { ROOT_SCOPE, isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import { formatAspectNumber, formatPrincipleNumber } from '#renderer/model/principles/aspects.ts'
import { isAboutRecord } from '#renderer/model/principles/citable.ts'
import { isCitable } from '#renderer/model/principles/principleRefusal.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import type { IndexedElement } from '#renderer/model/treeIndex/indexEntry.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { choosableScopes, principleSources, topicsInForce } from '#renderer/model/treeIndex/topics.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { byId, byName } from '#shared/order.ts'

import { type BlockWriteGiven, blockWrites } from './blockWrites.ts'
import { evaluationWrites } from './evaluationWrites.ts'

export interface BlocksGiven extends BlockWriteGiven {
  readonly tree: ListedScopes
}

/** A building block, with the path of the scope that keeps it. */
export interface BlockRow {
  readonly scope: string
  readonly block: IndexedElement
}

export type BlocksAccess = ReturnType<typeof blocksAccess>

/** The building blocks of the whole organisation, and all that is changed of them. Whatever is refused the person is told. */
export function blocksAccess(given: BlocksGiven) {
  return { ...blockReads(given), ...blockWrites(given), ...evaluationWrites(given) }
}

const SOLUTION_KINDS: ReadonlySet<string> = new Set(['application', 'platform', 'platformService'])

function blockReads({ index, nameOfScope, today, tree, writable }: BlocksGiven) {
  const scopes = flattenScopes(tree)
  const blocks = index.buildingBlocks()
  const evaluationsOf = (id: string) =>
    index.evaluations().filter(({ evaluation }) => evaluation.block.id === id)

  return {
    blocks,
    block: (id: string) => blocks.findLast(({ block }) => block.id === id),
    evaluationsOf,
    /** Those that the scope and those below it keep, then those that they only compare. */
    blocksAt(path: string): readonly BlockRow[] {
      if (path === ROOT_SCOPE) return blocks
      const isHere = ({ scope }: { readonly scope: string }) => isWithinScope(scope, path)
      const others = blocks.filter((row) => !isHere(row) && evaluationsOf(row.block.id).some(isHere))
      return [...blocks.filter(isHere), ...others]
    },
    nameOfScope,
    mayWrite: writable,
    aspectLabel: (aspect: PrincipleReference & { readonly number: number }) => {
      const principle = principleAt(index, aspect)
      return (
        principle && { label: formatAspectNumber(principle.number, aspect.number), title: principle.title }
      )
    },
    citationsOf: (id: string) =>
      index
        .citations()
        .filter(({ citation }) => isAboutRecord(citation, { kind: 'element', id }))
        .map(({ citation: { id: citation, principle: cited, stance } }) => {
          const principle = principleAt(index, cited)
          const label = principle ? `${formatPrincipleNumber(principle.number)} ${principle.title}` : cited.id
          return { id: citation, label, stance }
        }),
    /** The aspects of the principles in force where a block is kept. */
    aspectChoices: (path: string) =>
      principleSources(path, topicsInForce(path, scopes, today)).flatMap(({ scope }) =>
        index
          .principlesAt(scope)
          .principles.filter(isCitable)
          .flatMap(({ id, number: principle, aspects }) =>
            aspects.map(({ number, text }) => ({
              aspect: { scope, id, number },
              label: `${formatAspectNumber(principle, number)} ${text}`,
            })),
          ),
      ),
    elementName: (id: string) => index.lookup(id)?.name ?? id,
    /** What a solution can be in the landscape. */
    elementChoices: () =>
      index
        .entries()
        .filter(({ kind }) => SOLUTION_KINDS.has(kind))
        .map(({ id, name }) => ({ id, label: name }))
        .toSorted((one, other) => byName(one.label, other.label) || byId(one.id, other.id)),
    placeChoices: () => choosableScopes(scopes, nameOfScope, { withTopics: true }),
    /** The scopes that could begin to compare the options of a block. */
    evaluateChoices(id: string) {
      const taken = new Set(evaluationsOf(id).map(({ scope }) => scope))
      return choosableScopes(scopes, nameOfScope).filter(({ path }) => !taken.has(path))
    },
  }
}

function principleAt(index: TreeIndex, { scope, id }: PrincipleReference) {
  return index.principlesAt(scope).principles.find((principle) => principle.id === id)
}
