import type { ReactNode } from 'react'

import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { DefiningScope } from '#renderer/records/scopeFields/DefinedElsewhere.tsx'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'

/** What the screen of the open scope hands the page of a sheet. All else the page asks of the shell and the session. */
export interface SheetPageInputs {
  readonly sheet: StoredDiagram
  /** Who defines an element of another scope; nothing for one of this scope. */
  ownerOf(id: string): ElementOwner | undefined
  /** What is asked before a unit of this scope is deleted. */
  unitRemoval?(id: string): UnitRemoval | undefined
  /** What can be done to the view itself, for the end of the menu in the bar. */
  readonly more: readonly MenuEntry[]
  /** An element that somebody asks to see; `onShown` is told once it was taken. */
  readonly asked: string | undefined
  onShown(): void
  /** Hears what the page lends to agents, for as long as it is up. */
  onHandle(handle: PageHandle | undefined): void
  /** Shows what covers the functions. */
  readonly onCoverage?: (() => void) | undefined
}

export interface ElementOwner extends DefiningScope {
  /** What only that scope writes. */
  readonly fields: readonly (keyof Element)[]
}

/** The choice that comes before a unit is deleted, since others may lie in it. */
export interface UnitRemoval {
  readonly initial: string
  render(choice: string, onChoice: (choice: string) => void, onDone: () => void): ReactNode
  /** Makes the changes that the choice brings in every scope, together with those given for this one. */
  run(choice: string, here: readonly Command[]): void
}
