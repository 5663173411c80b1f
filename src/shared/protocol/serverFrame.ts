/*
 * Checks and narrows what arrives from a server before the rest of the program relies on its
 * types. serverFrame picks a reader by the frame's type, and the reader gives back a typed frame
 * or undefined. Fields that a frame cannot do without decide that outcome; the others are
 * defaulted or left out. welcomeFrame and personIn can also be called directly, for a greeting or
 * a person that came by another way.
 */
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
import { countIn, listIn, textIn, timeIn } from './readFields.ts'

/**
 * Reads a frame out of whatever a server has sent; nothing where it is none. What it answers has the types that
 * it claims, and a lookup in its records finds only what the server put there.
 */
export function serverFrame(value: unknown): ServerFrame | undefined {
  const said = recordOf(value)
  // A type without a reader gives undefined, just as a reader does when its frame is incomplete,
  // so callers cannot tell the two apart.
  return READERS.get(said.type)?.(said)
}

/** A greeting with all that is said in it, however it came here. */
export function welcomeFrame(welcome: Welcome): WelcomeFrame {
  // The Welcome type vouches for protocol and coreCommit alone, which is why everything else is
  // read field by field here.
  const { protocol, coreCommit, generation, folderFormat, accent, you, seq, scopes } = welcome
  return given({
    type: 'welcome' as const,
    protocol,
    coreCommit,
    generation: countIn(generation),
    folderFormat: countIn(folderFormat),
    you: personIn(you) ?? null,
    seq: counts(seq),
    scopes: counts(scopes),
    accent: textIn(accent),
  })
}

/**
 * A map finds only the types entered here, whereas a plain object would also answer to
 * "constructor". A new kind of server frame needs an entry, or it is dropped unseen.
 */
const READERS: ReadonlyMap<unknown, (said: JsonRecord) => ServerFrame | undefined> = new Map<
  unknown,
  (said: JsonRecord) => ServerFrame | undefined
>([
  ['ack', ackIn],
  ['file', fileIn],
  ['gap', gapIn],
  ['people', () => ({ type: 'people' })],
  ['pong', ({ id }) => given({ type: 'pong' as const, id: textIn(id) })],
  ['presence', presenceIn],
  ['progress', ({ badges }) => ({ type: 'progress', badges: listIn(badges, textIn) })],
  ['refused', refusalIn],
  ['scope', scopeIn],
  ['step', stepIn],
  ['welcome', (said) => (isWelcome(said) ? welcomeFrame(said) : undefined)],
])

function ackIn(said: JsonRecord): ServerFrame | undefined {
  const [stepId, seq] = [textIn(said.stepId), countIn(said.seq)]
  // Compared with undefined because a seq of 0 is valid.
  if (stepId === undefined || seq === undefined) return undefined
  return given({ type: 'ack' as const, stepId, seq, traceId: traceIdIn(said) })
}

function refusalIn(said: JsonRecord): ServerFrame | undefined {
  // Both names are accepted for the cause. This order serves refusals of the connection; for a
  // step, the refused field is asked first below.
  const reason = textIn(said.reason) ?? textIn(said.refused) ?? ''
  // Asks whether the field is there, not whether it reads. A refusal with stepId 7 is thus dropped
  // further down, instead of being taken for a refusal of the whole connection.
  if (!('stepId' in said)) return given({ type: 'refused' as const, reason, sentence: textIn(said.sentence) })
  const [stepId, refused] = [textIn(said.stepId), textIn(said.refused) ?? reason]
  if (stepId === undefined) return undefined
  const competing = listIn(said.competing, competingIn)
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
  const stepId = textIn(said.stepId)
  // A full step is preferred; one that lacks its scope or seq is still told by its id, and without
  // an id it is left out.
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
  const [scope, seq, stepId] = [textIn(said.scope), countIn(said.seq), textIn(said.stepId)]
  // These three give a step its identity and its place, so nothing can stand in for them. A seq of
  // -1 or 1.5 does not count as a place.
  if (scope === undefined || seq === undefined || stepId === undefined) return undefined
  // Empty texts are treated like missing ones: the spreads below add a field only when it holds
  // something.
  const [byName, via] = [textIn(said.byName), textIn(said.via)]
  return {
    scope,
    seq,
    stepId,
    command: said.command,
    by: textIn(said.by) ?? '',
    ...(byName && { byName }),
    ...(via && { via }),
    at: timeIn(said.at),
  }
}

function gapIn(said: JsonRecord): ServerFrame | undefined {
  const [scope, head] = [textIn(said.scope), countIn(said.head)]
  return scope === undefined || head === undefined ? undefined : { type: 'gap', scope, head }
}

function fileIn({ scope, path, kind, seq }: JsonRecord): ServerFrame | undefined {
  if (typeof scope !== 'string' || typeof path !== 'string') return undefined
  // The kind is handed on unchecked, as its declared type is unknown, so whoever uses it must
  // examine it first.
  return { ...given({ type: 'file' as const, scope, path, seq: countIn(seq) }), kind }
}

function presenceIn({ scope, names }: JsonRecord): ServerFrame | undefined {
  // A missing list of names reads as nobody being present, not as a broken frame.
  return typeof scope === 'string' ? { type: 'presence', scope, names: listIn(names, textIn) } : undefined
}

/**
 * Always gives a frame, even with no readable scope in it, since each part is useful without the
 * others.
 */
function scopeIn({ scopes, tree, index }: JsonRecord): ServerFrame {
  return given({
    type: 'scope' as const,
    scopes: listIn(scopes, movedScopeIn),
    tree: tree === true ? (true as const) : undefined,
    index: movedIndexIn(recordOf(index)),
  })
}

function movedScopeIn(value: unknown): MovedScope | undefined {
  const said = recordOf(value)
  const [id, seq, address] = [textIn(said.id), countIn(said.seq), textIn(said.address)]
  if (id === undefined || seq === undefined || address === undefined) return undefined
  return { id, seq, address, ...(said.removed === true && { removed: true }) }
}

/** Nothing where a part does not read: without it the whole index is asked for again. */
function movedIndexIn({ from, revision, changed, removed }: JsonRecord): MovedIndex | undefined {
  if (typeof from !== 'string' || typeof revision !== 'string') return undefined
  if (!Array.isArray(changed) || !Array.isArray(removed)) return undefined
  const ids = listIn(removed, textIn)
  // Only the id is checked, and the entry is passed on whole with whatever other fields it has.
  const entries = listIn(changed, (entry) =>
    textIn(recordOf(entry).id) === undefined ? undefined : (entry as { readonly id: string }),
  )
  // listIn drops silently what does not read, so a shorter list is the sign of a loss. With
  // removed ['b', 7] one id is left of two, and the index is refused.
  const isWhole = ids.length === removed.length && entries.length === changed.length
  return isWhole ? { from, revision, changed: entries, removed: ids } : undefined
}

/** Also the server's answer to who is signed in. */
export function personIn(value: unknown): HostedPerson | undefined {
  const said = recordOf(value)
  const name = textIn(said.name)
  if (name === undefined) return undefined
  // Absent grants and an empty list mean different things. Without a list, mayWriteAt goes by the
  // role; with an empty one it finds no right at any scope. So a missing list must not become an
  // empty one here.
  return given({
    name,
    person: textIn(said.person),
    subject: textIn(said.subject),
    account: textIn(said.account),
    // A role that this build does not know gives no rights that nobody meant.
    role: roleIn(said.role) ?? 'viewer',
    grants: Array.isArray(said.grants) ? listIn(said.grants, grantIn) : undefined,
  })
}

function grantIn(value: unknown): Grant | undefined {
  const { scope, role: named } = recordOf(value)
  const role = roleIn(named)
  // The scope is checked by type, not for being filled, because the empty text is the
  // organisation's own scope. A grant with an unknown role is dropped, not lowered to viewer.
  return typeof scope === 'string' && role ? { scope, role } : undefined
}

const roleIn = (value: unknown): Role | undefined => ROLES.find((role) => role === value)

const traceIdIn = ({ traceId }: JsonRecord) => {
  const id = textIn(traceId)
  // A trace id in any other form is left out, and the frame around it is kept.
  return id !== undefined && /^[0-9a-f]{32}$/.test(id) ? id : undefined
}

/**
 * Keeps the entries that are whole numbers from 0 on, so { a: 2, b: "2" } becomes { a: 2 }. The
 * filtered result goes through recordOf once more because Object.fromEntries makes an ordinary
 * object, in which a scope called "constructor" would seem to have a value.
 */
const counts = (value: unknown) =>
  recordOf(
    Object.fromEntries(Object.entries(recordOf(value)).filter(([, held]) => countIn(held) !== undefined)),
  ) as Readonly<Record<string, number>>
