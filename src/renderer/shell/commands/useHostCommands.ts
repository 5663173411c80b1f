import { useEffect, useState } from 'react'

import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import type { HostProps } from '../parts/appProps.ts'
import type { CommandBus } from '../parts/commands.ts'

/** The bus of the page, onto which the host's own commands come too. */
export function useHostCommands(commands: HostProps['commands']): CommandBus {
  const [bus] = useState(commandBus)
  useEffect(() => commands?.(bus.send), [commands, bus])
  return bus
}

export function commandBus(): CommandBus {
  // Replaced and never changed, so that who hears a command is settled as it is sent.
  let listeners: readonly ((command: AppCommand) => void)[] = []
  return {
    on(listener) {
      listeners = [...listeners, listener]
      return () => {
        listeners = listeners.filter((each) => each !== listener)
      }
    },
    send: (command) => listeners.forEach((listener) => listener(command)),
  }
}
