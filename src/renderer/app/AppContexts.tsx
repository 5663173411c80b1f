import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import { type ReactNode, useMemo, useState } from 'react'

import { HindranceContext } from '#renderer/kit/dialogs/Hindrance.tsx'
import { ProblemOfferContext } from '#renderer/kit/errors/problemOffer.ts'
import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import { DensityContext } from '#renderer/kit/list/listDensity.ts'
import { HelpPlaceProvider } from '#renderer/kit/tabs/helpPlace.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import { AttachmentsProvider } from '#renderer/records/documents/AttachmentsProvider.ts'
import { sessionFolds, SessionMemoryContext } from '#renderer/shell/folds/sessionFolds.ts'
import { FrameStoreContext } from '#renderer/shell/frame/usePlace.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import { PersonNamesProvider } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { SeamWidthsContext, useSeamWidths } from '#renderer/shell/preferences/useSeamWidths.ts'
import { useViewerKeeps, ViewerKeepProvider } from '#renderer/shell/preferences/useViewerKeeps.ts'
import { type OpenShell, ShellContext } from '#renderer/shell/sources/useShell.ts'

interface AppContextsProps {
  readonly shell: OpenShell
  readonly parts: ShellParts
  readonly children: ReactNode
}

/** What screens read wherever they stand: the shell, where the person is, and what the person chose and keeps. */
export function AppContexts({ shell, parts, children }: AppContextsProps) {
  const { commands, frame, people, services } = parts
  const { bus } = commands
  const { prefs, problem, s } = services
  const seams = useSeamWidths(prefs)
  const keeps = useViewerKeeps(prefs)
  const [folds] = useState(sessionFolds)
  const names = useMemo(() => personNames(people, s), [people, s])
  const { density: chosen, chooseDensity } = prefs
  const density = useMemo(() => [chosen, chooseDensity] as const, [chosen, chooseDensity])
  const openHelp = useMemo(() => (section: string) => bus.send({ type: 'manual', section }), [bus])

  return (
    <ThemeProvider theme={prefs.theme}>
      <CssBaseline />
      <LanguageProvider language={prefs.language}>
        <ProblemOfferContext value={problem}>
          <SessionMemoryContext value={folds}>
            <SeamWidthsContext value={seams}>
              <DensityContext value={density}>
                <ViewerKeepProvider value={keeps}>
                  <PersonNamesProvider names={names}>
                    <HelpPlaceProvider value={openHelp}>
                      <ShellContext value={shell}>
                        <FrameStoreContext value={frame}>
                          <PartsContext value={parts}>
                            <HindranceContext value={shell.kind.frame?.hindrance}>
                              <AttachmentsProvider value={shell.attachments}>{children}</AttachmentsProvider>
                            </HindranceContext>
                          </PartsContext>
                        </FrameStoreContext>
                      </ShellContext>
                    </HelpPlaceProvider>
                  </PersonNamesProvider>
                </ViewerKeepProvider>
              </DensityContext>
            </SeamWidthsContext>
          </SessionMemoryContext>
        </ProblemOfferContext>
      </LanguageProvider>
    </ThemeProvider>
  )
}
