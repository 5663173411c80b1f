/*
 * Cuts the whole list that a tool answers down to one page, and gives the cursor for the page
 * after it. pagingOf takes the paging arguments out of a call, checks them and leaves the rest for
 * the tool; cutPage then works on the tool's answer with that result. Nothing is held between
 * calls: the cursor brings back the position, a fingerprint of the list, one of the question and
 * the key of the last row. A changed fingerprint of the list makes the position useless, and the
 * last row's key takes its place.
 */
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { type AgentAnswer, type AgentRefusal, json, refused } from '#shared/agentTools/agentAnswer.ts'
import { fields as argumentFields } from '#shared/agentTools/argumentForms.ts'
import { readArguments } from '#shared/agentTools/checkArguments.ts'
import { LISTS, type PagedList } from '#shared/agentTools/pagedLists.ts'
import { pagingArguments } from '#shared/agentTools/toolSpec.ts'

import { jsonIn } from '../calls/jsonAnswer.ts'
import { type Cursor, cursorOf, cursorText, fingerprint, keyOf, stable } from './cursor.ts'

/** What one call asks of a list's pages. */
export interface Paging {
  readonly tool: string
  readonly list: PagedList
  /** What the tool itself is asked: it answers the whole list each time. */
  readonly args: unknown
  /**
   * A fingerprint of the arguments without cursor, fields and limit, so those three may differ
   * from page to page.
   */
  readonly question: string
  readonly limit: number
  readonly fields?: readonly string[] | undefined
  readonly cursor?: Cursor | undefined
}

/** Nothing for a tool that answers no list, nor for what are no arguments, which the tool refuses. */
export function pagingOf(tool: string, args: unknown): Paging | AgentRefusal | undefined {
  const list = LISTS.get(tool)
  const sent = args ?? {}
  if (!list || !isPlainRecord(sent)) return undefined

  const { cursor: next, fields, limit, ...question } = sent
  const read = readArguments(argumentFields(pagingArguments(list)), { cursor: next, fields, limit })
  if ('complaint' in read) return refused('agent.badArguments', read.complaint)

  const asked = read.args
  // A list that reads fields itself gets them back among its arguments, yet they stay out of the
  // question, or a cursor would be refused as soon as other fields were asked for.
  const paging = {
    tool,
    list,
    args: list.readsFields && asked.fields ? { ...question, fields: asked.fields } : question,
    question: fingerprint(stable(question)),
    limit: asked.limit ?? list.limit,
    fields: asked.fields ?? undefined,
  }
  if (typeof asked.cursor !== 'string') return paging
  const cursor = cursorOf(asked.cursor)
  if (!cursor) return badCursor('is not one this server answered: ask again without it')
  // A position in the answer to one question means nothing in the answer to another.
  return cursor.question === paging.question
    ? { ...paging, cursor }
    : badCursor(
        'answered another question: ask it with the arguments of the page that gave it, or without cursor',
      )
}

function badCursor(why: string): AgentRefusal {
  return refused('agent.badArguments', `"cursor" ${why}`)
}

/** The page of a list; an answer that holds none stays whole. */
export function cutPage(answer: AgentAnswer, paging: Paging): AgentAnswer {
  const held = jsonIn(answer)
  const field = held && rowsField(paging).find((name) => Array.isArray(held[name]))
  if (!held || field === undefined) return answer

  const rows = held[field] as readonly unknown[]
  // Taken of the rows before cutRow drops fields, so that the cutting done here does not pass for
  // a change of the list.
  const list = fingerprint(JSON.stringify(rows))
  const { cursor, question, limit, fields } = paging
  const moved = cursor !== undefined && cursor.list !== list
  // Five rows with limit 2 start at 0, 2 and 4. An index past the end is held to the length and
  // gives an empty page.
  const from = moved ? rowAfter(rows, cursor.last) : Math.min(cursor?.at ?? 0, rows.length)
  if (from === undefined) return refused('agent.pageMoved')

  const page = rows.slice(from, from + limit)
  const at = from + page.length
  // The counts and the cut rows come after the spread, so they win over fields of the same name.
  // After the last row there is no next: with five rows, 4 + 1 is not below 5.
  return json({
    ...held,
    [field]: fields ? page.map((row) => cutRow(row, fields)) : page,
    total: rows.length,
    shown: page.length,
    next: at < rows.length ? cursorText({ at, list, question, last: keyOf(page.at(-1)) }) : undefined,
    moved: moved || undefined,
  })
}

/**
 * Without names of its own, a list such as "elements.list" is looked for under "elements", then
 * under "some".
 */
function rowsField({ tool, list }: Paging): readonly string[] {
  return list.rows ?? [tool.split('.')[0]!, 'some']
}

/**
 * Undefined when the last row had no key or is gone. If it is now the final row, the result equals
 * the length and the page is empty.
 */
function rowAfter(rows: readonly unknown[], last: string | undefined): number | undefined {
  const found = last === undefined ? -1 : rows.findIndex((row) => keyOf(row) === last)
  return found < 0 ? undefined : found + 1
}

/**
 * The id stays even when it was not asked for; a row that is no record is left as it is.
 */
function cutRow(row: unknown, fields: readonly string[]): unknown {
  if (!isPlainRecord(row)) return row
  return Object.fromEntries(Object.entries(row).filter(([field]) => field === 'id' || fields.includes(field)))
}
