import type { AppCommand, ThemeMode, ZoomStep } from '#shared/appCommands/appCommand.ts'

import type { Kinds } from './kinds.ts'

/** What closing the window would lose. "refused" are changes the store turned down, "draft" is for the person to judge. */
export type UnsavedState = 'clean' | 'write' | 'draft' | 'refused'

export interface CommandsRequests {
  /** The person chose to wait for the save. */
  keepWriting(): void
  /** The person chose to close without saving. */
  leaveAnyway(): void
  /** From now on this page takes the commands, those held for it first. */
  listening(): void
  reportLanguage(language: string): void
  reportScopeOpen(open: boolean, picture: boolean): void
  reportTheme(mode: ThemeMode): void
  reportUnsaved(holds: UnsavedState, refused: number): void
  zoomWindow(how: ZoomStep): void
}

export interface CommandsMessages {
  command: [command: AppCommand]
}

export const COMMANDS_KINDS: Kinds<CommandsRequests> = {
  keepWriting: 'notice',
  leaveAnyway: 'notice',
  listening: 'notice',
  reportLanguage: 'notice',
  reportScopeOpen: 'notice',
  reportTheme: 'notice',
  reportUnsaved: 'notice',
  zoomWindow: 'notice',
}
