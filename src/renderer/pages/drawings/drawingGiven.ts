import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'

/** What the screen of the open scope hands the page of a drawing. All else the page asks of the shell and the session. */
export interface DrawingGiven {
  readonly view: StoredDiagram
  /** The id of the scope. */
  readonly scope: string
  /** Where the page may put its controls. */
  readonly bar: HTMLElement | null
  /** Takes what the page lends to agents. */
  onHandle(handle: PageHandle | undefined): void
  /** Asks which kind of view to make; absent where none can be made. */
  readonly onNewView?: (() => void) | undefined
}
