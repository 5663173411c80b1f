import { useShell } from '#renderer/shell/sources/useShell.ts'
import { DESKTOP_APP_LINK } from '#shared/appCommands/menuTables.ts'

/** Leads to the desktop app, which has the drawing editor; nothing where the person is in it. */
export function useGetDesktop(): (() => void) | undefined {
  const { hostCommands, hostControls } = useShell()
  return hostCommands ? undefined : () => hostControls.openExternal(DESKTOP_APP_LINK.href)
}
