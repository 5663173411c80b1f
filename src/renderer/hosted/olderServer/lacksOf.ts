import type { Command } from '#renderer/model/commands/command.ts'

import { type LackName, SERVED_BEFORE } from './servedBefore.ts'
import type { SpokenLanguage } from './speakingTo.ts'

export function lacksOf({ lacks }: Pick<SpokenLanguage, 'lacks'>): readonly LackName[] {
  return lacks.map(({ what }) => what)
}

/** The first thing in a command that the server could not keep. */
export function carriedLack(
  command: Command,
  { lacks }: Pick<SpokenLanguage, 'lacks'>,
): LackName | undefined {
  return lacks.find(({ carriedBy }) => carriedBy?.(command))?.what
}

/** The same for any older server at all. */
export function carriedAnywhere(command: Command): LackName | undefined {
  return carriedLack(command, { lacks: SERVED_BEFORE.flatMap(({ lacks }) => lacks) })
}
