import { createContext, use } from 'react'

/** Controls that grow with their text have all the room in a focused window. */
export const InFocusedWindow = createContext(false)
export const useInFocusedWindow = (): boolean => use(InFocusedWindow)
