import type { ShareAnswer } from '#renderer/kit/prompts/ShareLinkDialog.tsx'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import type { Place } from '#shared/places/place.ts'

/** Menus, keys and the host put commands on it; any part of the app may listen. */
export interface CommandBus {
  on(listener: (command: AppCommand) => void): () => void
  send(command: AppCommand): void
}

export interface ShellCommands {
  readonly bus: CommandBus
  /** Of the home; empty while a scope is open, which answers the same commands itself. */
  readonly homeFiles: { current: HomeFilesDoor | undefined }
}

export interface HomeFilesDoor {
  exportWorkingFile(): void
  open(): void
  openDocument(name: string, bytes: Uint8Array): void
}

export interface ShareLink {
  readonly answer?: ShareAnswer
  share(): void
  shareTo(place: Place): void
  copy(): void
  close(): void
}
