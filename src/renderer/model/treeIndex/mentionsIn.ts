import { commentedName } from '../comments/commentable.ts'
import { RECORD_LISTS } from '../kinds/recordLists.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'
import { fold, queryTokens } from '../lists/searchStems.ts'
import type { ScopeModel } from './pointsAtPerson.ts'

/** A record or scope whose text holds a name. */
export interface Mention {
  readonly scope: string
  readonly kind: string
  readonly id: string
  readonly title: string
}

const MOST_OF_A_KIND = 1000

/** What people call two kinds of record by another word than the model. */
const KIND_WORDS: Readonly<Record<string, string>> = { diagram: 'view', transition: 'plan' }

/** The records, and the scopes themselves, in whose texts every word of a name stands. */
export function mentionsIn(models: readonly ScopeModel[], name: string): readonly Mention[] {
  const tokens = queryTokens(name)
  if (tokens.length === 0) return []
  const holdsName = (value: unknown) => {
    const text = fold(textsIn(value).join(' '))
    return tokens.every((token) => text.includes(token))
  }
  const scopes = models
    .filter(({ model: { name: called, description, defaultAuthor } }) =>
      holdsName([called, description, defaultAuthor]),
    )
    .map(({ scope, model }) => ({ scope, kind: 'scope', id: scope, title: model.name }))
  const records = Object.entries(RECORD_LISTS).flatMap(([kind, list]) =>
    models
      .flatMap(({ scope, model }) =>
        ((model[list] ?? []) as readonly Titled[]).filter(holdsName).map((record) => ({
          scope,
          kind: KIND_WORDS[kind] ?? kind,
          id: record.id ?? '',
          title: titleOf(record, model),
        })),
      )
      .slice(0, MOST_OF_A_KIND),
  )
  return [...scopes, ...records]
}

interface Titled {
  readonly id?: string
  readonly title?: string
  readonly name?: string
  /** The record that a comment or a citation stands beside. */
  readonly about?: unknown
}

function titleOf({ title, name, about }: Titled, model: ScopeModel['model']): string {
  const isBeside = isPlainRecord(about) && isText(about['kind']) && isText(about['id'])
  if (title !== undefined || name !== undefined || !isBeside) return title ?? name ?? ''
  return commentedName(fromArrays(model), about as unknown as RecordReference)
}

/** Nobody can take the name out of a signature, which is told apart from texts. */
const SIGNATURES: ReadonlySet<string> = new Set(['proposedAs', 'signedAs'])

function textsIn(value: unknown): readonly string[] {
  if (isText(value)) return [value]
  if (Array.isArray(value)) return value.flatMap(textsIn)
  if (!isPlainRecord(value)) return []
  return Object.entries(value).flatMap(([field, held]) => (SIGNATURES.has(field) ? [] : textsIn(held)))
}
