import {
  type Attempt,
  SOLUTION_STATES,
  type Solution,
  type SolutionAddress,
  type SolutionEvent,
} from '#renderer/model/kinds/solution.ts'
import { SOLUTION_SIZES } from '#shared/vocabulary.ts'

import { type Fields, frontMatterRows, frontMatterString, frontMatterWord } from '../frontMatter.ts'
import { OBSERVATIONS_FOLDER, SOLUTIONS_SUBFOLDER } from '../layout.ts'
import { headedRecord, headedText } from './headedRecord.ts'
import { flagsIn, strengthIn, textsIn } from './recordFields.ts'
import { numberedForm } from './recordForm.ts'

const FOLDER = `${OBSERVATIONS_FOLDER}/${SOLUTIONS_SUBFOLDER}`
const EVENT_KINDS = ['proposed', 'moved', 'waived', 'linked', 'dropped', 'restored'] as const

export const SOLUTION_FORM = numberedForm<Solution>(FOLDER, {
  read: solutionFromFile,
  write: solutionFileText,
})

function solutionFileText(solution: Solution): string {
  const { id, number, state, benefit, cost, noneKnown, whyNow, waived, droppedFrom } = solution
  return headedText('SO', solution, {
    id,
    number,
    state,
    benefit,
    cost,
    noneKnown,
    whyNow,
    waived,
    droppedFrom,
    dropNote: solution.dropNote,
    decision: solution.decision,
    plan: solution.plan,
    addresses: solution.addresses
      .filter((cause) => cause.id !== '')
      .map((cause) => ({ id: cause.id, strength: cause.strength })),
    validatedWith: solution.validatedWith.filter((name) => name !== '').map((name) => ({ name })),
    attempts: solution.attempts.map(({ when, what, why }) => ({ when, what, why })),
    history: solution.history
      .filter(({ date }) => date !== '')
      .map((event) => ({
        date: event.date,
        kind: event.kind,
        to: event.to,
        id: event.id,
        note: event.note,
      })),
  })
}

function solutionFromFile(text: string, path: string): Solution | undefined {
  const read = headedRecord(text, path)
  if (!read) return undefined

  const { fields, number, title, body } = read
  const benefit = frontMatterWord(fields, 'benefit', SOLUTION_SIZES)
  const cost = frontMatterWord(fields, 'cost', SOLUTION_SIZES)
  const droppedFrom = frontMatterWord(fields, 'droppedFrom', SOLUTION_STATES)
  return {
    id: read.id ?? `so-${number}`,
    number,
    title,
    state: frontMatterWord(fields, 'state', SOLUTION_STATES) ?? 'idea',
    addresses: addressesIn(fields),
    ...(benefit && { benefit }),
    ...(cost && { cost }),
    validatedWith: frontMatterRows(fields, 'validatedWith').flatMap(
      (row) => frontMatterString(row, 'name') || [],
    ),
    attempts: attemptsIn(fields),
    ...flagsIn(fields, ['noneKnown']),
    ...textsIn(fields, ['whyNow', 'waived', 'dropNote', 'decision', 'plan']),
    ...(droppedFrom && { droppedFrom }),
    body,
    history: historyIn(fields),
  }
}

function addressesIn(fields: Fields): SolutionAddress[] {
  return frontMatterRows(fields, 'addresses').flatMap((row) => {
    const id = frontMatterString(row, 'id')
    return id ? [{ id, strength: strengthIn(row) }] : []
  })
}

function attemptsIn(fields: Fields): Attempt[] {
  return frontMatterRows(fields, 'attempts').flatMap((row) => {
    const { when, what = '', why = '' } = textsIn(row, ['when', 'what', 'why'])
    return what || why ? [{ ...(when && { when }), what, why }] : []
  })
}

function historyIn(fields: Fields): SolutionEvent[] {
  return frontMatterRows(fields, 'history').flatMap((row) => {
    const { date, id, note } = textsIn(row, ['date', 'id', 'note'])
    const kind = frontMatterWord(row, 'kind', EVENT_KINDS)
    const to = frontMatterWord(row, 'to', SOLUTION_STATES)
    return date && kind ? [{ date, kind, ...(to && { to }), ...(id && { id }), ...(note && { note }) }] : []
  })
}
