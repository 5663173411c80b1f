import type { PersonReference } from '#renderer/model/kinds/personReference.ts'

import { plainText } from './plainText.ts'

type Scalar = string | number | boolean

/** Fields to be written, in their order; one without a value is left out. */
export interface FieldsToWrite {
  readonly [key: string]: Scalar | readonly RowToWrite[] | undefined
}

export interface RowToWrite {
  readonly [field: string]: Scalar | undefined
}

/** Fields as read: a flag stays the text "true" or "false". */
export type Fields = ReadonlyMap<string, string | number | readonly Row[]>
export type Row = ReadonlyMap<string, string | number>

const FENCE = '---\n'

export function frontMatterText(fields: FieldsToWrite): string {
  const lines = Object.entries(fields).flatMap(([key, value]) => {
    if (value === undefined) return []
    if (typeof value !== 'object') return [`${key}: ${scalarText(value)}`]
    return value.length > 0 ? [`${key}:`, ...value.flatMap(rowLines)] : []
  })
  return [...['---', ...lines].map((line) => `${line}\n`), FENCE].join('')
}

function rowLines(row: RowToWrite): string[] {
  return Object.entries(row)
    .flatMap(([field, value]) => (value === undefined ? [] : [`${field}: ${scalarText(value)}`]))
    .map((line, at) => `${at === 0 ? '  - ' : '    '}${line}`)
}

/** Quoted only where the plain text would read as something else. */
function scalarText(value: Scalar): string {
  if (typeof value !== 'string') return String(value)
  return value !== '' && !/[\r\n]/.test(value) && readScalar(value) === value ? value : JSON.stringify(value)
}

function readScalar(written: string): string | number {
  const value = written.trim()
  if (value.startsWith('"')) return quoted(value) ?? value
  // "007" stays a text, since a number could not be written back like that.
  return /^-?\d/.test(value) && String(Number(value)) === value ? Number(value) : value
}

function quoted(value: string): string | undefined {
  try {
    return JSON.parse(value) as string
  } catch {
    return undefined
  }
}

export interface FrontMatter {
  readonly fields: Fields
  /** All that follows the fields. */
  readonly body: string
  /** A merge left both its sides among the fields or in the heading, which thus say neither. */
  readonly isHalfMerged?: true
  /** Some line among the fields is not told by them, such as the first of two with one key. */
  readonly saysMore?: true
}

export function readFrontMatter(file: string): FrontMatter {
  const text = plainText(file)
  // The last line of a file may have lost its line end.
  const end = text.startsWith(FENCE) ? `${text}\n`.indexOf(`\n${FENCE}`, FENCE.length - 1) : -1
  const body = end < 0 ? text : text.slice(end + 1 + FENCE.length)
  const firstLine = /^\n*.*/.exec(body)![0]
  const above = text.slice(0, text.length - body.length)
  const { fields, saysMore } = fieldsIn(end < 0 ? '' : text.slice(FENCE.length, end + 1))
  return {
    fields,
    body,
    ...(saysMore && { saysMore }),
    ...(/^<{7} /m.test(`${above}${firstLine}`) && { isHalfMerged: true }),
  }
}

function fieldsIn(block: string): { readonly fields: Fields; readonly saysMore: boolean } {
  const fields = new Map<string, string | number | readonly Row[]>()
  let list: Row[] | undefined
  let row: Map<string, string | number> | undefined
  let saysMore = false
  function take<V>(into: Map<string, V>, key: string, value: V) {
    saysMore ||= into.has(key)
    into.set(key, value)
  }

  for (const line of block.split('\n')) {
    const [, indent, key = '', space, value = ''] = /^( {2}- | {4}|)(\w+):( ?)(.*)$/s.exec(line) ?? []
    if (indent === undefined) {
      saysMore ||= line.trim() !== ''
    } else if (indent === '    ') {
      if (row) take(row, key, readScalar(value))
      else saysMore = true
    } else if (indent !== '') {
      row = list && new Map([[key, readScalar(value)]])
      if (row) list?.push(row)
      else saysMore = true
    } else if (space === '' && value === '') {
      row = undefined
      list = []
      take(fields, key, list)
    } else if (space === ' ') {
      row = undefined
      list = undefined
      take(fields, key, readScalar(value))
    } else {
      saysMore = true
    }
  }
  return { fields, saysMore }
}

/** The field as text, also where it looks like a number. */
export function frontMatterString(fields: Fields | Row, key: string): string | undefined {
  const value = fields.get(key)
  return typeof value === 'object' || value === undefined ? undefined : String(value)
}

export function frontMatterNumber(fields: Fields | Row, key: string): number | undefined {
  const value = fields.get(key)
  if (typeof value === 'number') return value
  return typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : undefined
}

export function frontMatterRows(fields: Fields, key: string): readonly Row[] {
  const value = fields.get(key)
  return typeof value === 'object' ? value : []
}

/** The field where it is one of the words given. */
export function frontMatterWord<W extends string>(
  fields: Fields | Row,
  key: string,
  words: readonly W[],
): W | undefined {
  return words.find((word) => word === fields.get(key))
}

/** A person of the register stands under a key of their own, so that no name is ever taken for an id. */
const personKey = (key: string) => `${key}Person`

export function personFrontMatter(key: string, person: PersonReference | undefined): RowToWrite {
  if (typeof person === 'object') return { [personKey(key)]: person.person }
  return { [key]: person || undefined }
}

export function frontMatterPerson(fields: Fields | Row, key: string): PersonReference | undefined {
  const person = frontMatterString(fields, personKey(key))
  return person ? { person } : frontMatterString(fields, key) || undefined
}
