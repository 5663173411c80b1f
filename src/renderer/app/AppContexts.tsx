import CssBaseline from '@mui/material/CssBaseline'
import { ThemeProvider } from '@mui/material/styles'
import { type ReactNode, useMemo, useState } from 'react'

import { ProblemOfferContext } from '#renderer/kit/errors/problemOffer.ts'
import { LanguageProvider } from '#renderer/kit/language/LanguageProvider.tsx'
import { DensityContext } from '#renderer/kit/list/listDensity.ts'
import { HelpPlaceProvider } from '#renderer/kit/tabs/helpPlace.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import { sessionFolds, SessionMemoryContext } from '#renderer/shell/folds/sessionFolds.ts'
import { type CannotKeep, UnkeptContext } from '#renderer/shell/notKept/useUnkept.ts'
import type { CommandBus } from '#renderer/shell/parts/commands.ts'
import type { ShellServices } from '#renderer/shell/parts/useShellServices.ts'
import { PersonNamesProvider } from '#renderer/shell/people/PersonNamesProvider.tsx'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'
import { SeamWidthsContext, useSeamWidths } from '#renderer/shell/preferences/useSeamWidths.ts'
import { useViewerKeeps, ViewerKeepProvider } from '#renderer/shell/preferences/useViewerKeeps.ts'
import { NOT_YET } from '#shared/appCommands/notYet.ts'

interface AppContextsProps {
  readonly services: ShellServices
  readonly bus: CommandBus
  readonly people: PeopleRegister
  readonly cannotKeep: CannotKeep | undefined
  readonly children: ReactNode
}

/** The person's choices, and what screens keep and ask for wherever they stand. */
export function AppContexts({
  services: { prefs, problem, s },
  bus,
  people,
  cannotKeep,
  children,
}: AppContextsProps) {
  const seams = useSeamWidths(prefs)
  const keeps = useViewerKeeps(prefs)
  const [folds] = useState(sessionFolds)
  const names = useMemo(() => personNames(people, s), [people, s])
  const { density: chosen, chooseDensity } = prefs
  const density = useMemo(() => [chosen, chooseDensity] as const, [chosen, chooseDensity])
  const openHelp = useMemo(
    () => (NOT_YET.has('manual') ? undefined : (section: string) => bus.send({ type: 'manual', section })),
    [bus],
  )

  return (
    <ThemeProvider theme={prefs.theme}>
      <CssBaseline />
      <LanguageProvider language={prefs.language}>
        <ProblemOfferContext value={problem}>
          <SessionMemoryContext value={folds}>
            <SeamWidthsContext value={seams}>
              <DensityContext value={density}>
                <ViewerKeepProvider value={keeps}>
                  <UnkeptContext value={cannotKeep}>
                    <PersonNamesProvider names={names}>
                      <HelpPlaceProvider value={openHelp}>{children}</HelpPlaceProvider>
                    </PersonNamesProvider>
                  </UnkeptContext>
                </ViewerKeepProvider>
              </DensityContext>
            </SeamWidthsContext>
          </SessionMemoryContext>
        </ProblemOfferContext>
      </LanguageProvider>
    </ThemeProvider>
  )
}
