import type { HostMessages } from '#bridge/channels/pageChannels.ts'
import type { AppWindow } from '#desktop/runtime.ts'

/** The address every application window loads. */
export const PAGE_ADDRESS = 'app://local/'

const windows = new Set<AppWindow>()

/** The windows whose pages may ask the host; those of help, sign-in and accounts are never among them. */
export const applicationWindows: ReadonlySet<AppWindow> = windows

export function admitWindow(window: AppWindow): void {
  windows.add(window)
  window.on('closed', () => windows.delete(window))
}

export function mayAsk(window: AppWindow): boolean {
  return windows.has(window) && window.address.startsWith(PAGE_ADDRESS)
}

/** The page the person is at, else the first. */
export function frontPage(): AppWindow | undefined {
  const open = ownPages()
  return open.find((window) => window.isFocused()) ?? open[0]
}

export function tellPage<Channel extends keyof HostMessages>(
  window: AppWindow,
  channel: Channel,
  ...args: HostMessages[Channel]
): void {
  window.send(channel, ...args)
}

export function tellAllPages<Channel extends keyof HostMessages>(
  channel: Channel,
  ...args: HostMessages[Channel]
): void {
  for (const window of ownPages()) tellPage(window, channel, ...args)
}

/** What is told may be secret, so only pages hear it that might ask. */
function ownPages(): AppWindow[] {
  return [...windows].filter(mayAsk)
}
