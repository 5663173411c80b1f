import { useEffect, useEffectEvent } from 'react'

import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'

type Commanded = Pick<
  WorkspaceParts,
  'document' | 'files' | 'pickers' | 'renderer' | 'session' | 'takesSteps'
>

/** Answers the commands of menus that are about the open scope. */
export function useWorkspaceCommands({
  files,
  pickers,
  session,
  document,
  renderer,
  takesSteps,
}: Commanded): void {
  const { hostControls } = useShell()
  const { commands, services } = useParts()
  const frame = useFrameStore()
  const pageUp = usePlaceHost()?.pageUp ?? false
  const takeStep = (way: 'redo' | 'undo') => {
    // An editor with an undo of its own answers for itself.
    if (frame.get().work !== undefined || hostControls.editInField(way)) return
    const can = way === 'undo' ? session.canUndo : session.canRedo
    if (takesSteps && can) session[way]()
    else services.toasts.notify(services.s(way === 'undo' ? 'shell.nothingToUndo' : 'shell.nothingToRedo'))
  }
  const answer = useEffectEvent((command: AppCommand) => {
    const { type } = command
    switch (type) {
      case 'export':
        return void files.saveWorkingFile()
      case 'open':
        return pickers.document.open()
      case 'openDocument':
        return void files.openDocument(command.name, command.bytes)
      case 'save':
        // A save that fails tells of itself.
        return void document.forceSave()
      case 'undo':
      case 'redo':
        return takeStep(type)
      case 'deleteSelection':
      case 'exportPicture':
      case 'selectAll':
        // Nobody sees what is selected on a board that lies under a page.
        return pageUp ? undefined : renderer.editorHandle.current?.[type]()
      default:
        return undefined
    }
  })
  const { bus } = commands
  useEffect(() => bus.on((command) => answer(command)), [bus])
}
