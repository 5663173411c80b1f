import { createdBy } from '#renderer/model/allCommands/createdBy.ts'
import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { isText } from '#renderer/model/lists/plainData.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { PROSE } from '../session/textFields.ts'
import { fieldWord, hasWord, type Named, valueWord } from './changeWords.ts'

export interface OwnWord {
  readonly field: string
  readonly label: string
  readonly value: string
}

/** What somebody wrote in a change, which is in no other place where that cannot stand. */
export function ownWords(command: Command, s: Translate, named: Named = {}): readonly OwnWord[] {
  return partsOf(command).flatMap((part) => {
    const written = [part, ...createdBy(part).map(({ record }) => record)].flatMap(textsIn)
    const said = Object.entries(recordOf(part.patch)).filter(
      ([field, value]) => hasWord(field) || isText(value),
    )
    return [...said, ...written].map(([field, value]) => ({
      field,
      label: fieldWord(field, s),
      value: valueWord(value, s, { ...named, field }),
    }))
  })
}

/** One text to take along. A single value needs no name. */
export function wordsToCopy(words: readonly OwnWord[]): string {
  const [only, another] = words
  if (only && !another) return only.value
  return words.map(({ label, value }) => `${label}: ${value}`).join('\n')
}

/** Whether a person would miss words with the change. */
export const holdsWords = (command: Command): boolean =>
  partsOf(command).some((part) =>
    [part, recordOf(part.patch), ...createdBy(part).map(({ record }) => record)].some(
      (record) => textsIn(record).length > 0,
    ),
  )

const textsIn = (record: object): [string, unknown][] =>
  Object.entries(record).filter(
    ([field, value]) => PROSE.has(field) && typeof value === 'string' && value !== '',
  )
