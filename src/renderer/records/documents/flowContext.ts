import { createContext, type Dispatch, type SetStateAction } from 'react'

/** What the editors of one flow share: a bar, with a seat for the tools of one of them. */
export interface Flow {
  /** Where the seated editor draws its tools, while the bar is shown. */
  readonly slot: HTMLElement | null
  readonly setSlot: (slot: HTMLElement | null) => void
  /** The id of the seated editor. */
  readonly seated: string | undefined
  readonly setSeated: Dispatch<SetStateAction<string | undefined>>
}

export const FlowContext = createContext<Flow | undefined>(undefined)
