import type { DesktopBridge } from '#bridge/desktopBridge.ts'

/** What the host offers this page; nothing in a browser tab. */
export function bridge(): DesktopBridge | undefined {
  return (globalThis as { readonly desktop?: DesktopBridge }).desktop
}

export const desktopFiles = () => bridge()?.files
export const desktopCommands = () => bridge()?.commands
export const desktopHistory = () => bridge()?.history
export const desktopSettings = () => bridge()?.settings
export const desktopAgent = () => bridge()?.agent
