import type { SelectRequest } from '#renderer/kit/pages/useSelectRequest.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'

/** What only the screen of the open scope knows of its chart. */
export interface ChartPageInputs {
  /** As it is shown: its day is the one looked at. */
  readonly view: StoredDiagram
  readonly readOnly: boolean
  /** The element selected in the scope. */
  readonly selectedId?: string | undefined
  onSelect(elementId?: string): void
  /** A unit to go to, wherever it is kept. */
  readonly asked: SelectRequest | undefined
  /** It has been gone to, and is not to be again when the chart is opened anew. */
  onAnswered(): void
  /** The assignment chosen on this chart. */
  readonly chosenId: string | undefined
  onChoose(assignmentId?: string): void
  readonly outline: { readonly width: number; onWidth(width: number): void }
  readonly day: {
    /** Another day than the view's own is looked at. */
    readonly looking: boolean
    onChange(day?: string): void
    onKeep?(): void
  }
  /** The last menu of the bar ends with them. */
  readonly more: readonly MenuEntry[]
  /** Shows or hides the inspector beside the chart. */
  onDock?: ((shown: boolean) => void) | undefined
  /** Lends agents a way to a picture. */
  onHandle(handle: PageHandle | undefined): void
  /** The inspector of a unit leaves its move to the chart; answers how to stop. */
  takeMoves(take: (unitId: string) => void): () => void
}
