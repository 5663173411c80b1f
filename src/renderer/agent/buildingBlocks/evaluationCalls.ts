/*
 * Lets an agent weigh the solutions of a building block: start an evaluation in the open scope,
 * rate its options, and propose a decision for one of them. The block may be kept in another
 * scope, so the evaluation holds a reference of scope and id, and weighedHere follows it back to
 * the block. Rating and proposing need an evaluation that was started before, and proposing needs
 * an option that is already among those weighed. Names are turned into ids by recordSaid before
 * anything is prepared, so a refusal leaves the model as it was.
 */
import { transaction } from '#renderer/model/commands/command.ts'
import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { blockDecision, supportsCopied } from '#renderer/model/evaluations/blockDecision.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import { evaluationId } from '#renderer/model/evaluations/evaluationId.ts'
import { withCell } from '#renderer/model/evaluations/readComparison.ts'
import type { Citation } from '#renderer/model/kinds/citation.ts'
import type { CoverageCell, Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { citationList, decisionList, evaluationsOf } from '#renderer/model/kinds/workingModel.ts'
import { scopeDisplayName } from '#renderer/model/scopes/scopeNames.ts'
import type { IndexedElement } from '#renderer/model/treeIndex/indexEntry.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import { scopesIn } from '../reads/treeSeen.ts'
import type { WriteView } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'
import { blockAt, blockNamed, recordSaid } from './blockNamed.ts'

export const evaluationCalls = {
  'evaluation.add': { change: startEvaluation },
  'evaluation.propose': { change: proposeChoice },
  'evaluation.rate': { change: rateOptions },
} satisfies Calls

const evaluations = plainCommands('evaluations')

function startEvaluation(
  { block: id, contexts: said, copyFrom }: CallArguments<'evaluation.add'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const kept = blockNamed(id, view)
  if (!kept) return refused('agent.unknownId', `building block ${id} (blocks.list)`)
  const { scope, block } = kept
  // Asked without a scope, so an evaluation of a block with this id counts whichever scope keeps
  // that block.
  if (evaluationHere({ id }, view)) {
    return wrong(`this scope already evaluates ${block.name}: rate its options with evaluation.rate`)
  }
  const contexts: string[] = []
  // Contexts that are left out or null mean those of the block, but an empty list is taken at its
  // word and gives none.
  for (const each of said ?? block.contexts?.map((context) => context.id) ?? []) {
    const context = recordSaid(block.contexts, each, ({ name }) => name)
    if (!context) return refused('agent.unknownId', `usage context ${each} of ${block.name}`)
    contexts.push(context.id)
  }
  const reference = { scope, id: block.id }
  // The root scope has the empty path, so copyFrom is tested by type; a test for truth would
  // ignore a copy from there. The id is worked out from the block reference, so the same id finds
  // the evaluation in the other scope.
  const copied =
    typeof copyFrom === 'string' ? evaluationIn(copyFrom, evaluationId(reference), view) : undefined
  if (typeof copyFrom === 'string' && !copied) {
    return refused('agent.unknownId', `an evaluation of ${block.name} in ${scopeSaid(copyFrom)}`)
  }

  // Two ways of naming one context, such as till and TILL, have both become the id till by now,
  // and the set keeps it once.
  const evaluation = startedEvaluation(reference, [...new Set(contexts)], copied)
  return prepared(evaluations.add(evaluation), {
    evaluation: evaluation.id,
    block: block.id,
    contexts: evaluation.contexts,
    options: evaluation.options,
  })
}

function evaluationIn(path: string, id: string, { tree }: WriteView): Evaluation | undefined {
  const kept = tree.index().evaluations()
  return kept.find(({ scope, evaluation }) => scope === path && evaluation.id === id)?.evaluation
}

interface Cell {
  readonly option: string
  readonly capability: string
  readonly level: CoverageCell['level']
}

function rateOptions(
  { block: of, cells, ...one }: CallArguments<'evaluation.rate'>,
  view: WriteView,
): Prepared | AgentAnswer {
  // A scope given as null is turned into undefined, which evaluationHere reads as no condition on
  // the scope.
  const found = weighedHere({ scope: of?.scope ?? undefined, id: of?.id ?? null }, view)
  if ('refusal' in found) return found
  const { block, evaluation } = found
  // Counts the parts that are neither null nor undefined, so level 0 counts as given. An option
  // with level 0 but no capability makes two parts and is refused, while no parts at all is fine
  // if cells are given.
  const parts = [one.option, one.capability, one.level].filter((part) => (part ?? undefined) !== undefined)
  if (parts.length === 1 || parts.length === 2)
    return wrong('a cell needs option, capability and level together')
  // A single cell and a list may come together; the single one is then written first.
  const said = [...(parts.length > 0 ? [one] : []), ...(cells ?? [])]
  if (said.length === 0) return wrong('name a cell by option, capability and level, or several in cells')

  // Each cell is laid over the result of the one before. The evaluation in the model is not
  // touched meanwhile, so a cell refused halfway discards those before it as well.
  let next = evaluation
  const rated: Cell[] = []
  for (const { how, ...each } of said) {
    const cell = cellOf(each, block)
    if ('refusal' in cell) return cell
    const { option, capability, level } = cell
    next = withCell(next, option, capability, { level, ...(how && { how }) })
    rated.push(cell)
  }
  // Options keep their order and new ones follow at the end: files, then kafka rated twice, gives
  // files and kafka.
  const options = [...new Set([...evaluation.options, ...rated.map(({ option }) => option)])]
  const patch = { coverage: next.coverage, options }
  // The answer has the shape of the question: a list when cells was given, otherwise the fields of
  // the one cell.
  return prepared(evaluations.update(evaluation.id, patch), {
    evaluation: evaluation.id,
    ...(cells ? { cells: rated } : rated[0]),
  })
}

/** Only what the block holds is rated: anything else would count for nothing. */
function cellOf(
  said: { readonly [Part in keyof Cell]?: string | number | null | undefined },
  { name, sbbs, capabilities }: IndexedElement,
): Cell | AgentRefusal {
  // A missing part becomes the text undefined or null and is looked up like a name, so it ends in
  // the refusal below.
  const option = recordSaid(sbbs, String(said.option), (solution) => solution.name)
  if (!option) return refused('agent.unknownId', `solution ${said.option} of ${name}`)
  const capability = recordSaid(capabilities, String(said.capability), ({ text }) => text)
  if (!capability) return refused('agent.unknownId', `capability ${said.capability} of ${name}`)
  return { option: option.id, capability: capability.id, level: said.level as Cell['level'] }
}

function proposeChoice(
  { block: id, option: said }: CallArguments<'evaluation.propose'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const found = weighedHere({ id }, view)
  if ('refusal' in found) return found
  const { block, evaluation } = found
  const option = recordSaid(block.sbbs, said ?? '', ({ name }) => name)
  // Both conditions are needed: the block must still offer the solution, and the evaluation must
  // list it as an option.
  if (!option || !evaluation.options.includes(option.id)) {
    return wrong(`${said} is not an option weighed here: add and rate it with evaluation.rate first`)
  }

  const { model, scope, tree, makeId, today, translate: t } = view
  const decision = blockDecision({
    block,
    evaluation,
    option: option.id,
    id: makeId('adr'),
    date: today,
    t,
    scope: {
      path: scope,
      name: scopeDisplayName(scope, scopesIn(tree), t('common.organisation')),
      decisions: decisionList(model),
      keepsBlock: evaluation.block.scope === scope,
    },
  })
  // Comes after the decision is made, since the copied citations are tied to its id.
  const supports = supportsCopied(citationsSeen(view), evaluation.block, decision.id, makeId, today)
  // One transaction, so the decision never lands without the citations that support it.
  return prepared(transaction([plainCommands('decisions').add(decision), ...supports]), {
    decision: decision.id,
    number: decision.number,
    title: decision.title,
    status: decision.status,
    chooses: option.id,
    supports: supports.length,
  })
}

/**
 * The open scope's citations come from the model, which holds changes as they stand now. Its
 * entries in the index are left out, so that none is counted twice.
 */
function citationsSeen({
  model,
  scope,
  tree,
}: WriteView): readonly { readonly scope: string; readonly citation: Citation }[] {
  const elsewhere = tree
    .index()
    .citations()
    .filter((kept) => kept.scope !== scope)
  return [...citationList(model).map((citation) => ({ scope, citation })), ...elsewhere]
}

/**
 * No scope matches an evaluation of the block wherever that is kept; a null id matches none and
 * leads to a refusal.
 */
interface Named {
  readonly scope?: string | undefined
  readonly id: string | null
}

/** What the open scope weighs, with the block where its evaluation says that it is kept. */
function weighedHere(
  named: Named,
  view: WriteView,
): { readonly evaluation: Evaluation; readonly block: IndexedElement } | AgentRefusal {
  const evaluation = evaluationHere(named, view)
  // An evaluation whose block is no longer found where it was kept is refused in the same words as
  // a missing evaluation.
  const block = evaluation && blockAt(evaluation.block, view)
  return block
    ? { evaluation, block }
    : refused('agent.unknownId', `this scope's evaluation of building block ${named.id}`)
}

function evaluationHere({ scope, id }: Named, { model }: Pick<WriteView, 'model'>): Evaluation | undefined {
  return [...evaluationsOf(model).values()].find(
    ({ block }) => block.id === id && (scope === undefined || block.scope === scope),
  )
}
