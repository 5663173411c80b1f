import { drivenBy, fitOf, needsOf, percent, ranking } from '#renderer/model/evaluations/blockFit.ts'
import type { BlockReference, Evaluation } from '#renderer/model/kinds/evaluation.ts'
import type { IndexedElement } from '#renderer/model/treeIndex/indexEntry.ts'
import { type AgentAnswer, json, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { AgentWindow } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { modelAt, treeSeen } from './treeSeen.ts'

interface KeptBlock {
  readonly scope: string
  readonly block: IndexedElement
}

interface KeptEvaluation {
  readonly scope: string
  readonly evaluation: Evaluation
}

export async function blocksList(
  { id, scope }: CallArguments<'blocks.list'>,
  window: AgentWindow,
): Promise<AgentAnswer> {
  const { index } = treeSeen(window)
  const known = index.buildingBlocks().filter(({ block }) => !id || block.id === id)
  if (id && known.length === 0) return refused('agent.unknownId', `building block ${id}`)

  const evaluations = index.evaluations()
  const blocks = known
    .map((kept) => ({ kept, weighed: evaluations.filter(({ evaluation }) => isOf(evaluation, kept)) }))
    .filter(
      ({ kept, weighed }) =>
        typeof scope !== 'string' || [kept, ...weighed].some((each) => each.scope === scope),
    )
  const documents = await documentsIn(new Set(blocks.map(({ kept }) => kept.scope)), window)
  return json({
    blocks: blocks.map(({ kept: { scope: keptIn, block }, weighed }) => ({
      scope: keptIn,
      id: block.id,
      name: block.name,
      description: documents.get(keptIn)?.elements.get(block.id)?.description || undefined,
      // With all that block.update takes, since it writes each list anew from what was read here.
      capabilities: (block.capabilities ?? []).map(({ aspect: _aspect, ...capability }) => capability),
      contexts: block.contexts ?? [],
      solutions: block.sbbs ?? [],
      evaluations: weighed.map((each) => evaluationLine(block, each)),
    })),
  })
}

/** The index has no descriptions. Where a scope cannot be reached, its blocks are listed without. */
async function documentsIn(scopes: ReadonlySet<string>, window: AgentWindow) {
  const read = async (path: string) => [path, await modelAt(path, window).catch(() => undefined)] as const
  return new Map(await Promise.all(Array.from(scopes, read)))
}

const isOf = ({ block: of }: { readonly block: BlockReference }, { scope, block }: KeptBlock) =>
  of.id === block.id && of.scope === scope

function evaluationLine(block: IndexedElement, { scope, evaluation }: KeptEvaluation): object {
  const { contexts, chosen, decidedBy } = evaluation
  return {
    scope,
    contexts,
    options: ranking(block, evaluation).map(({ sbb: { id: solution, name }, fit: { fit, failsMust } }) => ({
      solution,
      name,
      fit: inPercent(fit),
      ...(failsMust.length > 0 && { failsMust }),
    })),
    chosen,
    decidedBy,
  }
}

const inPercent = (fit: number | undefined) => (fit === undefined ? undefined : percent(fit))

export function evaluationRead(
  { block: id, blockScope, scope: asked }: CallArguments<'evaluation.read'>,
  window: AgentWindow,
): AgentAnswer {
  const { index, open } = treeSeen(window)
  const scope = asked ?? open
  if (scope === undefined) {
    return refused('agent.badArguments', 'name the scope that evaluates it in scope ("" is the organisation)')
  }
  const blocks = index
    .buildingBlocks()
    .filter((kept) => kept.block.id === id && (blockScope ?? kept.scope) === kept.scope)
  const kept = blocks.find((each) => each.scope === open) ?? blocks[0]
  if (!kept) return refused('agent.unknownId', `building block ${id} (blocks.list)`)

  const found = index.evaluations().find((each) => each.scope === scope && isOf(each.evaluation, kept))
  return found
    ? json(evaluationGrid(kept, found))
    : refused(
        'agent.unknownId',
        `${scopeSaid(scope)}'s evaluation of building block ${id} (blocks.list says who evaluates it)`,
      )
}

/** Needs, ratings and what follows from them, as the screen lays them out. */
function evaluationGrid({ scope: keptIn, block }: KeptBlock, { scope, evaluation }: KeptEvaluation): object {
  const { contexts, options, coverage, chosen, decidedBy } = evaluation
  const { id, name, capabilities = [], sbbs = [] } = block
  const needs = needsOf(block, contexts)
  const ranked = ranking(block, evaluation).map(({ sbb }) => sbb.id)
  return {
    scope,
    block: { scope: keptIn, id, name },
    contexts: (block.contexts ?? [])
      .filter((context) => contexts.includes(context.id))
      .map((context) => ({ id: context.id, name: context.name })),
    needs: capabilities.map(({ id: capability, text, must }) => ({
      capability,
      text,
      must,
      need: needs.get(capability) ?? 0,
      drivenBy: drivenBy(block, contexts, capability),
    })),
    cells: options.flatMap((option) => {
      const covered = new Map(Object.entries(coverage[option] ?? {}))
      return capabilities.map(({ id: capability }) => ({ option, capability, ...covered.get(capability) }))
    }),
    options: options.map((option) => {
      const { fit, failsMust, terms } = fitOf(block, evaluation, option)
      const rank = ranked.indexOf(option) + 1
      const solution = sbbs.find((each) => each.id === option)
      return {
        solution: option,
        ...(solution ? { name: solution.name } : { notInCatalogue: true }),
        ...(rank > 0 && { rank }),
        fit: inPercent(fit),
        covered: sum(terms.map(({ counted }) => counted)),
        needed: sum(terms.map(({ need }) => need)),
        terms,
        failsMust,
      }
    }),
    ranking: ranked,
    chosen,
    decidedBy,
  }
}

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)
