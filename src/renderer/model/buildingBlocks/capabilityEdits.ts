import type { Patch } from '../commands/recordChanges.ts'
import type { BlockCapability } from '../kinds/buildingBlock.ts'
import type { Element } from '../kinds/element.ts'
import { chapterBody, requirementHeading, withChapterBody, withChapterRenamed } from './documentChapters.ts'

/** What a person writes of a capability. */
export interface CapabilityEdit {
  readonly text: string
  readonly must: boolean
  readonly aspect?: BlockCapability['aspect']
  /** Its chapter in the block's document; absent leaves that as it stands. */
  readonly body?: string
}

/** Changes a capability and its chapter; nothing where the block no longer has it. */
export function withCapability(
  { capabilities = [], description = '' }: Pick<Element, 'capabilities' | 'description'>,
  id: string,
  { text, must, aspect, body }: CapabilityEdit,
  /** The headings of the part that holds such chapters, the one for a new part first. */
  parts: readonly string[],
): Patch<Element> | undefined {
  const before = capabilities.find((each) => each.id === id)
  if (!before) return undefined

  const next: BlockCapability = {
    id,
    text: text.trim(),
    ...(must && { must }),
    ...(before.function !== undefined && { function: before.function }),
    ...(aspect && { aspect }),
  }
  const others = capabilities.filter((each) => each.id !== id)
  const document = withHeading(description, { before, next, others, parts })
  const written =
    body === undefined ? document : withChapterBody(document, requirementHeading(next), body, parts)
  return {
    capabilities: capabilities.map((each) => (each.id === id ? next : each)),
    ...(written !== description && { description: written || undefined }),
  }
}

interface Renamed {
  readonly before: BlockCapability
  readonly next: BlockCapability
  readonly others: readonly BlockCapability[]
  readonly parts: readonly string[]
}

/** Capabilities of the same words share a chapter, which stays with those that keep them. */
function withHeading(document: string, { before, next, others, parts }: Renamed): string {
  const [from, to] = [before, next].map(requirementHeading) as [string, string]
  if (from === to) return document
  if (!others.some((each) => requirementHeading(each) === from)) return withChapterRenamed(document, from, to)
  const isWritten = chapterBody(document, to) !== undefined
  return isWritten ? document : withChapterBody(document, to, chapterBody(document, from) ?? '', parts)
}
