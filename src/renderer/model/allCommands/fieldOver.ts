import { mergedDrawing } from '../drawings/mergedDrawing.ts'
import type { Drawing } from '../kinds/diagram.ts'
import { mergeDraft } from '../lists/mergeDraft.ts'
import { mergedText } from '../lists/mergedText.ts'
import { isPlainRecord, isRowWithId, isText } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'
import { hasParts, memberKey } from './fieldParts.ts'

interface Versions<Value = unknown> {
  /** The last one that both sides had. */
  readonly before: Value
  readonly mine: Value
  readonly theirs: Value
}

interface Merged {
  readonly value: unknown
  /** Both sides can have theirs. Where they cannot, mine holds. */
  readonly agree: boolean
}

/** A field as it lands on what others have written in it since. */
export function fieldOver(field: string, versions: Versions): Merged {
  return (
    RULES.get(field)?.(versions) ??
    writtenByOne(versions) ??
    (isEach(versions, isPlainRecord) && !hasParts(field) ? mineHolds(versions) : partsOver(field, versions))
  )
}

/** All that either side holds in a field; what both hold is as the first has it. */
export const allOf = (field: string, mine: unknown, theirs: unknown): unknown =>
  fieldOver(field, { before: undefined, mine, theirs }).value

type Rule = (versions: Versions) => Merged | undefined

/** Fields that mean more than their value says. A rule answers nothing where that merges like any other. */
const RULES: ReadonlyMap<string, Rule> = new Map<string, Rule>([
  [
    'aspects',
    // Of a principle: two who add one at once both give it the next number.
    (versions) => {
      if (writtenByOne(versions)) return undefined
      const { theirs } = versions
      const { value, agree } = partsOver('aspects', versions)
      const isNumbered = areNumbered(theirs) && areNumbered(value)
      return isNumbered ? { value: numberedAfter(value, theirs), agree } : undefined
    },
  ],
  [
    'drawing',
    (versions) => {
      const { before, mine, theirs } = versions
      if (!isDrawing(mine) || !isDrawing(theirs)) return undefined
      const met = { before: isDrawing(before) ? before : undefined, mine, theirs }
      return writtenByOne(versions) ?? mergedDrawing(met)
    },
  ],
  [
    'lastAspect',
    // No number is given twice: those of both sides count, also where one of them takes its own back.
    ({ before, mine, theirs }) =>
      isNumber(before) && isNumber(mine) && isNumber(theirs) && mine !== before && theirs !== before
        ? { value: Math.max(before, theirs) + Math.max(0, mine - before), agree: true }
        : undefined,
  ],
  [
    'seen',
    // What two people see again at once was seen two times more.
    ({ before, mine, theirs }) =>
      isNumber(before) && isNumber(mine) && isNumber(theirs)
        ? { value: theirs + mine - before, agree: true }
        : undefined,
  ],
])

interface Numbered {
  readonly id: string
  readonly number: number
}

const areNumbered = (value: unknown): value is readonly Numbered[] =>
  Array.isArray(value) && value.every((row) => isRowWithId(row) && 'number' in row && isNumber(row.number))

/** Those that came to the number of one of theirs go last, with the next free ones. */
function numberedAfter(rows: readonly Numbered[], theirs: readonly Numbered[]): readonly Numbered[] {
  const holders = new Map(theirs.map(({ id, number }) => [number, id]))
  const isFree = ({ id, number }: Numbered) => (holders.get(number) ?? id) === id
  const next = Math.max(...rows.map(({ number }) => number)) + 1
  const late = rows.filter((row) => !isFree(row))
  return [...rows.filter(isFree), ...late.map((row, at) => ({ ...row, number: next + at }))]
}

const isNumber = (value: unknown): value is number => typeof value === 'number'
const isDrawing = (value: unknown): value is Drawing => isPlainRecord(value) && isText(value['xml'])

/** What stands where only one side has changed anything, or both alike. */
function writtenByOne({ before, mine, theirs }: Versions): Merged | undefined {
  if (same(mine, theirs) || same(before, theirs)) return { value: mine, agree: true }
  return same(before, mine) ? { value: theirs, agree: true } : undefined
}

const mineHolds = ({ mine }: Versions): Merged => ({ value: mine, agree: false })

function partsOver(name: string, versions: Versions): Merged {
  if (isEach(versions, isMembers)) return mergedMembers(name, versions)
  if (isEach(versions, isPlainRecord)) return mergedParts(versions)
  const text = mergedText(versions)
  return text === undefined ? mineHolds(versions) : { value: text, agree: true }
}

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

function mergedParts({ before, mine, theirs }: Versions): Merged {
  const [was, own, other] = [partsOf(before), partsOf(mine), partsOf(theirs)]
  const merged = [...new Set([...other.keys(), ...own.keys()])].map((part) => {
    const versions = { before: was.get(part), mine: own.get(part), theirs: other.get(part) }
    return { part, ...(writtenByOne(versions) ?? partsOver(part, versions)) }
  })
  const held = merged.filter(({ value }) => value !== undefined).map(({ part, value }) => [part, value])
  const isGone = held.length === 0 && [mine, theirs].includes(undefined)
  return {
    value: isGone ? undefined : Object.fromEntries(held),
    agree: merged.every(({ agree }) => agree),
  }
}

const partsOf = (value: unknown): ReadonlyMap<string, unknown> =>
  new Map(Object.entries(isPlainRecord(value) ? value : {}))
