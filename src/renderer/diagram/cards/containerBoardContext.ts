import { createContext } from 'react'

/** What the empty boundary of an application may ask of its board. */
export interface ContainerBoard {
  /** Absent where the person cannot add any. */
  readonly onAddContainer?: () => void
}

export const ContainerBoardContext = createContext<ContainerBoard>({})
