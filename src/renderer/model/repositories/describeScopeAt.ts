import type { Command } from '../commands/command.ts'
import { same } from '../lists/sameData.ts'
import { normaliseLinks } from '../scopes/scopeLinks.ts'
import type { ScopeSaying } from '../scopes/scopeSummary.ts'
import { changeScope } from './changeScopes.ts'
import type { ScopeSnapshot } from './readScopes.ts'
import type { ScopeRepository } from './repositories.ts'

const MODEL_FIELDS = ['name', 'description'] as const
const SAID_FIELDS = ['client', 'links', 'relevantTo', 'kind', 'unitTypeId'] as const
const HEADER_FIELDS = [...MODEL_FIELDS, ...SAID_FIELDS] as const

type HeaderField = (typeof HEADER_FIELDS)[number]

/** What a scope is to say of itself. Null takes a field away, an absent one stays as it is. */
export type ScopeHeader = { readonly [Field in HeaderField]?: ScopeSaying[Field] | null | undefined }

/** Writes what differs from what the scope says; answers nothing where there is no such scope. */
export async function describeScopeAt(
  scopes: ScopeRepository,
  path: string,
  header: ScopeHeader,
): Promise<{ readonly changed: readonly HeaderField[] } | undefined> {
  let changed: readonly HeaderField[] = []
  const scope = await changeScope(scopes, path, (held) => {
    changed = HEADER_FIELDS.filter(
      (field) => field in header && !same(landing(field, header[field]), heldField(held, field)),
    )
    return headerCommands(header, changed)
  })
  return scope && { changed }
}

function headerCommands(header: ScopeHeader, changed: readonly HeaderField[]): readonly Command[] {
  const patchOf = (fields: readonly HeaderField[], cleared: null | undefined) =>
    Object.fromEntries(
      fields
        .filter((field) => changed.includes(field))
        .map((field) => [field, landing(field, header[field]) ?? cleared]),
    )
  return [
    { type: 'project.settings', patch: patchOf(MODEL_FIELDS, undefined) },
    { type: 'scope.describe', patch: patchOf(SAID_FIELDS, null) },
  ].filter(({ patch }) => Object.keys(patch).length > 0)
}

/** A field as it is kept: what says nothing is not kept at all. */
function landing(field: HeaderField, value: unknown): unknown {
  if (value === null || value === undefined) return undefined
  const kept = field === 'links' ? normaliseLinks(value) : value
  if (Array.isArray(kept)) return kept.length > 0 ? kept : undefined
  if (field === 'kind' || field === 'unitTypeId' || typeof kept !== 'string') return kept
  return kept.trim() || undefined
}

function heldField(scope: ScopeSnapshot, field: HeaderField): unknown {
  return field === 'name' || field === 'description' ? scope.model[field] || undefined : scope[field]
}
