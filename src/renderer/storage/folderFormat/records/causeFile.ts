import type { Cause, CauseEvent, CauseLink } from '#renderer/model/kinds/cause.ts'

import { type Fields, frontMatterRows, frontMatterString, frontMatterWord } from '../frontMatter.ts'
import { CAUSES_SUBFOLDER, OBSERVATIONS_FOLDER } from '../layout.ts'
import { headedRecord, headedText } from './headedRecord.ts'
import { flagsIn, strengthIn } from './recordFields.ts'
import { numberedForm } from './recordForm.ts'

const FOLDER = `${OBSERVATIONS_FOLDER}/${CAUSES_SUBFOLDER}`

export const CAUSE_FORM = numberedForm<Cause>(FOLDER, { read: causeFromFile, write: causeFileText })

function causeFileText(cause: Cause): string {
  const { id, number, state, root, explains, history } = cause
  return headedText(root ? 'RC' : 'CA', cause, {
    id,
    number,
    state,
    root,
    explains: explains.map((link) => ({ id: link.id, scope: link.scope, strength: link.strength })),
    history: history?.map((event) => ({
      date: event.date,
      kind: event.kind,
      id: event.id,
      scope: event.scope,
    })),
  })
}

export function causeFromFile(text: string, path: string): Cause | undefined {
  const read = headedRecord(text, path)
  if (!read) return undefined

  const { fields, number, title, body } = read
  const history = causeHistoryFrom(fields)
  return {
    id: read.id ?? `ca-${number}`,
    number,
    title,
    state: frontMatterWord(fields, 'state', ['assumed', 'verified']) ?? 'assumed',
    ...flagsIn(fields, ['root']),
    body,
    explains: linksFrom(fields),
    ...(history.length > 0 && { history }),
  }
}

function linksFrom(fields: Fields): CauseLink[] {
  return frontMatterRows(fields, 'explains').flatMap((row) => {
    const id = frontMatterString(row, 'id')
    const scope = frontMatterString(row, 'scope')
    return id ? [{ id, ...(scope !== undefined && { scope }), strength: strengthIn(row) }] : []
  })
}

function causeHistoryFrom(fields: Fields): CauseEvent[] {
  return frontMatterRows(fields, 'history').flatMap((row) => {
    const date = frontMatterString(row, 'date')
    const kind = frontMatterWord(row, 'kind', ['absorbed', 'merged'])
    const id = frontMatterString(row, 'id')
    const scope = frontMatterString(row, 'scope')
    return date && kind && id ? [{ date, kind, id, ...(scope !== undefined && { scope }) }] : []
  })
}
