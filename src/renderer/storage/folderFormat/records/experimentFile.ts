import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import { EXPERIMENT_OUTCOMES } from '#shared/vocabulary.ts'

import {
  type Fields,
  frontMatterPerson,
  frontMatterRows,
  frontMatterString,
  frontMatterWord,
  personFrontMatter,
} from '../frontMatter.ts'
import { EXPERIMENTS_SUBFOLDER, OBSERVATIONS_FOLDER } from '../layout.ts'
import { headedRecord, headedText } from './headedRecord.ts'
import { idsIn, textsIn } from './recordFields.ts'
import { numberedForm } from './recordForm.ts'

const FOLDER = `${OBSERVATIONS_FOLDER}/${EXPERIMENTS_SUBFOLDER}`

export const EXPERIMENT_FORM = numberedForm<Experiment>(FOLDER, {
  read: experimentFromFile,
  write: experimentFileText,
})

function experimentFileText(experiment: Experiment): string {
  const { id, number, outcome, hypothesis, measure, where, by, from, to, result, tests } = experiment
  const strengths = new Map(Object.entries(experiment.strength ?? {}))
  return headedText('EX', experiment, {
    id,
    number,
    outcome,
    hypothesis,
    measure,
    where,
    ...personFrontMatter('by', by),
    from,
    to,
    result,
    tests: tests
      .filter((solution) => solution !== '')
      .map((solution) => ({ id: solution, strength: strengths.get(solution) })),
  })
}

export function experimentFromFile(text: string, path: string): Experiment | undefined {
  const read = headedRecord(text, path)
  if (!read) return undefined

  const { fields, number, title, body } = read
  const by = frontMatterPerson(fields, 'by')
  const strengths = strengthsIn(fields)
  return {
    id: read.id ?? `ex-${number}`,
    number,
    title,
    tests: idsIn(fields, 'tests'),
    ...(strengths.length > 0 && { strength: Object.fromEntries(strengths) }),
    hypothesis: frontMatterString(fields, 'hypothesis') ?? '',
    ...textsIn(fields, ['measure', 'where', 'from', 'to', 'result']),
    ...(by && { by }),
    outcome: frontMatterWord(fields, 'outcome', EXPERIMENT_OUTCOMES) ?? 'planned',
    body,
  }
}

function strengthsIn(fields: Fields) {
  return frontMatterRows(fields, 'tests').flatMap((row) => {
    const solution = frontMatterString(row, 'id')
    const strength = frontMatterWord(row, 'strength', ['strong', 'weak'])
    return solution && strength ? [[solution, strength] as const] : []
  })
}
