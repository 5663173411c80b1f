import { type JsonRecord, recordOf } from '../files/jsonRecord.ts'
import { given } from '../given.ts'
import {
  type Grant,
  type HostedPerson,
  type MovedIndex,
  type MovedScope,
  type Role,
  ROLES,
  type ServerFrame,
  type WelcomeFrame,
  type WireStep,
} from './frames.ts'
import { isWelcome, type Welcome } from './isWelcome.ts'

/**
 * Reads a frame out of whatever a server has sent; nothing where it is none. What it answers has the types that
 * it claims, and a lookup in its records finds only what the server put there.
 */
export function serverFrame(value: unknown): ServerFrame | undefined {
  const said = recordOf(value)
  return READERS.get(said.type)?.(said)
}

/** A greeting with all that is said in it, however it came here. */
export function welcomeFrame(welcome: Welcome): WelcomeFrame {
  const { protocol, coreCommit, generation, folderFormat, accent, you, seq, scopes } = welcome
  return given({
    type: 'welcome' as const,
    protocol,
    coreCommit,
    generation: count(generation),
    folderFormat: count(folderFormat),
    you: personIn(you) ?? null,
    seq: counts(seq),
    scopes: counts(scopes),
    accent: text(accent),
  })
}

const READERS: ReadonlyMap<unknown, (said: JsonRecord) => ServerFrame | undefined> = new Map<
  unknown,
  (said: JsonRecord) => ServerFrame | undefined
>([
  ['ack', ackIn],
  ['file', fileIn],
  ['gap', gapIn],
  ['people', () => ({ type: 'people' })],
  ['pong', ({ id }) => given({ type: 'pong' as const, id: text(id) })],
  ['presence', presenceIn],
  ['progress', ({ badges }) => ({ type: 'progress', badges: listOf(badges, text) })],
  ['refused', refusalIn],
  ['scope', scopeIn],
  ['step', stepIn],
  ['welcome', (said) => (isWelcome(said) ? welcomeFrame(said) : undefined)],
])

function ackIn(said: JsonRecord): ServerFrame | undefined {
  const [stepId, seq] = [text(said.stepId), count(said.seq)]
  if (stepId === undefined || seq === undefined) return undefined
  return given({ type: 'ack' as const, stepId, seq, traceId: traceIdIn(said) })
}

function refusalIn(said: JsonRecord): ServerFrame | undefined {
  const reason = text(said.reason) ?? text(said.refused) ?? ''
  if (!('stepId' in said)) return given({ type: 'refused' as const, reason, sentence: text(said.sentence) })
  const [stepId, refused] = [text(said.stepId), text(said.refused) ?? reason]
  if (stepId === undefined) return undefined
  const competing = listOf(said.competing, competingIn)
  return given({
    type: 'refused' as const,
    stepId,
    refused,
    competing: competing.length > 0 ? competing : undefined,
    traceId: traceIdIn(said),
  })
}

function competingIn(value: unknown): WireStep | { readonly stepId: string } | undefined {
  const said = recordOf(value)
  const stepId = text(said.stepId)
  return wireStepIn(said) ?? (stepId === undefined ? undefined : { stepId })
}

function stepIn(said: JsonRecord): ServerFrame | undefined {
  const step = wireStepIn(said)
  return step && { type: 'step', ...step }
}

/**
 * A command that nobody can read still takes its place in the order: a scope that left it out would go on without
 * what it did.
 */
function wireStepIn(said: JsonRecord): WireStep | undefined {
  const [scope, seq, stepId] = [text(said.scope), count(said.seq), text(said.stepId)]
  if (scope === undefined || seq === undefined || stepId === undefined) return undefined
  const [byName, via] = [text(said.byName), text(said.via)]
  return {
    scope,
    seq,
    stepId,
    command: said.command,
    by: text(said.by) ?? '',
    ...(byName && { byName }),
    ...(via && { via }),
    at: isTime(said.at) ? said.at : 0,
  }
}

function gapIn(said: JsonRecord): ServerFrame | undefined {
  const [scope, head] = [text(said.scope), count(said.head)]
  return scope === undefined || head === undefined ? undefined : { type: 'gap', scope, head }
}

function fileIn({ scope, path, kind, seq }: JsonRecord): ServerFrame | undefined {
  if (typeof scope !== 'string' || typeof path !== 'string') return undefined
  return { ...given({ type: 'file' as const, scope, path, seq: count(seq) }), kind }
}

function presenceIn({ scope, names }: JsonRecord): ServerFrame | undefined {
  return typeof scope === 'string' ? { type: 'presence', scope, names: listOf(names, text) } : undefined
}

function scopeIn({ scopes, tree, index }: JsonRecord): ServerFrame {
  return given({
    type: 'scope' as const,
    scopes: listOf(scopes, movedScopeIn),
    tree: tree === true ? (true as const) : undefined,
    index: movedIndexIn(recordOf(index)),
  })
}

function movedScopeIn(value: unknown): MovedScope | undefined {
  const said = recordOf(value)
  const [id, seq, address] = [text(said.id), count(said.seq), text(said.address)]
  if (id === undefined || seq === undefined || address === undefined) return undefined
  return { id, seq, address, ...(said.removed === true && { removed: true }) }
}

/** Nothing where a part does not read: without it the whole index is asked for again. */
function movedIndexIn({ from, revision, changed, removed }: JsonRecord): MovedIndex | undefined {
  if (typeof from !== 'string' || typeof revision !== 'string') return undefined
  if (!Array.isArray(changed) || !Array.isArray(removed)) return undefined
  const ids = listOf(removed, text)
  const entries = listOf(changed, (entry) =>
    text(recordOf(entry).id) === undefined ? undefined : (entry as { readonly id: string }),
  )
  const isWhole = ids.length === removed.length && entries.length === changed.length
  return isWhole ? { from, revision, changed: entries, removed: ids } : undefined
}

function personIn(value: unknown): HostedPerson | undefined {
  const said = recordOf(value)
  const name = text(said.name)
  if (name === undefined) return undefined
  return given({
    name,
    person: text(said.person),
    subject: text(said.subject),
    account: text(said.account),
    // A role that this build does not know gives no rights that nobody meant.
    role: roleIn(said.role) ?? 'viewer',
    grants: Array.isArray(said.grants) ? listOf(said.grants, grantIn) : undefined,
  })
}

function grantIn(value: unknown): Grant | undefined {
  const { scope, role: named } = recordOf(value)
  const role = roleIn(named)
  return typeof scope === 'string' && role ? { scope, role } : undefined
}

const roleIn = (value: unknown): Role | undefined => ROLES.find((role) => role === value)

const traceIdIn = ({ traceId }: JsonRecord) => {
  const id = text(traceId)
  return id !== undefined && /^[0-9a-f]{32}$/.test(id) ? id : undefined
}

const text = (value: unknown) => (typeof value === 'string' ? value : undefined)

const count = (value: unknown) =>
  Number.isSafeInteger(value) && (value as number) >= 0 ? (value as number) : undefined

const counts = (value: unknown) =>
  recordOf(
    Object.fromEntries(Object.entries(recordOf(value)).filter(([, held]) => count(held) !== undefined)),
  ) as Readonly<Record<string, number>>

const LATEST_DATE = 8.64e15

/** Whether a date can be made of it. */
const isTime = (value: unknown): value is number =>
  typeof value === 'number' && Math.abs(value) <= LATEST_DATE

/** Those of a list that read. */
function listOf<Item>(value: unknown, read: (item: unknown) => Item | undefined): Item[] {
  if (!Array.isArray(value)) return []
  return value.map((item) => read(item)).filter((item) => item !== undefined)
}
