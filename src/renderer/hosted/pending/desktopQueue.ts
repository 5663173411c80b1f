import type { DesktopHosted } from '#renderer/host/desktopHosted.ts'
import { commandFromWire, commandToWire } from '#renderer/model/allCommands/wireCommand.ts'

import { type QueueStore, queueRecordIn } from './queueRecord.ts'

/** The host keeps the work in a file. As JSON it would lose the fields that a command clears. */
export function desktopQueue({ queue }: Pick<DesktopHosted, 'queue'>): QueueStore {
  return {
    async read(key) {
      const { steps } = await queue({ key })
      return commandFromWire(queueRecordIn(steps))
    },
    async write(key, record) {
      await queue({ key, steps: commandToWire(record) })
    },
  }
}
