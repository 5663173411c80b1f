import { useRef, useState } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'

import type { LandedNote } from './readerParts/LandedToast.tsx'

/** What a person chose to bring in from a library. */
export interface BroughtIn {
  readonly step: Command
  readonly library: { readonly name: string }
  /** How many records are added. */
  readonly made: number
  /** How many that were there stand for an entry of the library. */
  readonly reused: number
}

export interface LibraryStep {
  /** The dialog that brings entries in is up, for one library or for all. */
  readonly asking: { readonly libraryId?: string | undefined } | undefined
  /** The records that came in since the page was opened. */
  readonly fresh: ReadonlySet<string>
  ask(libraryId?: string): void
  close(): void
  /** Answers whether it stands; the dialog stays with what was chosen until it does. */
  bring(brought: BroughtIn): boolean
  readonly landed: LandedNote | undefined
  forget(): void
}

interface LibraryStepGiven {
  write(command: Command): boolean
  /** Called right after a change; the answer takes that back while it is the newest. */
  undoStep(): () => boolean
  onBrought(): void
}

/** Brings entries of the libraries into the operating model, and takes them back. */
export function useLibraryStep({ write, undoStep, onBrought }: LibraryStepGiven): LibraryStep {
  const [asking, setAsking] = useState<LibraryStep['asking']>()
  const [fresh, setFresh] = useState<ReadonlySet<string>>(new Set())
  const [landed, setLanded] = useState<LandedNote>()
  const notes = useRef(0)

  function note(said: LandedNote['said'], undo?: () => void) {
    notes.current += 1
    setLanded({ key: notes.current, said, ...(undo && { undo }) })
  }

  return {
    asking,
    fresh,
    landed,
    ask: (libraryId) => setAsking({ libraryId }),
    close: () => setAsking(undefined),
    forget: () => setLanded(undefined),
    bring(brought) {
      if (!write(brought.step)) return false
      const takeBack = undoStep()
      const ids = addedBy(brought.step)
      setFresh((held) => new Set([...held, ...ids]))
      note(brought, () => {
        if (!takeBack()) return note('notUndone')
        setFresh((held) => new Set([...held].filter((id) => !ids.includes(id))))
      })
      setAsking(undefined)
      onBrought()
      return true
    },
  }
}

const ADDED: Readonly<Record<string, string>> = {
  'unitType.add': 'unitType',
  'role.add': 'role',
  'responsibility.add': 'responsibility',
}

/** The ids of the records that a step adds to the operating model. */
function addedBy({ type, commands, ...fields }: Command): readonly string[] {
  if (type === 'transaction') return (commands as readonly Command[]).flatMap(addedBy)
  const field = ADDED[type]
  return field === undefined ? [] : [(fields[field] as { readonly id: string }).id]
}
