import type { ChartLines, FramePanel } from './place.ts'

/** What the screen shows, with its names, as sources and agents are told and titles say. Nothing reads it back. */
export interface Screen {
  readonly open?: ScopeShown
  /** Beside an open scope: the organisation, one of whose pages stands over the scope. */
  readonly home?: { readonly path: string; readonly name: string }
  readonly page?: ScreenPage
  readonly panel?: FramePanel
  readonly list?: string
  readonly finding?: string
}

export interface ScopeShown {
  readonly path: string
  readonly name: string
  readonly view?: ScreenView
  /** The scope has no views at all. */
  readonly noView?: true
}

interface ScreenPage {
  readonly page: string
  readonly id?: string
  readonly tab?: string
  readonly look?: string
}

interface ScreenView {
  readonly id: string
  readonly name: string
  readonly kind: string
  /** A drawing that is open in its editor. */
  readonly editing?: true
  readonly tab?: string
  readonly colour?: string
  readonly day?: string
  readonly group?: string
  readonly pair?: string
  readonly focus?: string
  readonly lines?: ChartLines
}
