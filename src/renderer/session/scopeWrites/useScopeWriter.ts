import { useMemo } from 'react'

import type { ImageRepository, ScopeRepository } from '#renderer/model/repositories/repositories.ts'

import { type ScopeWriter, scopeWriter } from './scopeWriter.ts'

export function useScopeWriter(
  scopes: ScopeRepository,
  images: ImageRepository,
  { id, path }: ScopeWriter['scope'],
): ScopeWriter {
  return useMemo(
    () => scopeWriter({ scopes, images }, { path, ...(id !== undefined && { id }) }),
    [scopes, images, id, path],
  )
}
