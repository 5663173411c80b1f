import type { HostMessages } from '#bridge/channels/pageChannels.ts'

import type { AppWindow } from './appWindow.ts'

const windows = new Set<AppWindow>()

/** The windows whose pages may ask the host; those of help, sign-in and accounts are never among them. */
export const applicationWindows: ReadonlySet<AppWindow> = windows

/** Answers what to call when the window has closed. */
export function admitWindow(window: AppWindow): () => void {
  windows.add(window)
  return () => void windows.delete(window)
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
  for (const window of windows) window.send(channel, ...args)
}
