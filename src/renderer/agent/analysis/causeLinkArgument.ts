import {
  type LinkContext,
  type LinkRefusal,
  linkRefusal,
  type LinkTarget,
} from '#renderer/model/analysis/causeLinks.ts'
import { causeLabel, findCause, findObservation } from '#renderer/model/analysis/labels.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import { causeList, observationList } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'
import { observationAway } from './onRecord.ts'

interface SaidLink {
  readonly id: string | null
  readonly scope?: string | null | undefined
}

type Found = LinkTarget & { readonly scope?: string }

export function linkContext({ scope, tree }: Pick<WriteView, 'scope' | 'tree'>): LinkContext {
  return { here: scope, below: tree.index().analysisBelow(scope) }
}

/** What a link names, by id or by label. One of another scope that is not found is left to the rules of links. */
export function linkTarget({ id, scope }: SaidLink, view: WriteView): Found | AgentRefusal {
  const said = id ?? ''
  if (typeof scope === 'string') {
    const below = linkContext(view).below.find((lists) => lists.scope === scope)
    const found = below && (findCause(below.causes, said) ?? findObservation(below.observations, said))
    return { id: found?.id ?? said, scope }
  }
  const held = findObservation(observationList(view.model), said) ?? findCause(causeList(view.model), said)
  return held ? { id: held.id } : refused('agent.unknownId', `observation or cause ${id}`)
}

/** Whether the link may be made, of a cause that may still be in the making. */
export function checkedLink(
  link: Found,
  cause: Pick<Cause, 'number' | 'root'> & { readonly id?: string },
  causes: readonly Cause[],
  view: WriteView,
): AgentRefusal | undefined {
  const observation =
    link.scope === undefined ? findObservation(observationList(view.model), link.id) : undefined
  const away = observation && observationAway(observation)
  if (away) return away
  const why = linkRefusal(causes, cause.id, link, linkContext(view))
  return why && refusedLink(why, causeLabel(cause), link, causes)
}

function refusedLink(
  why: LinkRefusal,
  label: string,
  { id, scope }: Found,
  causes: readonly Cause[],
): AgentRefusal {
  const target = scope === undefined ? causes.find((cause) => cause.id === id) : undefined
  const named = target ? causeLabel(target) : scope === undefined ? id : `${id} in ${scopeSaid(scope)}`
  const cannot = `${label} cannot explain ${named}:`
  switch (why) {
    case 'root':
      return wrong(
        `${named} is a root cause, and nothing explains a root cause. If a person says something lies behind it, make it a cause first (cause.update with root false) — refused while a solution addresses it.`,
      )
    case 'self':
      return wrong(`${label} cannot explain itself`)
    case 'loop':
      return wrong(`${cannot} ${named} already leads back to it, and a loop is not an explanation`)
    case 'upward':
      return wrong(
        `${cannot} a cause explains the causes of the scopes below its own, never one of its own scope or above it`,
      )
    case 'sideways':
      return wrong(
        `${cannot} ${scope} is not below this scope, and a cause explains the causes of the scopes below its own only`,
      )
    case 'observationBelow':
      return wrong(
        `${cannot} it is an observation of ${scope}, and that scope explains its own observations. Link the cause there that explains it instead.`,
      )
    case 'merged':
      return wrong(
        `${cannot} one of the two was merged into another cause and is history. Link the cause it was merged into instead.`,
      )
    case 'unknown':
      return refused(
        'agent.unknownId',
        `${id} in ${scope ?? 'this scope'}: scopes.list and causes.list with scope say what there is`,
      )
  }
}
