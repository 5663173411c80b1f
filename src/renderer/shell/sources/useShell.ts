import { createContext, use } from 'react'

import type { Shell } from './shell.ts'
import type { SourceProvider } from './sourceProvider.ts'

/** Where work is kept and the page runs, whole: a screen reads here whatever a source or a host may bring. */
export interface OpenShell extends Shell {
  /** What the provider of the open source has registered. */
  readonly kind: Partial<SourceProvider>
}

export const ShellContext = createContext<OpenShell | undefined>(undefined)

/** It stays the same for as long as the source is open, so that anything on the screen may read it. */
export function useShell(): OpenShell {
  const shell = use(ShellContext)
  if (!shell) throw new Error('no shell is around this part of the screen')
  return shell
}
