import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { given } from '#shared/given.ts'

/** Takes a value from a file where it is what it should be. */
export type Reader<T> = (value: unknown) => T | undefined

type FieldReaders<R> = { readonly [K in keyof R]-?: Reader<Exclude<R[K], undefined>> }

/** Reads a row field by field. One without a needed field is none; any other field that does not read is absent. */
export function rowOf<R extends object>(fields: FieldReaders<R>, needed: readonly (keyof R)[]): Reader<R> {
  const readers = Object.entries<Reader<unknown>>(fields)
  return (value) => {
    if (!isPlainRecord(value)) return undefined
    const read = readers.flatMap(([field, reader]) => {
      const held = reader(value[field])
      return held === undefined ? [] : [[field, held] as const]
    })
    const row = Object.fromEntries(read) as R
    return needed.every((field) => row[field] !== undefined) ? row : undefined
  }
}

/** As `rowOf`, for records that keep what others say in them: a field without a reader stays as it is. */
export function openRowOf<R extends object>(
  fields: FieldReaders<R>,
  needed: readonly (keyof R)[],
): Reader<R> {
  const readers = Object.entries<Reader<unknown>>(fields)
  return (value) => {
    if (!isPlainRecord(value)) return undefined
    let row = value
    for (const [field, reader] of readers) {
      const held = reader(value[field])
      // Most rows are as they should be, and need no copy.
      if (held !== value[field]) row = { ...row, [field]: held }
    }
    const taken = (row === value ? row : given(row)) as R
    return needed.every((field) => taken[field] !== undefined) ? taken : undefined
  }
}

/** A record by ids of which each value that reads is taken. */
export function recordsBy<T>(item: Reader<T>): Reader<{ readonly [id: string]: T }> {
  return (value) => {
    if (!isPlainRecord(value)) return undefined
    const read = Object.entries(value).flatMap(([id, held]) => {
      const one = item(held)
      return one === undefined ? [] : [[id, one] as const]
    })
    return Object.fromEntries(read)
  }
}

/** The items that read; nothing where there is no list. */
export function listOf<T>(item: Reader<T>): Reader<readonly T[]> {
  return (value) => (Array.isArray(value) ? value.flatMap((each) => item(each) ?? []) : undefined)
}

/** As `listOf`, without a list that would be empty. */
export function filledListOf<T>(item: Reader<T>): Reader<readonly T[]> {
  const read = listOf(item)
  return (value) => {
    const items = read(value)
    return items && items.length > 0 ? items : undefined
  }
}

export function or<T>(reader: Reader<T>, missing: T): Reader<T> {
  return (value) => reader(value) ?? missing
}

export function oneOf<T>(values: readonly T[]): Reader<T> {
  return (value) => values.find((each) => each === value)
}

export const text: Reader<string> = (value) => (isText(value) ? value : undefined)
export const filledText: Reader<string> = (value) => text(value) || undefined
export const saidText: Reader<string> = (value) => (text(value)?.trim() ? text(value) : undefined)
export const flag = oneOf([true, false] as const)
export const yes = oneOf([true] as const)
export const number: Reader<number> = (value) => (Number.isFinite(value) ? (value as number) : undefined)
export const count: Reader<number> = (value) =>
  Number.isSafeInteger(value) && (value as number) >= 0 ? (value as number) : undefined
