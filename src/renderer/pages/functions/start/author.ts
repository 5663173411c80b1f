/** What a person may add to a sheet that they may change. Each answers the id of what it made, unless it was refused. */
export interface SheetAuthor {
  addArea(name: string): string | undefined
  addJourney(names: { readonly journey: string; readonly phase: string }): string | undefined
  /** Selects what was made, and lets the person name it. */
  made(id: string | undefined): void
}
