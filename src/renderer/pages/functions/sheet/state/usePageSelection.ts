import { useState } from 'react'

import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { unitsAbove } from '#renderer/model/organisation/units.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { opened } from '#renderer/shell/folds/sessionFolds.ts'
import { useSessionSet } from '#renderer/shell/folds/useSessionSet.ts'

/** The element whose name is typed. */
export interface Naming {
  readonly id: string
  /** It was just made, and may be followed by another. */
  readonly fresh: boolean
  /** Another for each time, also for the same element. */
  readonly nonce: number
}

const NONE: ReadonlySet<string> = new Set()

export type SheetSelection = ReturnType<typeof usePageSelection>

/** What is selected and named on a sheet, and what of it is unfolded to show that. */
export function usePageSelection(foldKey: string) {
  const { current, model } = useScopeSession()
  const [selectedId, setSelectedId] = useState<string>()
  const [picked, pick] = useState<ReadonlySet<string>>(NONE)
  const [naming, setNaming] = useState<Naming>()
  const [folded, fold] = useSessionSet(foldKey)
  const [journeyOpen, setJourneyOpen] = useState(false)
  const [railOpen, setRailOpen] = useState(false)
  const [revealed, setRevealed] = useState<string>()

  const held = selectedId === undefined ? undefined : recordsById(model.elements).get(selectedId)
  if (revealed !== held?.id) {
    setRevealed(held?.id)
    if (held?.kind === 'step') setJourneyOpen(true)
    if (held?.kind === 'actor') setRailOpen(true)
  }
  const select = (id: string | undefined) => {
    setSelectedId(id)
    // What was made a moment ago has not been drawn yet.
    if (id !== undefined) fold(opened(folded, unitsAbove(current().elements, id)))
  }
  const open = (id: string, fresh: boolean) =>
    setNaming((before) => ({ id, fresh, nonce: (before?.nonce ?? 0) + 1 }))

  return {
    /** Nothing once the element is gone. */
    selectedId: held?.id,
    select,
    /** What is to be changed at once while the poster is designed. */
    picked,
    pick,
    naming,
    /** Opens the name of an element that is there. */
    name: (id: string) => open(id, false),
    endNaming: () => setNaming(undefined),
    /** Selects what was just made, and lets the person name it; nothing where that was refused. */
    made(id: string | undefined) {
      if (id === undefined) return
      select(id)
      open(id, true)
    },
    folded,
    toggleFold: (id: string) => fold(toggled(folded, id)),
    journeyOpen,
    setJourneyOpen,
    railOpen,
    setRailOpen,
  }
}
