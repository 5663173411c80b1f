import { settingsOf } from '../boards/boardSettings.ts'
import { type Command, partsOf } from '../commands/command.ts'
import { mergedDrawing } from '../drawings/mergedDrawing.ts'
import type { Drawing } from '../kinds/diagram.ts'
import type { Model } from '../kinds/workingModel.ts'
import { mergeDraft } from '../lists/mergeDraft.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { apply } from './applyCommand.ts'
import { COMMANDS, rowOf } from './commandTables.ts'
import { hasParts, memberKey } from './fieldParts.ts'

/**
 * What stood in the fields that a change wrote, for the fields that hold several things. A patch states such a field
 * as a whole: only by this can be told what of it was changed.
 */
export interface Replaced {
  readonly [field: string]: unknown
}

export interface CommandOver {
  readonly command: Command
  /** The write keys of all that both sides can have. */
  readonly agreed: ReadonlySet<string>
}

/** Given a change with the commands that undo it. */
export function replacedBy(commands: readonly Command[], undoing: readonly Command[]): Replaced {
  // What a patch only repeats is not undone, and stood there as it says.
  return withoutTexts([...fieldsSaid(commands), ...fieldsSaid(undoing)])
}

/** The fields that the patches state, as the last one leaves them. */
export const saidBy = (commands: readonly Command[]): Replaced => withoutTexts(fieldsSaid(commands))

type FieldSaid = readonly [place: string, value: unknown]

const fieldsSaid = (commands: readonly Command[]): readonly FieldSaid[] =>
  commands.flatMap(partsOf).flatMap((command) => {
    const { patch, settings } = command
    const fields = Object.entries(
      isPlainRecord(patch) ? patch : { ...(settings !== undefined && { settings }) },
    )
    return fields.map(([field, value]): FieldSaid => [placeOf(command, field), value ?? null])
  })

/** A text is long and never merged. */
const withoutTexts = (fields: readonly FieldSaid[]): Replaced =>
  Object.fromEntries([...new Map(fields)].filter(([, value]) => !isText(value)))

/** The same for commands that were made one after another, the first of them on this model. */
export function replacedIn(model: Model, commands: readonly Command[]): Replaced {
  const undoing: Command[] = []
  let next = model
  for (const command of commands) {
    const answer = apply(next, command)
    if (!answer.ok) continue
    next = answer.model
    undoing.unshift(answer.inverse)
  }
  return replacedBy(commands, undoing)
}

/**
 * The command as it lands on work that others have changed since: of a list it changes the members that it changed
 * when it was made, and leaves alone the others. Where both changed one member, it holds.
 */
export function commandOver(command: Command, replaced: Replaced, now: Model): CommandOver {
  const agreed = new Set<string>()

  function laid(each: Command): Command {
    if (Array.isArray(each.commands)) return { ...each, commands: (each.commands as Command[]).map(laid) }
    const row = rowOf(COMMANDS, each.type)
    const view = each.settings === undefined ? undefined : now.diagrams.get(String(each.id))
    if (row && view) {
      const versions = {
        before: replaced[placeOf(each, 'settings')],
        mine: each.settings,
        theirs: settingsOf(view),
      }
      const { value, agree } = mergedParts(versions)
      if (agree) for (const key of row.writes(each)) agreed.add(key)
      return { ...each, settings: value }
    }
    const record = isPlainRecord(each.patch) ? row?.patch?.row(now, each) : undefined
    if (!row || !record) return each

    const held = new Map<string, unknown>(Object.entries(record))
    const fields = Object.entries(each.patch as object).map(([field, mine]: [string, unknown]) => {
      const theirs = held.get(field)
      const place = placeOf(each, field)
      if (!Object.hasOwn(replaced, place) && !same(mine, theirs)) return [field, mine] as const
      const merged = fieldOver(field, { before: replaced[place] ?? undefined, mine, theirs })
      if (merged.agree) for (const key of row.writes({ ...each, patch: { [field]: mine } })) agreed.add(key)
      return [field, merged.value] as const
    })
    return { ...each, patch: Object.fromEntries(fields) }
  }

  return { command: laid(command), agreed }
}

const placeOf = ({ type, id }: Command, field: string) => `${type}/${isText(id) ? id : ''}/${field}`

interface Versions<Value = unknown> {
  readonly before: Value
  readonly mine: Value
  readonly theirs: Value
}

interface Merged {
  readonly value: unknown
  readonly agree: boolean
}

/** What two people see again at once was seen two times more. */
const isCounted = (field: string) => field === 'seen'

/** A field as it lands on what others have written in it since. Where both sides can have theirs, they agree. */
export function fieldOver(field: string, versions: Versions): Merged {
  const { before, mine, theirs } = versions
  if (isCounted(field) && [before, mine, theirs].every((value) => typeof value === 'number')) {
    return { value: Number(theirs) + Number(mine) - Number(before), agree: true }
  }
  const ofOne = writtenByOne(versions)
  if (ofOne) return ofOne
  if (field === 'drawing' && isDrawing(mine) && isDrawing(theirs)) {
    return mergedDrawing({ before: isDrawing(versions.before) ? versions.before : undefined, mine, theirs })
  }
  if (isEach(versions, isMembers)) return mergedMembers(field, versions)
  if (hasParts(field) && isEach(versions, isPlainRecord)) return mergedParts(versions)
  return { value: mine, agree: false }
}

/** What stands where only one side has changed anything, or both alike. */
function writtenByOne({ before, mine, theirs }: Versions): Merged | undefined {
  if (same(mine, theirs) || same(before, theirs)) return { value: mine, agree: true }
  return same(before, mine) ? { value: theirs, agree: true } : undefined
}

/** All that either side holds in a field; what both hold is as the first has it. */
export const allOf = (field: string, mine: unknown, theirs: unknown): unknown =>
  fieldOver(field, { before: undefined, mine, theirs }).value

const isDrawing = (value: unknown): value is Drawing => isPlainRecord(value) && isText(value['xml'])

/** One of the sides may not have the field. */
function isEach<Value>({ before, mine, theirs }: Versions, is: (value: unknown) => value is Value): boolean {
  const said = [before, mine, theirs].filter((value) => value !== undefined)
  return said.length > 0 && said.every(is)
}

function isMembers(value: unknown): value is readonly unknown[] {
  return Array.isArray(value) && value.every((member) => isText(member) || isPlainRecord(member))
}

function mergedMembers(field: string, { before, mine, theirs }: Versions): Merged {
  const name = memberKey(field)
  const keyIn = (member: unknown) => (isPlainRecord(member) ? member[name] : undefined)
  const said = (member: unknown) => JSON.stringify(keyIn(member) ?? member)
  const [was, ...after] = [before, mine, theirs].map((list) =>
    (Array.isArray(list) ? list : [])
      .filter((member) => isPlainRecord(member) && keyIn(member) === undefined)
      .map(said),
  )
  const changed = new Map(after.flatMap((is) => changedMembers(was!, is)))
  const keyOf = (member: unknown) => changed.get(said(member)) ?? said(member)
  const { record, clashes } = mergeDraft<{ members?: unknown }>({
    started: { members: before },
    draft: { members: mine },
    now: { members: theirs },
    entries: { members: keyOf },
  })
  return { value: record.members, agree: clashes.length === 0 }
}

/** Of members that only what they say tells apart, as many went as came: each is the one in whose place it came. */
function changedMembers(
  was: readonly string[],
  is: readonly string[],
): readonly (readonly [string, string])[] {
  const gone = was.filter((member) => !is.includes(member))
  const come = is.filter((member) => !was.includes(member))
  return gone.length === come.length ? come.map((member, at) => [member, gone[at]!]) : []
}

function mergedParts(versions: Versions): Merged {
  const [before, mine, theirs] = [versions.before, versions.mine, versions.theirs].map(
    (value) => new Map(Object.entries(isPlainRecord(value) ? value : {})),
  ) as [Map<string, unknown>, Map<string, unknown>, Map<string, unknown>]
  let agree = true
  const parts = [...new Set([...theirs.keys(), ...mine.keys()])].map((part) => {
    const each = { before: before.get(part), mine: mine.get(part), theirs: theirs.get(part) }
    const deeper = () => {
      if (isEach(each, isPlainRecord)) return mergedParts(each)
      return isEach(each, isMembers) ? mergedMembers(part, each) : { value: each.mine, agree: false }
    }
    const merged = writtenByOne(each) ?? deeper()
    agree &&= merged.agree
    return [part, merged.value]
  })
  const value = Object.fromEntries(parts.filter(([, held]) => held !== undefined)) as object
  return { value: Object.keys(value).length > 0 ? value : versions.mine, agree }
}
