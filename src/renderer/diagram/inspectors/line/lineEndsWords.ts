import type { Relation } from '#renderer/model/kinds/relation.ts'

/** A line by its two ends. */
export function lineEndsWords(
  { sourceId, targetId, isBidirectional }: Relation,
  nameOf: (elementId: string) => string,
): string {
  return `${nameOf(sourceId)} ${isBidirectional ? '↔' : '→'} ${nameOf(targetId)}`
}
