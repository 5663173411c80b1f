import type { Aspect, Principle } from '../kinds/principle.ts'
import { nextNumber, numberLabel } from '../kinds/recordLists.ts'

export function formatPrincipleNumber(number: number): string {
  return numberLabel('principle', number)
}

export function formatAspectNumber(principle: number, aspect: number): string {
  return `${formatPrincipleNumber(principle)}.${aspect}`
}

export const nextPrincipleNumber = (principles: readonly Pick<Principle, 'number'>[]) =>
  nextNumber(principles)

export function aspectByNumber({ aspects }: Principle, number: number): Aspect | undefined {
  return aspects.find((aspect) => aspect.number === number)
}

/** Takes the number after the last one ever given, since citations go on naming aspects that were taken away. */
export function withAspect(principle: Principle, aspect: Omit<Aspect, 'number'>): Principle {
  const lastAspect = principle.lastAspect + 1
  return { ...principle, aspects: [...principle.aspects, { ...aspect, number: lastAspect }], lastAspect }
}
