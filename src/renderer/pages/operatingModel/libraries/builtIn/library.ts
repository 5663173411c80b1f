import type { Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { Duty } from '#renderer/model/kinds/role.ts'
import type { Language } from '#shared/words/languages.ts'

export type Texts = Readonly<Record<Language, string>>

/**
 * Unit types, roles and responsibilities to start an operating model from. They name each other by `entry`, and models
 * keep these ids: once released, an id is never renamed and never given to another entry.
 */
export interface Library {
  readonly id: string
  readonly version: string
  readonly name: string
  readonly note: Texts
  readonly unitTypes: readonly UnitTypeEntry[]
  readonly roles: readonly RoleEntry[]
  readonly responsibilities: readonly ResponsibilityEntry[]
}

interface Entry {
  readonly entry: string
  readonly name: Texts
}

/** What an organisation may have from another library already, as “library:entry”. */
interface Alike {
  readonly alike?: readonly string[]
}

export interface UnitTypeEntry extends Entry, Alike {
  readonly purpose: Texts
  readonly top?: true
  readonly within: readonly string[]
  readonly spans?: true
  readonly slots: readonly Pick<Slot, 'max' | 'min' | 'role'>[]
  readonly limit?: number
}

export interface RoleEntry extends Entry, Alike {
  readonly short: string
  readonly purpose: Texts
  readonly duties: readonly Pick<Duty, 'raci' | 'responsibility'>[]
  readonly manages?: true
}

export interface ResponsibilityEntry extends Entry {
  readonly description: Texts
  readonly group: Texts
}

/** A term that stays as it is in every language. */
export const inAll = (text: string): Texts => ({ en: text, nl: text, de: text })
