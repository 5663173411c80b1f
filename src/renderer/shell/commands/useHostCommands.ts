import { useEffect, useState } from 'react'

import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import { listeners } from '#shared/listeners.ts'

import type { HostProps } from '../parts/appProps.ts'
import type { CommandBus } from '../parts/commands.ts'

/** The command bus of the page. What the host's menu sends arrives on it too. */
export function useHostCommands(commands: HostProps['commands']): CommandBus {
  const [bus] = useState(commandBus)
  useEffect(() => commands?.(bus.send), [commands, bus])
  return bus
}

export function commandBus(): CommandBus {
  const commands = listeners<AppCommand>()
  return { on: commands.add, send: commands.tell }
}
