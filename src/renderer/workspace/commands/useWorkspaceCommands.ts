import { useEffect, useEffectEvent } from 'react'

import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import type { WorkspaceParts } from '../workspaceParts.ts'

type Commanded = Pick<
  WorkspaceParts,
  'document' | 'files' | 'pickers' | 'props' | 'renderer' | 'session' | 'takesSteps'
>

/** Answers the commands of menus that are about the open scope. */
export function useWorkspaceCommands({
  files,
  pickers,
  props,
  session,
  document,
  renderer,
  takesSteps,
}: Commanded): void {
  const { host, shell } = props
  const takeStep = (way: 'redo' | 'undo') => {
    if (host.ownWork() || host.controls.editInField(way)) return
    const can = way === 'undo' ? session.canUndo : session.canRedo
    if (takesSteps && can) session[way]()
    else shell.notify(shell.s(way === 'undo' ? 'shell.nothingToUndo' : 'shell.nothingToRedo'))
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
        return void document.document.forceSave()
      case 'undo':
      case 'redo':
        return takeStep(type)
      case 'deleteSelection':
      case 'exportPicture':
      case 'selectAll':
        return renderer.editorHandle.current?.[type]()
      default:
        return undefined
    }
  })
  const { commands } = host
  useEffect(() => commands((command) => answer(command)), [commands])
}
