import { type ReactNode, useMemo } from 'react'

import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'

import { isLogoPicture, LogoLibraryContext } from './logoLibrary.ts'

/** Hands a scope's own logos to all that draws elements inside it. */
export function LogoLibraryProvider({
  library,
  children,
}: {
  library: readonly LogoEntry[]
  children: ReactNode
}) {
  const pictures = useMemo(() => library.filter(isLogoPicture), [library])
  return <LogoLibraryContext value={pictures}>{children}</LogoLibraryContext>
}
