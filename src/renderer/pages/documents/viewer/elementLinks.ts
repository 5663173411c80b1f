import { createContext } from 'react'

/** Opens an element that a text links to; nothing where none can be opened. */
export const ElementLinkContext = createContext<((elementId: string) => void) | undefined>(undefined)
