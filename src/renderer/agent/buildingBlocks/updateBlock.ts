/*
 * Rewrites the lists of a building block kept in the open scope. Each list that is given replaces
 * the stored one, and a list left out stays. New capabilities are built first, then the contexts
 * whose needs refer to them, and then the solutions; the patched block is checked as a whole
 * before the command is prepared. Records without an id get a fresh one, and the answer returns
 * the ids so that the agent can name them next time.
 */
import { blockRefusal, isBlockLevel } from '#renderer/model/buildingBlocks/blockFields.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { patched } from '#renderer/model/commands/recordChanges.ts'
import type {
  BlockCapability,
  BlockLevel,
  SolutionBuildingBlock,
  UsageContext,
} from '#renderer/model/kinds/buildingBlock.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { wrong } from '../writes/wrong.ts'
import { blockHere, recordSaid } from './blockNamed.ts'

type Asked = CallArguments<'block.update'>
type Said<List extends 'capabilities' | 'contexts' | 'sbbs'> = NonNullable<Asked[List]>[number]

const LISTS = ['capabilities', 'contexts', 'sbbs'] as const

/** Writes what a building block must provide, where it is used and what could provide it; each list whole. */
export function updateBlock(args: Asked, view: WriteView): Prepared | AgentAnswer {
  const block = blockHere(args.id, view)
  if (!block) {
    const hint = 'kept in this scope (blocks.list says where each is kept)'
    return refused('agent.unknownId', `building block ${args.id} ${hint}`)
  }
  // An empty list is true here, so it counts as a change and clears what was stored; null and
  // undefined do not.
  const changed = LISTS.filter((list) => args[list])
  if (changed.length === 0) return wrong('nothing to change: give capabilities, contexts or sbbs')

  const { makeId } = view
  const capabilities = args.capabilities?.map((said) => capabilityOf(said, block, makeId))
  const contexts: UsageContext[] = []
  for (const said of args.contexts ?? []) {
    // Needs are resolved against the capabilities sent in this call, if there are some, so a
    // context may need a capability that is being added beside it. Otherwise the stored ones
    // count.
    const context = contextOf(said, capabilities ?? block.capabilities ?? [], makeId)
    if ('refusal' in context) return context
    contexts.push(context)
  }
  const patch: Patch<Element> = {
    ...(capabilities && { capabilities }),
    ...(args.contexts && { contexts }),
    ...(args.sbbs && { sbbs: args.sbbs.map((said) => solutionOf(said, makeId)) }),
  }
  // Checks the merged record and not just the patch, because lists that were not sent matter too:
  // dropping the capability order fails while a stored context still needs it.
  if (blockRefusal(patched(block, patch).record)) {
    return refused(
      'command.badBlock',
      "every capability has words, every context and solution a name, a solution a sort and a status, and a context needs only the block's capabilities",
    )
  }
  return prepared(
    { type: 'element.update', id: block.id, patch },
    {
      id: block.id,
      changed,
      ...given({
        capabilities: patch.capabilities?.map(({ id, text }) => ({ id, text })),
        contexts: patch.contexts?.map(({ id, name }) => ({ id, name })),
        sbbs: patch.sbbs?.map(({ id, name }) => ({ id, name })),
      }),
    },
  )
}

type MakeId = WriteView['makeId']

function capabilityOf(
  { id, text, must, function: served }: Said<'capabilities'>,
  { capabilities }: Pick<Element, 'capabilities'>,
  makeId: MakeId,
): BlockCapability {
  // An agent cannot say which principle it follows, and must not take that away.
  const aspect = capabilities?.find((held) => held.id === id)?.aspect
  // Missing words become an empty text, which is left for the check of the whole block to refuse.
  // A must that is false is not stored.
  return {
    id: id?.trim() || makeId('cp'),
    text: text?.trim() ?? '',
    ...(must && { must }),
    ...(served && { function: served }),
    ...(aspect && { aspect }),
  }
}

function contextOf(
  { id, name, description, needs }: Said<'contexts'>,
  capabilities: readonly BlockCapability[],
  makeId: MakeId,
): UsageContext | AgentRefusal {
  // Keyed by the capability's id, so a need given once by id and once by words becomes one entry,
  // and the later level stands.
  const levels = new Map<string, BlockLevel>()
  for (const [said, level] of Object.entries(needs ?? {})) {
    const capability = recordSaid(capabilities, said, ({ text }) => text)
    if (!capability) {
      return wrong(`context ${name || id} needs ${said}, which is not one of the block's capabilities`)
    }
    // Zero is a level of its own and is kept; 5 is refused with the value quoted back.
    if (!isBlockLevel(level)) return wrong(`a need is a level from 0 to 4, not ${JSON.stringify(level)}`)
    levels.set(capability.id, level)
  }
  return {
    id: id?.trim() || makeId('cx'),
    name: name?.trim() ?? '',
    ...(description?.trim() && { description }),
    needs: Object.fromEntries(levels),
  }
}

function solutionOf(
  { id, name, supplier, sort, status, elements }: Said<'sbbs'>,
  makeId: MakeId,
): SolutionBuildingBlock {
  // Blank optional fields and an empty elements list are left out of the record, and a status that
  // nobody gave starts as candidate.
  return {
    id: id?.trim() || makeId('sb'),
    name: name?.trim() ?? '',
    ...(supplier?.trim() && { supplier: supplier.trim() }),
    // One that nobody said is refused with the whole block.
    sort: sort!,
    status: status ?? 'candidate',
    ...(elements?.length && { elements }),
  }
}
