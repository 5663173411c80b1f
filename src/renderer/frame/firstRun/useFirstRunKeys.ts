import { useEffect, useEffectEvent } from 'react'

import { commandKey } from '#renderer/kit/keys/keyClaims.ts'
import { modalUp } from '#renderer/kit/keys/modalUp.ts'
import type { WayIn } from '#renderer/shell/parts/appProps.ts'

import type { FrameParts } from '../frameParts.ts'

/** The few menu chords that mean something here, where no menu of the host answers them. */
export function useFirstRunKeys(
  { commands, hostMenu }: Pick<FrameParts, 'commands' | 'hostMenu'>,
  ways: readonly WayIn[],
): void {
  const hear = useEffectEvent((press: KeyboardEvent) => {
    if (!commandKey(press) || press.altKey || modalUp()) return
    const key = press.key.toLowerCase()
    if (key !== 'o' && (press.shiftKey || !['s', ','].includes(key))) return

    press.preventDefault()
    if (key !== 'o') return
    const way = ways.find(({ hostMenu: isHostWay }) => isHostWay) ?? ways[0]
    if (press.shiftKey) way?.onConnect()
    else commands.bus.send({ type: 'open' })
  })
  useEffect(() => {
    if (hostMenu) return undefined
    const listener = (press: KeyboardEvent) => hear(press)
    window.addEventListener('keydown', listener, true)
    return () => window.removeEventListener('keydown', listener, true)
  }, [hostMenu])
}
