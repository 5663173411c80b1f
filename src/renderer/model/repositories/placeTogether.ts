import { ShellError } from '#shared/words/shellError.ts'

import { ancestorScopes, isSafeScopePath, scopePathLabel, scopeSegments } from '../kinds/scopePaths.ts'
import { imageEntryOf } from '../pictures/pictureEntry.ts'
import type { ScopeContent } from '../scopes/scopeContent.ts'
import { type PlacedScope, newAt } from './changeScopes.ts'
import { countWrite } from './countWrite.ts'
import type { CarriedPeople } from './interchange.ts'
import { nodesOf } from './readScopes.ts'
import type { CreateHow, ScopesAndImages } from './repositories.ts'
import { type NewScope, type ScopeWork, keptAt, landed, scopeMoved, stepOf } from './scopeWork.ts'
import { repositoryBeneath } from './watchRepositories.ts'

/** A whole scope that comes from a file or another source. */
export interface ArrivingScope {
  readonly address: string
  /** Its `images` are made anew from the pictures. */
  readonly content: ScopeContent
  readonly pictures?: readonly { readonly name: string; readonly bytes: Uint8Array }[]
  readonly drawings?: readonly Uint8Array[]
  /** The scope there did not read whole and is put back whole. */
  readonly putBack?: { readonly subject: string }
  /** The scope was compared with the one there, at this revision, or with none. */
  readonly checked?: { readonly revision?: string }
}

/** Lands whole scopes, all or none, at places made where they are missing. Answers what was set aside. */
export async function placeTogether(
  { scopes: watched, images }: ScopesAndImages,
  arriving: readonly ArrivingScope[],
  people?: CarriedPeople,
): Promise<readonly string[]> {
  // Another try of one write would land a part of them.
  const scopes = repositoryBeneath(watched)
  const repositories = { scopes, images: repositoryBeneath(images) }
  for (const { address } of arriving) {
    if (!isSafeScopePath(address)) throw new ShellError('shell.badScopePath', { path: String(address) })
  }
  const parentsFirst = arriving.toSorted((one, other) => depthOf(one) - depthOf(other))

  const made: PlacedScope[] = []
  const placing = takenBackOnFailure(repositories, made, async () => {
    const { root } = await scopes.tree()
    const places = new Map<string, PlacedScope>(nodesOf(root).map(({ address, id }) => [address, { id }]))
    // One by one, so that each is known by its revision should they all have to go again.
    const place = async (address: string, scope: NewScope, how?: CreateHow) => {
      if (places.has(address)) return
      const now = await newAt(scopes, address, scope, how)
      places.set(address, now)
      made.push(now)
    }
    for (const { address, content } of parentsFirst) {
      const { kind } = content
      for (const above of ancestorScopes(address).toReversed()) {
        await place(above, { name: scopePathLabel(above) })
      }
      const scope = { name: content.model.name, ...(kind !== undefined && { kind }) }
      await place(address, scope, { awaitsWork: true })
    }
    return landEach(
      repositories,
      parentsFirst,
      parentsFirst.map(({ address }) => places.get(address)!),
      people,
    )
  })
  return countWrite(watched, placing)
}

/** Lands scopes at their places; when that fails, the places made for them go again. */
export function landAt(
  repositories: ScopesAndImages,
  arriving: readonly ArrivingScope[],
  places: readonly PlacedScope[],
): Promise<readonly string[]> {
  return takenBackOnFailure(repositories, places, () => landEach(repositories, arriving, places))
}

async function landEach(
  repositories: ScopesAndImages,
  arriving: readonly ArrivingScope[],
  places: readonly PlacedScope[],
  people?: CarriedPeople,
): Promise<readonly string[]> {
  const landing = arriving.map((scope, at) => ({ scope, place: places[at]! }))
  // Before the pictures, which can take minutes: what others write meanwhile is not to be written over.
  const expected = await Promise.all(
    landing.map(({ scope, place }) => expectedRevision(repositories, scope, place)),
  )
  const contents: ScopeContent[] = []
  for (const { scope, place } of landing) contents.push(await withPictures(repositories, scope, place))

  const work = landing.map(({ scope: { putBack }, place }, at): ScopeWork => {
    const expects = expected[at]
    const command = { type: 'scope.replace', content: contents[at]!, ...(putBack && { putBack }) } as const
    return { scope: place.id, steps: [stepOf(command)], ...(expects !== undefined && { expects }) }
  })
  return landed(await repositories.scopes.apply(work, undefined, people)).setAside ?? []
}

/** Keeps the pictures' bytes, so that the content may name them. */
async function withPictures(
  { images }: ScopesAndImages,
  { content, pictures = [], drawings = [] }: ArrivingScope,
  { id }: PlacedScope,
): Promise<ScopeContent> {
  const library = []
  for (const { name, bytes } of pictures) {
    const contentAddress = keptAt(await images.put(id, name, bytes))
    library.push({ ...(await imageEntryOf(name, bytes)), contentAddress })
  }
  for (const bytes of drawings) keptAt(await images.put(id, 'drawing.svg', bytes))
  return { ...content, images: library }
}

/** The revision that a landing may write over. */
async function expectedRevision(
  { scopes }: ScopesAndImages,
  { address, checked }: ArrivingScope,
  { id, made }: PlacedScope,
): Promise<string | undefined> {
  if (!checked) return (await scopes.state(id))?.revision
  const revision = checked.revision ?? made
  if (revision === undefined) throw scopeMoved(address)
  return revision
}

/** Somebody may have changed a made scope or put others under it: such a one stays. */
async function takenBackOnFailure<Answer>(
  { scopes }: ScopesAndImages,
  places: readonly PlacedScope[],
  land: () => Promise<Answer>,
): Promise<Answer> {
  try {
    return await land()
  } catch (cause) {
    for (const { id, made } of places.toReversed()) {
      if (made !== undefined) await scopes.remove(id, made, { leafOnly: true }).catch(() => undefined)
    }
    throw cause
  }
}

function depthOf({ address }: ArrivingScope): number {
  return scopeSegments(address).length
}
