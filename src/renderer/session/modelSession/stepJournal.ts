import { type Command, oneCommand } from '#renderer/model/commands/command.ts'

import type { JournalStep, StepJournal } from './modelSession.ts'

export interface KeptJournal extends StepJournal {
  keep(step: Omit<JournalStep, 'command'> & { readonly commands: readonly Command[] }): void
  /** Begins anew for an adopted scope, with the steps that were put on top of it. */
  adopt(kept: readonly JournalStep[]): void
}

/** Remembers the steps that no write has taken yet, unless the source sends them by itself. */
export function stepJournal(journaling: boolean): KeptJournal {
  let unwritten: readonly JournalStep[] = []
  let adoptions = 0

  return {
    unwritten: () => unwritten,
    written(stepIds) {
      const written = new Set(stepIds)
      unwritten = unwritten.filter(({ stepId }) => !written.has(stepId))
    },
    adopted: () => adoptions,
    keep({ commands, ...step }) {
      if (!journaling) return
      unwritten = [...unwritten, { ...step, command: oneCommand(commands) }]
    },
    adopt(kept) {
      unwritten = journaling ? kept : []
      adoptions += 1
    },
  }
}
