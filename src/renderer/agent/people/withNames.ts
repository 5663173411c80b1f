/*
 * Rewrites the JSON text of a tool's answer so that people appear in the words the policy allows.
 * withNames first looks for telltale field names and reads the register only when one is found;
 * reworded then parses a block, and named walks the value down through arrays and records. At each
 * record signedNames settles people whose signature stands apart from the register, before
 * fieldNamed handles the fields one by one. One Naming goes along the whole walk, so every block
 * of an answer follows the same policy.
 */
import type { Recorder } from '#renderer/model/kinds/observation.ts'
import { isPicked, pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { recorderBehind } from '#renderer/model/people/recorder.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import type { AgentPeople, AgentShell } from '../session/agentShell.ts'
import { type AgentRegister, FORMER, registerFor } from './agentRegister.ts'

/** A name kept as it was signed, and the field beside it that refers to the register. */
const SIGNED = { proposedAs: 'proposedBy', signedAs: 'name' } as const

/**
 * Searched for in the raw text, quotes included, to spare parsing. A match inside some other text
 * does no harm, as the walk then finds nothing to name.
 */
const NAMING = ['person', 'recordedBy', ...Object.keys(SIGNED)].map((field) => `"${field}"`)

/** They tell who did something by a plain name, which the register may know. */
const TOLD_BY_NAME: readonly string[] = ['activity.list', 'changes.list']

/**
 * The register is missing both when none is kept and when reading failed; withhold is false in the
 * first case and true in the second.
 */
interface Naming {
  readonly register?: AgentRegister | undefined
  readonly withhold: boolean
  readonly recorder?: AgentPeople['recorder']
  readonly namesAuthors: boolean
}

/** Gives everybody whom an answer mentions the words that the organisation lets an agent read. */
export async function withNames(
  answer: AgentAnswer,
  tool: string,
  shell: AgentShell | undefined,
): Promise<AgentAnswer> {
  if (!answer.ok) return answer
  const namesAuthors = TOLD_BY_NAME.includes(tool)
  const mayName = (text: string) => namesAuthors || NAMING.some((field) => text.includes(field))
  if (!answer.content.some((block) => block.type === 'text' && mayName(block.text))) return answer

  const how = { ...(await namingFor(shell)), namesAuthors }
  const content = answer.content.map((block) =>
    block.type === 'text' && mayName(block.text) ? { ...block, text: reworded(block.text, how) } : block,
  )
  return { ok: true, content }
}

/** Whether names may be told is not known of a register that does not read, so that none are. */
async function namingFor(shell: AgentShell | undefined): Promise<Omit<Naming, 'namesAuthors'>> {
  // Taken outside the try, so that it is still there when the register cannot be read.
  const recorder = shell?.people?.recorder
  try {
    const register = await registerFor(shell)
    return { register, withhold: register?.withhold ?? false, recorder }
  } catch {
    return { withhold: true, recorder }
  }
}

function reworded(text: string, how: Naming): string {
  let value: unknown
  try {
    value = JSON.parse(text)
  } catch {
    // Text that is not JSON goes out unchanged.
    return text
  }
  return JSON.stringify(named(value, how))
}

function named(value: unknown, how: Naming): unknown {
  if (Array.isArray(value)) return value.map((each) => named(each, how))
  if (!isPlainRecord(value)) return value
  // Asked before the general walk, because a reference gains a name as a whole. Without a register
  // it keeps its bare id.
  if (isPicked(value)) {
    return how.register ? { ...value, name: how.register.words(value) } : value
  }
  // A field may give no entry or one under another name, hence flatMap.
  return Object.fromEntries(
    Object.entries(signedNames(value, how)).flatMap(([field, held]) => fieldNamed(field, held, how)),
  )
}

/**
 * The order matters: recordedBy has rules of its own under either policy, the withheld fields come
 * next, and whatever is left is walked further down.
 */
function fieldNamed(field: string, held: unknown, how: Naming): readonly (readonly [string, unknown])[] {
  if (field === 'recordedBy' && isRecorder(held)) {
    const said = recorderSaid(held, how)
    // If nothing may be told of the recorder, the field is left out instead of standing empty.
    return Object.keys(said).length > 0 ? [[field, said]] : []
  }
  if (how.withhold && isText(held)) {
    // The name is dropped but its existence is told: proposedAs becomes proposedAsWithheld with
    // the value true.
    if (Object.hasOwn(SIGNED, field)) return [[`${field}Withheld`, true]]
    if (field === 'by' && how.namesAuthors) return [[field, authorSaid(held, how)]]
  }
  return [[field, named(held, how)]]
}

/** Whoever the register has forgotten keeps the name they signed with, and is given no other. */
function signedNames(record: { readonly [field: string]: unknown }, { register, withhold }: Naming) {
  const signed = Object.entries(SIGNED).flatMap(([kept, beside]) => {
    const [name, reference] = [record[kept], record[beside]]
    if (!isText(name) || !isPicked(reference) || !register?.apart(reference.person)) return []
    // Plain text takes the place of the reference, so the walk adds no name from the register.
    // With proposedBy referring to bob and proposedAs "Bob Bell", proposedBy becomes "Bob Bell",
    // or the words for a former person when names are withheld.
    return [[beside, withhold ? FORMER : name]]
  })
  return signed.length > 0 ? { ...record, ...Object.fromEntries(signed) } : record
}

/**
 * One unfamiliar field or one value that is not text is enough to make it an ordinary record,
 * which is then walked like any other.
 */
function isRecorder(value: unknown): value is Recorder {
  const fields = ['account', 'name', 'person', 'via']
  return (
    isPlainRecord(value) &&
    Object.entries(value).every(([field, held]) => fields.includes(field) && isText(held))
  )
}

/**
 * The account is never passed on: the result is built anew from the person or name behind the
 * stamp and the client in via.
 */
function recorderSaid(stamp: Recorder, { register, withhold, recorder }: Naming) {
  const { person: id, name: called } = recorderBehind(stamp, recorder)
  const { via } = stamp
  const client = via === undefined ? {} : { via }
  if (id !== undefined) {
    if (!register) return { person: id, ...client }
    // An id that was merged away is answered as the one it stands for now.
    return { person: register.canonical(id), name: register.words(pickedPerson(id)), ...client }
  }
  if (called === undefined) return client
  return withhold ? { nameWithheld: true, ...client } : { name: called, ...client }
}

/**
 * Called only when names are withheld. The recorder's answer comes first, then an exact match of
 * the name; if two entries share the name neither is chosen, and the author stays unnamed.
 */
function authorSaid(by: string, { register, recorder }: Naming): string {
  if (by === 'agent' || by === 'person') return by
  const named = [...(register?.entries.values() ?? [])].filter(({ name }) => name === by)
  const id = recorder?.(by)?.person ?? (named.length === 1 ? named[0]?.id : undefined)
  return id !== undefined && register ? register.words(pickedPerson(id)) : 'another author'
}
