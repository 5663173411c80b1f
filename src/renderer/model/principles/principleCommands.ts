/*
 * Builds the commands that change principles from a shared family, with principleRefusal judging
 * what may be kept. The update command is the one it alters: a patch that accepts a principle also
 * counts as writing its words.
 */
import type { Command } from '../commands/command.ts'
import { plainFamily } from '../commands/plainFamily.ts'
import type { Patch } from '../commands/recordChanges.ts'
import { each } from '../commands/writeKeys.ts'
import type { Principle } from '../kinds/principle.ts'
import { principleRefusal } from './principleRefusal.ts'

const family = plainFamily('principles', {
  fields: {
    number: true,
    title: true,
    statement: true,
    rationale: true,
    implications: true,
    keywords: true,
    aspects: true,
    lastAspect: true,
    groups: true,
    regime: true,
    status: true,
    question: true,
    acceptedOn: true,
    relations: true,
    sharpened: true,
    mergedInto: true,
  },
  lists: ['aspects', 'groups'],
  refuses: ({ next, held }) => principleRefusal(next, held),
})

export const PRINCIPLE_COMMANDS = {
  ...family,
  'principle.update': { ...family['principle.update'], writes },
}

export const ACCEPTED_WORDS = ['title', 'statement', 'aspects'] as const

/** A principle is accepted as it was read: whoever changes its words at the same time is asked about it. */
function writes(command: Command): readonly string[] {
  const { status } = (command.patch ?? {}) as Patch<Principle>
  // Asks the family's own version; the entry in PRINCIPLE_COMMANDS is this function and would call
  // itself without end.
  const own = family['principle.update'].writes(command)
  // A patch of just { status: 'accepted' } still adds keys for title, statement and aspects.
  return status === 'accepted' ? [...own, ...each(`principle/${command.id as string}`, ACCEPTED_WORDS)] : own
}
