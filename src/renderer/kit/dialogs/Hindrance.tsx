import { createContext, type ReactNode, use } from 'react'

/** Says what keeps all answers from landing, and offers the way past it; draws nothing while they land. */
export const HindranceContext = createContext<ReactNode>(undefined)

/** For whatever covers the band that says so over the work. A dialog whose answers are handed to it has it. */
export const Hindrance = () => use(HindranceContext)
