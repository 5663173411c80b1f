import { createContext, use } from 'react'

import { NOT_YET } from '#shared/appCommands/notYet.ts'

export const NotYetContext = createContext(NOT_YET)

/** Answers whether a page or a command leads anywhere. */
export function useIsThere(): (name: string) => boolean {
  const notYet = use(NotYetContext)
  return (name) => !notYet.has(name)
}
