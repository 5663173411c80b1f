import { useEffect, useEffectEvent } from 'react'

import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'

/** Undo and redo from menus for the screens that have no command handling of their own. */
export function useScreenUndo(): void {
  const { hostControls } = useShell()
  const { commands, frame, services } = useParts()
  const { bus } = commands
  const answer = useEffectEvent(({ type }: AppCommand) => {
    if (type !== 'undo' && type !== 'redo') return
    const { screen } = frame.get()
    if (!screen || screen.kind === 'workspace' || hostControls.editInField(type)) return
    const step = screen[type]
    if (step?.can) step.run()
    else services.toasts.notify(services.s(type === 'undo' ? 'shell.nothingToUndo' : 'shell.nothingToRedo'))
  })
  useEffect(() => bus.on((command) => answer(command)), [bus])
}
