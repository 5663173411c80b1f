import type { Command } from '#renderer/model/commands/command.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'
import { typedByUnitType } from '#renderer/model/scopes/typeChoice.ts'

/** What a session changes of a scope beside its model. */
export interface ScopeSaid {
  readonly activeDiagramId: string
  readonly logoLibrary: readonly LogoEntry[]
  readonly images: readonly ImageEntry[]
  readonly unitTypeId?: string | undefined
}

/** The steps that turn one description into the other. A picture that changed is taken out and put in again. */
export function descriptionSteps(was: ScopeSaid, now: ScopeSaid): Command[] {
  const patch = {
    ...(was.activeDiagramId !== now.activeDiagramId && { activeDiagramId: now.activeDiagramId }),
    ...(!same(was.logoLibrary, now.logoLibrary) && { logoLibrary: now.logoLibrary }),
    ...(was.unitTypeId !== now.unitTypeId && typedByUnitType(now.unitTypeId ?? '')),
  }
  const notIn = (images: readonly ImageEntry[]) => (image: ImageEntry) =>
    !images.some((other) => same(image, other))
  return [
    ...(Object.keys(patch).length > 0 ? [{ type: 'scope.describe', patch }] : []),
    ...was.images.filter(notIn(now.images)).map(({ name }) => ({ type: 'image.remove', name })),
    ...now.images.filter(notIn(was.images)).map((image) => ({ type: 'image.add', image })),
  ]
}

/** A step that states the logos, as it lands on those that others have changed since it was made on `was`. */
export function logosOver(
  command: Command,
  was: readonly LogoEntry[],
  stored: readonly LogoEntry[],
): Command {
  const { type, patch } = command
  if (type !== 'scope.describe' || !isPlainRecord(patch) || !('logoLibrary' in patch)) return command
  const now = patch['logoLibrary'] as readonly LogoEntry[]
  return { ...command, patch: { ...patch, logoLibrary: changedAlike(stored, was, now, keyOfLogo) } }
}

const keyOfLogo = ({ key }: LogoEntry) => key

/** The stored lists with the changes made here since; the view that is looked at stays. */
export function laidOver<Scope extends ScopeSaid>(stored: Scope, was: ScopeSaid, now: ScopeSaid): Scope {
  return {
    ...stored,
    activeDiagramId: now.activeDiagramId,
    logoLibrary: changedAlike(stored.logoLibrary, was.logoLibrary, now.logoLibrary, keyOfLogo),
    images: changedAlike(stored.images, was.images, now.images, ({ name }) => name),
    ...(was.unitTypeId !== now.unitTypeId && { unitTypeId: now.unitTypeId, kind: undefined }),
  }
}

/** A list with what was added, changed and removed between two others. */
function changedAlike<Entry>(
  stored: readonly Entry[],
  was: readonly Entry[],
  now: readonly Entry[],
  keyOf: (entry: Entry) => string,
): readonly Entry[] {
  if (same(was, now)) return stored
  const before = new Map(was.map((entry) => [keyOf(entry), entry]))
  const after = new Map(now.map((entry) => [keyOf(entry), entry]))
  const isChanged = (key: string) => !same(before.get(key), after.get(key))
  const kept = stored.flatMap((entry) => {
    const key = keyOf(entry)
    return isChanged(key) ? (after.get(key) ?? []) : [entry]
  })
  const held = new Set(kept.map(keyOf))
  return [...kept, ...now.filter((entry) => isChanged(keyOf(entry)) && !held.has(keyOf(entry)))]
}
