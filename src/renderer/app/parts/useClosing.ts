import { useEffect } from 'react'

import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import type { HostProps } from '#renderer/shell/parts/appProps.ts'
import type { CommandBus } from '#renderer/shell/parts/commands.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

/** The host is closing the window: what can be sent is sent, and typed words are asked about. */
export function useClosing(bus: CommandBus, host: HostProps, refusals: WriteRefusalStore): void {
  const latest = useLatest(host)
  useEffect(
    () =>
      bus.on((command) => {
        if (command.type === 'save' || (command.type === 'closing' && command.saving)) refusals.sendUnsent()
        if (command.type !== 'closeAsked') return
        const { onLeaveAnyway, onKeepWriting } = latest.current
        leaveWithDrafts(() => onLeaveAnyway?.(), { stay: onKeepWriting })
      }),
    [bus, latest, refusals],
  )
}
