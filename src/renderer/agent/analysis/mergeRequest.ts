import { addressKey, type RecordAddress, type ScopeAnalysis } from '#renderer/model/analysis/analysisWork.ts'
import { findCause, findObservation } from '#renderer/model/analysis/labels.ts'
import type { MergeChoices } from '#renderer/model/analysis/mergeLinks.ts'
import {
  type MergePlan,
  type MergeRequest,
  planMerge,
  scopesForMerge,
} from '#renderer/model/analysis/planMerge.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { MERGE_LINK_SENTENCE } from '#shared/agentTools/refusalSentences.ts'

import type { CallArguments } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { personArgument } from '../writes/personArgument.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'
import { placeSaid } from './analysesSeen.ts'

export type MergeKind = MergeRequest['kind']

export type SaidMerge = Pick<
  CallArguments<'merge.plan'>,
  'absorb' | 'id' | 'into' | 'intoScope' | 'links'
> & {
  readonly values?: object | null | undefined
}

export interface AskedMerge {
  readonly kind: MergeKind
  readonly survivor: RecordAddress
  readonly absorbed: readonly RecordAddress[]
  readonly choices: MergeChoices
  readonly values: object
}

const OF_OTHERS: Readonly<Record<MergeKind, readonly string[]>> = {
  observation: ['state', 'root'],
  cause: ['where', 'by', 'impact', 'date'],
}

/** Reads which records become one, and what the one that stays is to say. */
export function askedMerge(
  kind: MergeKind,
  args: SaidMerge,
  scopes: readonly ScopeAnalysis[],
  view: Pick<WriteView, 'people' | 'scope'>,
): AskedMerge | AgentRefusal {
  const values = mergedValues(kind, args.values ?? {}, view)
  if ('refusal' in values) return values
  const home = args.intoScope ?? view.scope
  const at = (said: string | null, scope: string): RecordAddress => {
    const lists = scopes.find((each) => each.scope === scope)
    const found =
      kind === 'cause'
        ? findCause(lists?.causes ?? [], said ?? '')
        : findObservation(lists?.observations ?? [], said ?? '')
    return { scope, id: found?.id ?? said ?? '' }
  }
  const absorb = args.absorb ?? (args.id ? [{ id: args.id, scope: home }] : [])
  const absorbed = absorb.map(({ id, scope }) => at(id, scope ?? home))
  return {
    kind,
    survivor: at(args.into, home),
    // One may be named twice, by its id and by its label.
    absorbed: [...new Map(absorbed.map((each) => [addressKey(each), each])).values()],
    choices: choicesIn(args.links ?? []),
    ...values,
  }
}

function choicesIn(links: NonNullable<SaidMerge['links']>): MergeChoices {
  return Object.fromEntries(
    links.map(({ key, move, strength }) => [
      key ?? '',
      { ...(typeof move === 'boolean' && { move }), ...(strength && { strength }) },
    ]),
  )
}

function mergedValues(
  kind: MergeKind,
  said: object,
  view: Pick<WriteView, 'people'>,
): { readonly values: object } | AgentRefusal {
  const given = Object.entries(said).filter(([, value]) => value !== null && value !== undefined)
  const foreign = given.find(([field]) => OF_OTHERS[kind].includes(field))
  if (foreign) return wrong(`values.${foreign[0]} is not something a merged ${kind} says`)
  const blank = given.find(
    ([field, value]) =>
      ['title', 'where', 'by'].includes(field) && typeof value === 'string' && value.trim() === '',
  )
  if (blank) return wrong(`values.${blank[0]} must not be blank`)
  const values = Object.fromEntries(given)
  if (!('by' in values)) return { values }
  const by = personArgument(values.by, view, 'values.by')
  return 'refusal' in by ? by : { values: { ...values, by: by.person } }
}

/** The scopes that have to be read for a merge, as far as they are there. */
export function mergedPaths({ kind, survivor, absorbed }: AskedMerge, scopes: readonly ScopeAnalysis[]) {
  const paths = scopesForMerge(kind, [survivor, ...absorbed], scopes)
  return scopes.map(({ scope }) => scope).filter((path) => paths.includes(path))
}

export function plannedMerge(asked: AskedMerge, scopes: readonly ScopeAnalysis[], date: string): MergePlan {
  const paths = mergedPaths(asked, scopes)
  return planMerge({ ...asked, scopes: scopes.filter(({ scope }) => paths.includes(scope)), date })
}

/** Why a merge is not made: what the plan says, and then what was asked of single links. */
export function mergeRefusal(
  { kind, choices }: AskedMerge,
  plan: MergePlan,
  scopes: readonly ScopeAnalysis[],
): AgentRefusal | undefined {
  if (!plan.ok) {
    const { refusal, record } = plan
    const place = record && placeSaid(record, scopes, scopeSaid(record.scope))
    if (refusal === 'missing') {
      return refused(
        'agent.unknownId',
        `${kind} ${place}: scopes.list says which scopes there are, and ${kind}s.list with scope what each holds`,
      )
    }
    return refused(refusal.startsWith('command.') ? refusal : `merge.${refusal}`, place)
  }
  for (const [key, { move }] of Object.entries(choices)) {
    const link = plan.links.find((each) => each.key === key)
    if (!link) {
      return wrong(`links: no link of this merge has the key ${key}; merge.plan says which there are`)
    }
    if (move && link.refusal) {
      return refused('merge.linkForbidden', `${key}: ${MERGE_LINK_SENTENCE[link.refusal]}`)
    }
  }
  return undefined
}
