import { fieldOver } from '../allCommands/fieldOver.ts'
import type { Command } from '../commands/command.ts'
import type { ModelFields } from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'
import type { ScopeDescription } from '../scopes/scopeContent.ts'
import { normaliseLinks } from '../scopes/scopeLinks.ts'
import { DEFAULT_ASPECT_CONFIG } from '../technology/aspectColumns.ts'
import { changeScope } from './changeScopes.ts'
import type { ScopeSnapshot } from './readScopes.ts'
import type { ScopeRepository } from './repositories.ts'

const MODEL_FIELDS = ['name', 'description', 'defaultAuthor', 'defaultAspectConfig'] as const
const SAID_FIELDS = ['client', 'links', 'relevantTo', 'kind', 'unitTypeId'] as const
const HEADER_FIELDS = [...MODEL_FIELDS, ...SAID_FIELDS] as const

type HeaderField = (typeof HEADER_FIELDS)[number]
type Headed = ModelFields & ScopeDescription

/** What a scope is to say of itself. Null takes a field away, an absent one stays as it is. */
export type ScopeHeader = { readonly [Field in HeaderField]?: Headed[Field] | null | undefined }

interface Described {
  /** The id of the scope. */
  readonly scope: string
  readonly changed: readonly HeaderField[]
  /** Others have written something else there than the person saw: then nothing is written. */
  readonly isPassed: boolean
  /** What takes it back from the scope as it stands later; nothing where others have written there since. */
  back(now: ScopeSnapshot): readonly Command[] | undefined
}

export interface Seen {
  /** What the person saw in the fields. Of a list only that is changed which they changed. */
  readonly saw?: ScopeHeader
  /** They have been told that others have written something else there, and keep their own. */
  readonly keepsOwn?: boolean | undefined
}

/** Writes what differs from what the scope says; answers nothing where there is no such scope. */
export async function describeScopeAt(
  scopes: ScopeRepository,
  path: string,
  header: ScopeHeader,
  seen: Seen = {},
): Promise<Described | undefined> {
  let over: HeaderOver | undefined
  const scope = await changeScope(scopes, path, (held) => {
    over = headerOver(held, header, seen)
    return over && headerCommands(over.says)
  })
  if (!scope) return undefined
  const { says = {}, said = {} } = over ?? {}
  return {
    scope: scope.id,
    changed: HEADER_FIELDS.filter((field) => field in says),
    isPassed: over === undefined,
    back(now) {
      const commands = headerCommands(headerOver(now, said, { saw: says })?.says ?? {})
      return commands.length > 0 ? commands : undefined
    },
  }
}

/** The fields in which a scope is to say something else, and what it said there. */
interface HeaderOver {
  readonly says: ScopeHeader
  readonly said: ScopeHeader
}

function headerOver(
  held: ScopeSnapshot,
  header: ScopeHeader,
  { saw = {}, keepsOwn = false }: Seen,
): HeaderOver | undefined {
  const scope: ScopeHeader = { ...held, ...held.model }
  const fields = HEADER_FIELDS.filter((field) => field in header).map((field) => {
    const theirs = landing(field, scope[field])
    const versions = { before: landing(field, saw[field]), mine: landing(field, header[field]), theirs }
    const { value, agree } = field in saw ? fieldOver(field, versions) : { value: versions.mine, agree: true }
    return { field, theirs, value: landing(field, value), agree }
  })
  if (!keepsOwn && !fields.every(({ agree }) => agree)) return undefined
  const changed = fields.filter(({ theirs, value }) => !same(theirs, value))
  return {
    says: Object.fromEntries(changed.map(({ field, value }) => [field, value])),
    said: Object.fromEntries(changed.map(({ field, theirs }) => [field, theirs])),
  }
}

export function headerCommands(header: ScopeHeader): readonly Command[] {
  const patchOf = (fields: readonly HeaderField[], cleared: null | undefined) =>
    Object.fromEntries(
      fields.filter((field) => field in header).map((field) => [field, header[field] ?? cleared]),
    )
  return [
    { type: 'project.settings', patch: patchOf(MODEL_FIELDS, undefined) },
    { type: 'scope.describe', patch: patchOf(SAID_FIELDS, null) },
  ].filter(({ patch }) => Object.keys(patch).length > 0)
}

/** A field as it is kept: what says nothing is not kept at all. */
function landing(field: HeaderField, value: unknown): unknown {
  if (field === 'defaultAspectConfig') return value ?? DEFAULT_ASPECT_CONFIG
  if (value === null || value === undefined) return undefined
  const kept = field === 'links' ? normaliseLinks(value) : value
  if (Array.isArray(kept)) return kept.length > 0 ? kept : undefined
  if (field === 'kind' || field === 'unitTypeId' || typeof kept !== 'string') return kept
  return kept.trim() || undefined
}
