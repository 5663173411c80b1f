import { RECORD_LISTS } from '../kinds/recordLists.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'
import { fold, queryTokens } from '../lists/searchStems.ts'
import type { ScopeModel } from './pointsAtPerson.ts'

/** A record whose text holds a name. */
export interface Mention {
  readonly scope: string
  readonly kind: string
  readonly id: string
  readonly title: string
}

const MOST_OF_A_KIND = 1000

/** What people call two kinds of record by another word than the model. */
const KIND_WORDS: Readonly<Record<string, string>> = { diagram: 'view', transition: 'plan' }

/** The records in whose texts every word of a name stands. */
export function mentionsIn(models: readonly ScopeModel[], name: string): readonly Mention[] {
  const tokens = queryTokens(name)
  if (tokens.length === 0) return []
  return Object.entries(RECORD_LISTS).flatMap(([kind, list]) =>
    models
      .flatMap(({ scope, model }) =>
        ((model[list] ?? []) as readonly Titled[])
          .filter((record) => {
            const text = fold(textsIn(record).join(' '))
            return tokens.every((token) => text.includes(token))
          })
          .map(({ id = '', title, name: called }) => ({
            scope,
            kind: KIND_WORDS[kind] ?? kind,
            id,
            title: title ?? called ?? '',
          })),
      )
      .slice(0, MOST_OF_A_KIND),
  )
}

interface Titled {
  readonly id?: string
  readonly title?: string
  readonly name?: string
}

function textsIn(value: unknown): readonly string[] {
  if (isText(value)) return [value]
  if (Array.isArray(value)) return value.flatMap(textsIn)
  return isPlainRecord(value) ? Object.values(value).flatMap(textsIn) : []
}
