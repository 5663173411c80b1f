import { createContext } from 'react'

export interface ProblemAction {
  label: string
  onClick: () => void
}

/** Answers how the open source lets a person report a problem, if it does. */
export type ProblemOffer = (problem: { where: string; cause: unknown }) => ProblemAction | undefined

export const ProblemOfferContext = createContext<ProblemOffer | undefined>(undefined)
