import { createContext, useContext } from 'react'

import type { ModelSession } from './modelSession/modelSession.ts'

/** Given by the screen of the open scope to everything in it. */
export const ScopeSessionContext = createContext<ModelSession | undefined>(undefined)

/** The session of the open scope, for screens that are only drawn inside one. */
export function useScopeSession(): ModelSession {
  const session = useContext(ScopeSessionContext)
  if (!session) throw new Error('no scope is open around this part of the screen')
  return session
}
