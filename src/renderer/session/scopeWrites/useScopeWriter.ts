import { useMemo } from 'react'

import { useShell } from '#renderer/shell/sources/useShell.ts'

import { type ScopeWriter, scopeWriter } from './scopeWriter.ts'

export function useScopeWriter({ id, path }: ScopeWriter['scope']): ScopeWriter {
  const { scopes, images } = useShell().repositories
  return useMemo(
    () => scopeWriter({ scopes, images }, { path, ...(id !== undefined && { id }) }),
    [scopes, images, id, path],
  )
}
