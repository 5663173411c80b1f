import { useEffect, useState } from 'react'

import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import { listeners } from '#shared/listeners.ts'

import type { CommandBus } from '../parts/commands.ts'
import type { HostCommands } from '../sources/shell.ts'

/** The command bus of the page. What the host's menu sends arrives on it too. */
export function useHostCommands(host: Pick<HostCommands, 'on'> | undefined): CommandBus {
  const [bus] = useState(commandBus)
  useEffect(() => host?.on(bus.send), [host, bus])
  return bus
}

export function commandBus(): CommandBus {
  const commands = listeners<AppCommand>()
  return { on: commands.add, send: commands.tell }
}
