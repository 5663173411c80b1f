import { useShell } from '#renderer/shell/sources/useShell.ts'
import { DESKTOP_APP_LINK } from '#shared/appCommands/menuTables.ts'

/** Leads to the desktop app, which has the drawing editor; nothing where the person is in it or it cannot be had. */
export function useGetDesktop(): (() => void) | undefined {
  const { hostCommands, hostControls } = useShell()
  const { href } = DESKTOP_APP_LINK
  return hostCommands || href === undefined ? undefined : () => hostControls.openExternal(href)
}
