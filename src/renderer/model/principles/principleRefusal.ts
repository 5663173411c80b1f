import type { RefusalKey } from '../commands/command.ts'
import type { CitationStance } from '../kinds/citation.ts'
import type { Principle } from '../kinds/principle.ts'
import { isText } from '../lists/plainData.ts'
import { same } from '../lists/sameData.ts'

/** Whether it was not absorbed by another one. */
export function isStanding({ mergedInto }: Pick<Principle, 'mergedInto'>): boolean {
  return mergedInto === undefined
}

export function isCitable(principle: Pick<Principle, 'mergedInto' | 'status'>): boolean {
  return isStanding(principle) && principle.status !== 'retired'
}

/** Why a new citation may not take this stance on the principle, which another scope may keep. */
export function citationPrincipleRefusal(
  principle: Pick<Principle, 'mergedInto' | 'status' | 'regime'>,
  stance: CitationStance,
): 'principleRetired' | 'principleFixed' | undefined {
  if (!isCitable(principle)) return 'principleRetired'
  return stance === 'deviates' && principle.regime === 'fixed' ? 'principleFixed' : undefined
}

/** Why a principle cannot be kept as written. */
export function principleRefusal(next: Principle, held?: Principle): RefusalKey | undefined {
  // A principle written by hand may lack aspects; that must not stand in the way of other changes to it.
  const keepsAspects = held && held.lastAspect === next.lastAspect && same(held.aspects, next.aspects)
  const refusal = keepsAspects ? undefined : aspectsRefusal(next)
  if (refusal) return `command.${refusal}`
  if (words(next.title) === '') return 'command.titleEmpty'
  if (held && sharpens(held, next) && noteCount(next) <= noteCount(held)) return 'command.sharpenNote'
  return undefined
}

function aspectsRefusal({
  aspects = [],
  lastAspect = 0,
}: Partial<Pick<Principle, 'aspects' | 'lastAspect'>>): 'aspectsEmpty' | 'aspectNumber' | undefined {
  if (aspects.length === 0) return 'aspectsEmpty'

  const numbers = new Set(aspects.map(({ number }) => number))
  const hold = [...numbers].every((number) => Number.isInteger(number) && number >= 1 && number <= lastAspect)
  return hold && numbers.size === aspects.length ? undefined : 'aspectNumber'
}

/** Whether a change gives an accepted principle other words, which takes a note that says why. */
export function sharpens(held: Principle, next: Principle): boolean {
  if (held.status !== 'accepted' || next.status !== 'accepted') return false
  return words(held.statement) !== words(next.statement) || !same(claims(held), claims(next))
}

function claims({ aspects = [] }: Partial<Principle>) {
  return aspects.map(({ number, text, nature }) => [number, words(text), nature])
}

const words = (text: unknown) => (isText(text) ? text.trim() : '')

const noteCount = ({ sharpened }: Principle) => (Array.isArray(sharpened) ? sharpened.length : 0)
