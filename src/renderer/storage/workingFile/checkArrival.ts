import { joinScopePath } from '#renderer/model/kinds/scopePaths.ts'
import type {
  Arrival,
  CarriedScope,
  ManifestScope,
  OpenedWorkingFile,
  ReadLanded,
  ShortScope,
  WorkingFileManifest,
} from '#renderer/model/repositories/interchange.ts'

import { manifestOf, packed } from './manifest.ts'

/** Holds what landed to what the file said it carries, or else to what was found in it. */
export async function checkArrival(opened: OpenedWorkingFile, read: ReadLanded): Promise<Arrival> {
  const top = opened.top.path
  const expected = opened.account ?? (await ownManifest(opened))
  const addressOf = ({ path }: { readonly path: string }) => joinScopePath(top, path)

  const landed = await read(expected.scopes.map(addressOf))
  const found = await manifestOf(landed.filter(isThere).map(packed), top)
  const foundAt = new Map(found.scopes.map((scope) => [scope.path, scope]))
  // There may be a scope all the same: one that was made for those below it.
  for (const path of opened.unopened) foundAt.delete(path)
  const scopes = expected.scopes.flatMap(
    (scope) => shortfallOf(scope, addressOf(scope), foundAt.get(scope.path)) ?? [],
  )
  const omitted = (expected.omitted ?? []).map((left) => ({
    address: addressOf(left),
    parts: left.files.length,
  }))

  const short = { scopes, omitted, ...(opened.peopleUnread && { people: opened.peopleUnread }) }
  const isShort = scopes.length + omitted.length > 0 || opened.peopleUnread

  const sum = (count: (scope: ManifestScope) => number) =>
    expected.scopes.reduce((total, scope) => total + count(scope), 0)
  return {
    accounted: opened.account !== undefined,
    scopes: expected.scopes.map((scope) => ({ address: addressOf(scope), name: scope.name })),
    totals: {
      scopes: expected.scopes.length,
      views: sum(({ views }) => views.length),
      parts: sum(({ files }) => files.length),
    },
    ...(isShort && { short }),
  }
}

const isThere = (scope: CarriedScope | undefined): scope is CarriedScope => scope !== undefined

/** What a file without a manifest carries, as far as it opened. */
async function ownManifest({ top, rest, unopened }: OpenedWorkingFile): Promise<WorkingFileManifest> {
  const manifest = await manifestOf([top, ...rest].map(packed), top.path)
  const unread = unopened.map((path) => ({ path, name: path, files: [], views: [], counts: {} }))
  return { ...manifest, scopes: [...manifest.scopes, ...unread] }
}

/** What of a scope did not land as it was sent; nothing where all of it did. */
function shortfallOf(
  expected: ManifestScope,
  address: string,
  landed: ManifestScope | undefined,
): ShortScope | undefined {
  const prints = new Map(landed?.files.map(({ path, sha256 }) => [path, sha256]))
  const views = new Set(landed?.views.map(({ id }) => id))
  const short = {
    address,
    name: expected.name,
    absent: !landed,
    views: expected.views.filter(({ id }) => !views.has(id)).map(({ id, name }) => ({ id, name })),
    missing: expected.files.filter(({ path }) => !prints.has(path)).length,
    changed: expected.files.filter(({ path, sha256 }) => prints.has(path) && prints.get(path) !== sha256)
      .length,
  }
  const isWhole = landed && short.views.length + short.missing + short.changed === 0
  return isWhole ? undefined : short
}
