import { createContext, type ReactNode } from 'react'

/** What stands over the work and goes with the person from record to record: a preview would cover it. */
export const PreviewBandContext = createContext<ReactNode>(undefined)
