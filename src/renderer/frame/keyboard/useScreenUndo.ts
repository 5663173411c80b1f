import { useEffect, useEffectEvent } from 'react'

import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import type { FrameParts } from '../frameParts.ts'

/** Undo and redo from menus for the screens that have no command handling of their own. */
export function useScreenUndo({ commands, frame, props, services }: FrameParts): void {
  const { bus } = commands
  const answer = useEffectEvent(({ type }: AppCommand) => {
    if (type !== 'undo' && type !== 'redo') return
    const { screen } = frame.get()
    if (!screen || screen.kind === 'workspace' || props.hostControls.editInField(type)) return
    const step = screen[type]
    if (step?.can) step.run()
    else services.toasts.notify(services.s(type === 'undo' ? 'shell.nothingToUndo' : 'shell.nothingToRedo'))
  })
  useEffect(() => bus.on((command) => answer(command)), [bus])
}
