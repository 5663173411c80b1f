import type { UnsavedState } from '#bridge/channels/commands.ts'
import { isThemeMode, type ThemeMode } from '#shared/appCommands/appCommand.ts'
import { type Language, languageFrom } from '#shared/words/languages.ts'

import { onPageRequest } from '../requests/onPageRequest.ts'
import type { CommandStream } from '../windows/sendCommand.ts'
import type { MainWindow } from './mainWindow.ts'
import type { OpenedDocuments } from './openedDocuments.ts'

export interface ReportHost {
  readonly window: Pick<MainWindow, 'guardOf'>
  readonly commands: CommandStream
  readonly documents: OpenedDocuments
  readonly themeSaid: (mode: ThemeMode) => void
  readonly languageSaid: (language: Language) => void
  readonly scopeSaid: (open: { readonly scope: boolean; readonly picture: boolean }) => void
}

const HOLDS: readonly UnsavedState[] = ['clean', 'write', 'draft', 'refused']
const ZOOMS = ['home', 'in', 'out'] as const

/** Hears what pages say of themselves. A word the host does not know changes nothing. */
export function hearPages(host: ReportHost): void {
  const { window, commands, documents } = host

  onPageRequest('commands:keepWriting', (from) => window.guardOf(from)?.keepWriting())
  onPageRequest('commands:leaveAnyway', (from) => window.guardOf(from)?.leaveAnyway())
  onPageRequest('commands:listening', async (from) => {
    commands.heardBy(from)
    await documents.heard()
  })
  onPageRequest('commands:reportLanguage', (_, said) => {
    const language = languageFrom(said)
    if (language) host.languageSaid(language)
  })
  onPageRequest('commands:reportScopeOpen', (_, open, picture) =>
    host.scopeSaid({ scope: open === true, picture: picture === true }),
  )
  onPageRequest('commands:reportTheme', (_, mode) => {
    if (isThemeMode(mode)) host.themeSaid(mode)
  })
  onPageRequest('commands:reportUnsaved', (from, said, refused) => {
    const holds = HOLDS.find((each) => each === said)
    if (holds) window.guardOf(from)?.reportUnsaved(holds, typeof refused === 'number' ? refused : 0)
  })
  onPageRequest('commands:zoomWindow', (from, said) => {
    const how = ZOOMS.find((each) => each === said)
    if (how) from.zoom(how)
  })
  onPageRequest('window:isFullScreen', (from) => from.isFullScreen())
}
