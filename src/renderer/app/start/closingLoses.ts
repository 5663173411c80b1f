import { draftHeld, watchDrafts } from '#renderer/kit/drafts/heldDrafts.ts'
import type { ClosingTold } from '#renderer/shell/parts/appProps.ts'
import type { SourceDescriptor } from '#renderer/shell/sources/providerParts.ts'
import type { HostCommands } from '#renderer/shell/sources/shell.ts'
import { sourceProvider } from '#renderer/shell/sources/sourceProvider.ts'

/** Knows what the page holds that closing or reloading it would lose, and tells the host. */
export interface ClosingLoses extends ClosingTold {
  mayReload(source: SourceDescriptor): boolean
}

export function closingLoses(commands: Pick<HostCommands, 'reportUnsaved'> | undefined): ClosingLoses {
  let isUnsaved = false
  let refused = 0

  // The host lets the page write what it can; what was refused, or is only typed, is for the person to judge.
  const state = () => {
    if (isUnsaved) return 'write'
    if (refused > 0) return 'refused'
    return draftHeld() ? 'draft' : 'clean'
  }
  const tell = () => commands?.reportUnsaved(state(), refused)
  if (commands) watchDrafts(tell)

  return {
    onUnsavedWork(holds) {
      isUnsaved = holds
      tell()
    },
    onRefusedWork(count) {
      refused = count
      tell()
    },
    mayReload: (source) =>
      state() === 'clean' &&
      !source.transient &&
      sourceProvider(source.provider)?.frame?.mayReload?.() !== false,
  }
}
