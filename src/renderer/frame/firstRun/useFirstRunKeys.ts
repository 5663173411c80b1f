/*
 * Hears the command key with O, S or a comma while the shell has no `hostCommands`. O sends `open`
 * and Shift+O connects a way in; S and the comma are merely kept from the browser.
 */
import { commandKey } from '#renderer/kit/keys/keyClaims.ts'
import { modalUp } from '#renderer/kit/keys/modalUp.ts'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** The few menu chords that mean something here, where no menu of the host answers them. */
export function useFirstRunKeys(): void {
  const { hostCommands } = useShell()
  const { commands, provider } = useParts()
  const hear = (press: KeyboardEvent) => {
    if (!commandKey(press) || press.altKey || modalUp()) return
    const key = press.key.toLowerCase()
    if (key !== 'o' && (press.shiftKey || !['s', ','].includes(key))) return

    press.preventDefault()
    if (key !== 'o') return
    // Falls back to the first way offered; with none, Shift+O does nothing more.
    const way = provider.offered.find(({ hostMenu }) => hostMenu) ?? provider.offered[0]
    if (press.shiftKey) way?.onConnect()
    else commands.bus.send({ type: 'open' })
  }
  usePageKeys('beforeControls', hear, !hostCommands)
}
