import { recordOf } from '#shared/files/jsonRecord.ts'
import { given } from '#shared/given.ts'
import type {
  ClientFrame,
  Followed,
  FollowedScopes,
  Greeting,
  PublishFrame,
  StatsFrame,
} from '#shared/protocol/frames.ts'
import { countIn, listIn, textIn, timeIn } from '#shared/protocol/readFields.ts'

/** Reads what a client has sent; nothing where it is no frame. */
export function clientFrame(value: unknown): ClientFrame | undefined {
  const { type, scope } = recordOf(value)
  if (type === 'hello') return { type, ...greetingIn(value) }
  if (type === 'ping') return { type }
  if (type === 'publish') return publishFrame(value)
  if (type === 'stats') return value as StatsFrame
  if (type === 'unsubscribe' && typeof scope === 'string') return { type, scope }
  const followed = type === 'subscribe' ? followedIn(value) : undefined
  return followed && { type: 'subscribe', ...followed }
}

export function publishFrame(value: unknown): PublishFrame | undefined {
  const { scope, stepId, base, command, at, traceparent } = recordOf(value)
  if (typeof scope !== 'string' || typeof stepId !== 'string') return undefined
  return {
    type: 'publish',
    scope,
    stepId,
    base: countIn(base) ?? 0,
    command,
    at: timeIn(at),
    traceparent: textIn(traceparent) ?? '',
  }
}

export function followedScopes(value: unknown): FollowedScopes {
  const { scopes, welcome } = recordOf(value)
  return { ...greetingIn(value), scopes: listIn(scopes, followedIn), welcome: welcome === true }
}

function followedIn(value: unknown): Followed | undefined {
  const { scope, after } = recordOf(value)
  return typeof scope === 'string' ? { scope, after: countIn(after) ?? 0 } : undefined
}

function greetingIn(value: unknown): Greeting {
  const { client, protocol, generation, folderFormat, build } = recordOf(value)
  return given({
    client: textIn(client) ?? 'unknown',
    protocol: countIn(protocol) ?? 0,
    generation: countIn(generation) ?? 0,
    folderFormat: countIn(folderFormat) ?? 0,
    build: textIn(build),
  })
}
