import { useEffect, useMemo } from 'react'

import { deriveAccent } from '#renderer/kit/theme/accentShades.ts'
import type { AccentShades } from '#renderer/kit/theme/tokenVariables.ts'

import type { Diagnostics } from '../sources/shell.ts'

/** The shades in the colour of the source; nothing where it has none, or one that would not read. */
export function useAccentShades(
  accent: string | undefined,
  diagnostics: Pick<Diagnostics, 'report'>,
): AccentShades | undefined {
  const derived = useMemo(() => (accent === undefined ? undefined : deriveAccent(accent)), [accent])

  useEffect(() => {
    if (!derived || derived.ok) return
    const message = `the source's accent was refused: ${derived.why}`
    diagnostics.report({ level: 'warn', where: 'source', message })
  }, [derived, diagnostics])

  return derived?.ok ? derived.shades : undefined
}
