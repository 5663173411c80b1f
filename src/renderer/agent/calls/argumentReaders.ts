import { isText } from '#renderer/model/lists/plainData.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

/** The part of a patch that one argument says: nothing where it was not given, a cleared field where it was emptied. */
type Said<Key extends string, Value> = { readonly [K in Key]?: Value | undefined }

type Given<Key extends string> = { readonly [K in Key]?: unknown }

/** A name, trimmed; a blank one is refused. */
export function nameArgument(value: unknown): string | AgentRefusal {
  const name = isText(value) ? value.trim() : ''
  return name || refused('agent.badArguments', '"name" must not be blank')
}

export function textPatch<Key extends string>(args: Given<Key>, key: Key): Said<Key, string> {
  return patchOf(args, key, (value) => (isText(value) && value.trim()) || undefined)
}

export function orderPatch(args: Given<'order'>): Said<'order', number> {
  return patchOf(args, 'order', (value) => (Number.isFinite(value) ? (value as number) : undefined))
}

export function flagPatch<Key extends string>(args: Given<Key>, key: Key): Said<Key, true> {
  return patchOf(args, key, (value) => (value === true ? value : undefined))
}

function patchOf<Key extends string, Value>(
  args: Given<Key>,
  key: Key,
  read: (value: unknown) => Value | undefined,
): Said<Key, Value> {
  return args[key] === undefined ? {} : ({ [key]: read(args[key]) } as Said<Key, Value>)
}
