import { onOneLine } from '#renderer/model/documents/onOneLine.ts'

import {
  type Fields,
  type FieldsToWrite,
  frontMatterNumber,
  frontMatterString,
  frontMatterText,
  readFrontMatter,
} from '../frontMatter.ts'
import { numberInPath } from '../layout.ts'
import { markdownBody, markdownFile } from '../markdownFile.ts'

/** A numbered record as its file has it, before its kind reads the fields. */
export interface HeadedRecord {
  readonly fields: Fields
  /** Absent in a file written by hand, whose kind and number then say which record it is. */
  readonly id?: string
  readonly number: number
  readonly title: string
  /** Markdown. */
  readonly body: string
}

/** Reads a record's file; nothing where no number tells which record it is. */
export function headedRecord(file: string, path: string): HeadedRecord | undefined {
  const { fields, body: below, isHalfMerged } = readFrontMatter(file)
  const number = frontMatterNumber(fields, 'number') ?? numberInPath(path)
  if (number === undefined || isHalfMerged) return undefined

  const id = frontMatterString(fields, 'id')
  const { heading = frontMatterString(fields, 'title') ?? '', body } = underHeading(below.replace(/^\n+/, ''))
  const title = heading.replace(/^(?:ADR|TR|OB|CA|RC|SO|EX)-\d+\s*[—-]/, '').trim()
  return { fields, ...(id && { id }), number, title, body: markdownBody(body) }
}

function underHeading(text: string): { readonly heading?: string; readonly body: string } {
  if (!text.startsWith('# ')) return { body: text }
  const end = `${text}\n`.indexOf('\n')
  return { heading: text.slice(2, end), body: text.slice(end + 1).replace(/^\n/, '') }
}

/** The file of a record, headed as people call it: "OB-0012 — Slow builds". */
export function headedText(
  prefix: string,
  { number, title, body }: Pick<HeadedRecord, 'number' | 'title' | 'body'>,
  fields: FieldsToWrite,
): string {
  const label = `${prefix}-${String(number).padStart(4, '0')}`
  const heading = `# ${label} — ${onOneLine(title)}`
  return `${frontMatterText(fields)}\n${heading}\n\n${markdownFile(body)}`
}
