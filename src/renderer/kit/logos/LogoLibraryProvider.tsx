import { type ReactNode, useMemo } from 'react'

import type { LogoEntry } from '#renderer/model/scopes/scopeContent.ts'

import { isLogoOfScope, isLogoPicture, LogoLibraryContext } from './logoLibrary.ts'

/** Hands a scope's own logos to all that draws elements inside it. */
export function LogoLibraryProvider({
  library,
  children,
}: {
  library: readonly LogoEntry[]
  children: ReactNode
}) {
  const logos = useMemo(
    () => library.filter((entry) => isLogoPicture(entry) && isLogoOfScope(entry)),
    [library],
  )
  return <LogoLibraryContext value={logos}>{children}</LogoLibraryContext>
}
