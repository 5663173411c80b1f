/*
 * Brings the scopes, pictures and people of an opened file into an organisation in a fixed order.
 * An entry over what is already there comes first if `before` is given, then the optional check
 * that nothing is there, then the placing of all scopes in one call, and last the closing entry
 * and the people. A failure up to the placing is passed on as it is; a later one is wrapped,
 * because the scopes have landed.
 */
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { isImageName } from '#renderer/model/pictures/pictureNames.ts'
import { readDataUrl } from '#renderer/model/repositories/dataUrl.ts'
import type {
  BringInOptions,
  BroughtIn,
  CarriedScope,
  OpenedWorkingFile,
} from '#renderer/model/repositories/interchange.ts'
import { landedInPart } from '#renderer/model/repositories/landedInPart.ts'
import { type ArrivingScope, placeTogether } from '#renderer/model/repositories/placeTogether.ts'
import { contentOf, nodeAt, organisationHoldsWork } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories, ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { scopeMoved } from '#renderer/model/repositories/scopeWork.ts'

/** Writes an opened file into an organisation: its scopes all together or none, then its people. */
export async function bringIn(
  into: Repositories,
  { top, rest, people = [], removed = [], distinct = [] }: OpenedWorkingFile,
  { before, subject, putBack, untouched }: BringInOptions = {},
): Promise<BroughtIn> {
  const arriving = [top, ...rest]
  // Must come before the placing, so that the entry closes over the earlier state of the scopes
  // about to be changed.
  if (before !== undefined) await recordAt(into, arriving, before)

  const checked = untouched && (await untouchedAt(into.scopes))
  const setAside = await placeTogether(
    into,
    arriving.map((scope) => ({
      ...arrivingFrom(scope),
      ...(scope === top && putBack && { putBack }),
      ...(checked && { checked: scope.path === ROOT_SCOPE ? checked : {} }),
    })),
    { people, removed, distinct },
  )
  try {
    // Runs after the placing, so `recordAt` now finds the scopes that this call has just added.
    if (subject !== undefined) await recordAt(into, arriving, subject)
    if (people.length > 0 || removed.length > 0) await into.people.bringIn(people, removed, distinct)
  } catch (cause) {
    // The scopes are there by now, so that "nothing landed" would be wrong.
    throw landedInPart(cause)
  }
  return { setAside }
}

/** The revision at which the organisation held nothing yet. */
async function untouchedAt(scopes: ScopeRepository): Promise<{ readonly revision?: string }> {
  const { root } = await scopes.tree()
  // Read before the question whether there is work: a change made in between is either found by
  // that question or leaves this revision outdated. The other way round, it could be missed.
  const state = await scopes.state(root.id)
  if (await organisationHoldsWork(scopes)) throw scopeMoved(ROOT_SCOPE)
  return state ? { revision: state.revision } : {}
}

/** Closes a history entry over the scopes of these that are there. */
async function recordAt(
  { scopes, history }: Repositories,
  arriving: readonly CarriedScope[],
  subject: string,
): Promise<void> {
  const { root } = await scopes.tree()
  // Paths that lead to no scope yet drop out here; if none is left, no entry is recorded.
  const there = arriving.flatMap(({ path }) => nodeAt(root, path)?.id ?? [])
  if (there.length > 0) await history.record({ scopes: there, subject })
}

function arrivingFrom(scope: CarriedScope): ArrivingScope {
  const { path, imageLibrary = [], drawingPictures = [] } = scope
  return {
    address: path,
    content: contentOf(scope, []),
    pictures: imageLibrary.flatMap(({ file, url }) => {
      // A picture is left out when its name is no image name or its URL gives no data; the rest of
      // the scope still arrives.
      const picture = isImageName(file) ? readDataUrl(url) : undefined
      return picture ? [{ name: file, bytes: picture.bytes }] : []
    }),
    drawings: drawingPictures.flatMap(({ url }) => readDataUrl(url)?.bytes ?? []),
  }
}
