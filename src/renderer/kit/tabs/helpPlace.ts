import { createContext, use } from 'react'

/** Opens the help at one of its sections. */
export type OpenHelp = (at: string) => void

/** What the frame offers to the screens in it. */
const HelpPlaceContext = createContext<OpenHelp | undefined>(undefined)
export const HelpPlaceProvider = HelpPlaceContext.Provider

/** Nothing where no help is offered. */
export const useOpenHelp = (): OpenHelp | undefined => use(HelpPlaceContext)
