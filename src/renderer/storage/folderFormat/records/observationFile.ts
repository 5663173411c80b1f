import {
  OBSERVATION_EVENT_KINDS,
  type Observation,
  type ObservationEvent,
  type Recorder,
} from '#renderer/model/kinds/observation.ts'
import { OBSERVATION_IMPACTS } from '#shared/vocabulary.ts'

import {
  type Fields,
  frontMatterNumber,
  frontMatterPerson,
  frontMatterRows,
  frontMatterString,
  frontMatterWord,
  personFrontMatter,
} from '../frontMatter.ts'
import { OBSERVATIONS_FOLDER } from '../layout.ts'
import { headedRecord, headedText } from './headedRecord.ts'
import { flagsIn, idRows, idsIn, textsIn } from './recordFields.ts'
import { numberedForm } from './recordForm.ts'

/** Tells an observation without events from a file written by hand, whose history begins on its day. */
const NO_HISTORY = 'none'

export const OBSERVATION_FORM = numberedForm<Observation>(OBSERVATIONS_FOLDER, {
  read: observationFromFile,
  write: observationFileText,
})

export function observationFileText(observation: Observation): string {
  const { id, number, date, where, about, by, impact, tone, bright, recordedBy, seen } = observation
  const history = observation.history
    .filter((event) => event.date !== '')
    .map((event) => ({
      date: event.date,
      kind: event.kind,
      id: event.id,
      scope: event.scope,
      seen: event.seen,
      number: event.number,
      note: event.note,
    }))
  return headedText('OB', observation, {
    id,
    number,
    date,
    where,
    about: idRows(about),
    ...personFrontMatter('by', by),
    impact,
    tone: tone ?? (bright ? 'bright' : undefined),
    recordedBy: recordedBy?.name,
    recordedByAccount: recordedBy?.account,
    recordedByPerson: recordedBy?.person,
    recordedByVia: recordedBy?.via,
    seen,
    archived: observation.archived,
    noted: observation.noted,
    history: history.length > 0 ? history : NO_HISTORY,
  })
}

export function observationFromFile(text: string, path: string): Observation | undefined {
  const read = headedRecord(text, path)
  if (!read) return undefined

  const { fields, number, title, body } = read
  const date = frontMatterString(fields, 'date') ?? ''
  const about = [...new Set(idsIn(fields, 'about').map((id) => id.trim()))].filter((id) => id !== '')
  const by = frontMatterPerson(fields, 'by')
  const tone =
    frontMatterWord(fields, 'tone', ['bright', 'problem']) ??
    (frontMatterString(fields, 'bright') === 'true' ? 'bright' : undefined)
  const recordedBy = recordedByFrom(fields)
  return {
    id: read.id ?? `ob-${number}`,
    number,
    title,
    date,
    ...textsIn(fields, ['where']),
    ...(about.length > 0 && { about }),
    ...(by && { by }),
    impact: frontMatterWord(fields, 'impact', OBSERVATION_IMPACTS) ?? 'minor',
    ...(tone && { tone }),
    ...(recordedBy && { recordedBy }),
    seen: Math.max(Math.trunc(frontMatterNumber(fields, 'seen') ?? 1), 1),
    ...flagsIn(fields, ['archived', 'noted']),
    body,
    history: historyFrom(fields, date),
  }
}

function recordedByFrom(fields: Fields): Recorder | undefined {
  const said = textsIn(fields, ['recordedBy', 'recordedByAccount', 'recordedByPerson', 'recordedByVia'])
  const name = said.recordedBy?.trim()
  const { recordedByAccount: account, recordedByPerson: person, recordedByVia: via } = said
  if (!name && !account && !person && !via) return undefined
  return {
    ...(name && { name }),
    ...(account && { account }),
    ...(person && { person }),
    ...(via && { via }),
  }
}

function historyFrom(fields: Fields, date: string): ObservationEvent[] {
  const events = frontMatterRows(fields, 'history').flatMap((row): ObservationEvent[] => {
    const { date: on, id, note } = textsIn(row, ['date', 'id', 'note'])
    const kind = frontMatterWord(row, 'kind', OBSERVATION_EVENT_KINDS)
    const scope = frontMatterString(row, 'scope')
    const seen = frontMatterNumber(row, 'seen')
    const number = frontMatterNumber(row, 'number')
    if (!on || !kind) return []
    return [
      {
        date: on,
        kind,
        ...(id && { id }),
        ...(scope !== undefined && { scope }),
        ...(seen !== undefined && { seen }),
        ...(number !== undefined && { number }),
        ...(note && { note }),
      },
    ]
  })
  const isWritten = events.length > 0 || fields.get('history') === NO_HISTORY
  return isWritten ? events : [{ date, kind: 'recorded' }]
}
