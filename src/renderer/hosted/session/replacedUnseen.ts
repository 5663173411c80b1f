import { fieldsUnder } from '#renderer/model/allCommands/commandOver.ts'
import { fieldsSaid, placeOf } from '#renderer/model/allCommands/replaced.ts'
import { type Command, partsOf } from '#renderer/model/commands/command.ts'
import { isText } from '#renderer/model/lists/plainData.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { FollowedScope } from './followedScope.ts'

interface Replaced {
  readonly mine: Command
  /** Puts their text back. */
  readonly theirs: Command
  readonly by: SequencedStep
}

/**
 * The texts that a step of ours has replaced although nobody here had read them. No server refuses it for that where
 * both were written under one account. What the person has written over it since says more than it does.
 */
export function replacedUnseen(
  { command, base, replaced = {}, unattended }: PendingStep,
  { session, lastUnder }: Pick<FollowedScope, 'lastUnder' | 'session'>,
): readonly Replaced[] {
  if (unattended) return []
  return partsOf(command).flatMap((part) => {
    const { settings } = fieldsSaid(part)
    const stands = Object.fromEntries(fieldsUnder(part, session.indexed()) ?? [])
    const now = recordOf(settings ? stands['settings'] : stands)
    const before = recordOf(replaced[placeOf(part, 'settings')])
    const saying = (said: object): Command =>
      settings
        ? { type: 'diagram.settings', id: part.id, settings: { ...now, ...said } }
        : { ...part, patch: said }

    const texts = Object.entries(textsSaid(part)).filter(
      ([field, text]) => isText(text) && now[field] === text,
    )
    // Whoever changes one setting of a view states them all, so that one question is about all of them.
    return (settings ? [texts] : texts.map((text) => [text])).flatMap((asked) => {
      const mine = saying(Object.fromEntries(asked))
      const by = lastUnder(mine)
      if (!by || by.seq <= base) return []
      const unseen = asked.flatMap(([field, text]) => {
        const said = saidIn(by.command, part, field)
        return said === undefined || said === text || said === before[field] ? [] : [[field, said]]
      })
      return unseen.length > 0 ? [{ mine, theirs: saying(Object.fromEntries(unseen)), by }] : []
    })
  })
}

const textsSaid = (command: Command) => recordOf(fieldsSaid(command).settings ?? command.patch)

const saidIn = (command: Command, { id }: Command, field: string): string | undefined =>
  partsOf(command)
    .filter((part) => part.id === id)
    .map((part) => textsSaid(part)[field])
    .findLast(isText)
