import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'
import type { AspectValue, Element } from '#renderer/model/kinds/element.ts'
import type { LifecycleDates } from '#renderer/model/kinds/lifecycle.ts'
import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { isText } from '#renderer/model/lists/plainData.ts'
import { CONTENT_ADDRESS } from '#renderer/model/pictures/contentAddress.ts'
import { ASPECT_SUPERSET } from '#renderer/model/technology/aspectColumns.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { nameArgument } from '../calls/argumentReaders.ts'
import type { WriteView } from '../session/toolView.ts'
import { personArgument } from '../writes/personArgument.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'
import { wrong } from '../writes/wrong.ts'
import { cleared, type ElementArguments, type FieldReader } from './fieldReader.ts'
import { parentPatch } from './parentPatch.ts'
import { unitPatch } from './unitPatch.ts'

/** What the arguments say of an element, new or held; the first that cannot be so refuses the call. */
export function elementPatch(...asked: Parameters<FieldReader>): Patch<Element> | AgentRefusal {
  let patch: Patch<Element> = {}
  for (const read of READERS) {
    const said = read(...asked)
    if (isRefused(said)) return said
    patch = { ...patch, ...said }
  }
  return patch
}

export function isRefused(said: Patch<Element> | AgentRefusal): said is AgentRefusal {
  return 'refusal' in said
}

/** What is neither read nor checked, but taken as it is. */
const PLAIN = ['certainty', 'description', 'category', 'vendor', 'technology', 'iconKey'] as const

const words: FieldReader = (args) => {
  const name = isText(args.name) ? nameArgument(args.name) : undefined
  if (typeof name === 'object') return name
  const said = PLAIN.filter((field) => args[field] !== undefined)
  return {
    ...given({ name }),
    ...Object.fromEntries(said.map((field) => [field, cleared(args[field]) ? undefined : args[field]])),
  }
}

const platformFields: FieldReader = ({ platformArchetype, shared }, { kind }) => {
  if (platformArchetype && kind !== 'platform') return wrong('only a platform has a platformArchetype')
  if (shared !== undefined && kind !== 'platformService') return wrong('only a platformService is shared')
  return {
    ...(platformArchetype !== undefined && { platformArchetype: platformArchetype ?? undefined }),
    ...(shared !== undefined && { shared: shared || undefined }),
  }
}

const lifecycleFields: FieldReader = ({ lifecycle, isManaged, successorId }, { id }, { model }) => {
  const successor = cleared(successorId) ? undefined : successorId
  if (successor === id) return wrong('an element cannot succeed itself')
  if (successor && !model.elements.has(successor)) return refused('agent.unknownId', `element ${successor}`)
  return {
    ...(lifecycle && { lifecycle }),
    ...(typeof isManaged === 'boolean' && { isManaged }),
    ...(successorId !== undefined && { successorId: successor }),
  }
}

const DATES = { liveOn: 'live', retiringOn: 'retiring', retiredOn: 'retired' } as const

const dates: FieldReader = (args, { lifecycleDates }) => {
  const said = (Object.keys(DATES) as (keyof typeof DATES)[]).filter((key) => args[key] !== undefined)
  const bad = said.find((key) => !cleared(args[key]) && !isDay(args[key]))
  if (bad) return wrong(`${bad} must be yyyy-mm-dd`)
  if (said.length === 0) return {}
  const changed = said.map((key) => [DATES[key], args[key] || undefined])
  const left: LifecycleDates = given({ ...lifecycleDates, ...Object.fromEntries(changed) })
  return { lifecycleDates: Object.keys(left).length > 0 ? left : undefined }
}

const look: FieldReader = ({ aspects, accentColor, icon }, held, { imageAddresses, model }) => {
  if (accentColor && !isHexColour(accentColor)) {
    return wrong('"accentColor" must be a hex colour like #2e86c1')
  }
  if (icon !== undefined && held.kind !== 'step' && held.kind !== 'actor') {
    return wrong(`"icon" is a step's or an actor's on a sheet's poster; this is a ${held.kind}`)
  }
  if (icon?.startsWith('sha256:') && !(CONTENT_ADDRESS.test(icon) && imageAddresses.has(icon))) {
    return refused('agent.unknownId', `image ${icon}; upload it first with image.upload`)
  }
  const unknown = aspects && aspectRefusal(aspects, held, model)
  if (unknown) return unknown
  return {
    ...(aspects && { aspects: withStatuses(held.aspects, aspects) }),
    ...(accentColor !== undefined && { accentColor: accentColor || undefined }),
    ...(icon !== undefined && { icon: icon || undefined }),
  }
}

/** No view would ever show what is said under a key that none can have as a column. */
function aspectRefusal(
  said: NonNullable<ElementArguments['aspects']>,
  { aspects = {} }: Element,
  { defaultAspectConfig = [], diagrams }: WriteView['model'],
): AgentRefusal | undefined {
  const columns = [...diagrams.values()].flatMap(({ aspectConfig = [] }) => aspectConfig)
  const known = new Set([...ASPECT_SUPERSET, ...defaultAspectConfig, ...columns].map(({ key }) => key))
  const unknown = Object.keys(said).find(
    (key) => said[key] !== null && !known.has(key) && !Object.hasOwn(aspects, key),
  )
  if (unknown === undefined) return undefined
  return wrong(`"aspects" has no ${unknown}; it may name ${[...known].join(', ')}`)
}

/** The keys come from the agent, so that no field is read or written by them but as plain data. */
function withStatuses(
  held: Element['aspects'],
  said: NonNullable<ElementArguments['aspects']>,
): NonNullable<Element['aspects']> {
  const values = new Map<string, AspectValue>(Object.entries(held ?? {}))
  for (const [key, status] of Object.entries(said)) {
    if (status === null) values.delete(key)
    else values.set(key, { ...values.get(key), status })
  }
  return Object.fromEntries(values)
}

const ownership: FieldReader = ({ owner, outside, partyId, order, lane }, { kind }, view) => {
  const named = owner === undefined ? undefined : personArgument(owner, view, 'owner')
  if (named && 'refusal' in named) return named
  const refusal = (partyId && partyRefusal(partyId, view)) || (lane && laneRefusal(lane, kind, view))
  if (refusal) return refusal
  return {
    ...(named && { owner: named.person }),
    ...(outside !== undefined && { outside: outside || undefined }),
    ...(partyId !== undefined && { partyId: partyId || undefined }),
    ...(order !== undefined && { order: order ?? undefined }),
    ...(lane !== undefined && { lane: lane || undefined }),
  }
}

/** What something belongs to is an actor of this scope, or of one above it. */
function partyRefusal(id: string, { model, scope, tree }: WriteView): AgentRefusal | undefined {
  const held = model.elements.get(id)
  const entry = held ? undefined : tree.index().lookup(id)
  if (!held && entry?.master === undefined) return refused('agent.unknownId', `element ${id}`)
  if (entry?.master !== undefined && !isWithinScope(scope, entry.master)) {
    return wrong(
      `"partyId" ${id} is kept in ${scopeSaid(entry.master)}, which is not this scope or one above it`,
    )
  }
  return (held ?? entry)?.kind === 'actor' ? undefined : wrong('"partyId" must name an actor')
}

function laneRefusal(
  id: string,
  kind: Element['kind'],
  { model }: Pick<WriteView, 'model'>,
): AgentRefusal | undefined {
  if (kind !== 'step') return wrong('only a step has a lane')
  const actor = model.elements.get(id)
  if (!actor) return refused('agent.unknownId', `element ${id}`)
  return actor.kind === 'actor' ? undefined : wrong('"lane" must name an actor')
}

const READERS: readonly FieldReader[] = [
  words,
  platformFields,
  lifecycleFields,
  dates,
  look,
  ownership,
  parentPatch,
  unitPatch,
]
