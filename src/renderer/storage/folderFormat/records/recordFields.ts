import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import { CAUSE_STRENGTHS } from '#shared/vocabulary.ts'

import {
  type Fields,
  type Row,
  type RowToWrite,
  frontMatterRows,
  frontMatterString,
  frontMatterWord,
} from '../frontMatter.ts'

/** The fields that hold a text which is not empty. */
export function textsIn<K extends string>(
  fields: Fields | Row,
  keys: readonly K[],
): { readonly [key in K]?: string } {
  const said = keys.flatMap((key) => {
    const text = frontMatterString(fields, key)
    return text ? [[key, text] as const] : []
  })
  return Object.fromEntries(said) as { readonly [key in K]?: string }
}

/** Each flag that is set. */
export function flagsIn<K extends string>(
  fields: Fields,
  keys: readonly K[],
): { readonly [key in K]?: true } {
  const set = keys.filter((key) => frontMatterString(fields, key) === 'true')
  return Object.fromEntries(set.map((key) => [key, true])) as { readonly [key in K]?: true }
}

export function idRows(ids: readonly string[] = []): RowToWrite[] {
  return ids.filter((id) => id !== '').map((id) => ({ id }))
}

export function idsIn(fields: Fields, key: string): string[] {
  return frontMatterRows(fields, key).flatMap((row) => frontMatterString(row, 'id') || [])
}

export function strengthIn(row: Row): CauseStrength {
  return frontMatterWord(row, 'strength', CAUSE_STRENGTHS) ?? 'normal'
}
