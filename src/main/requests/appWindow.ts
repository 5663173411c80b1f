/** What the door needs of a window. */
export interface AppWindow {
  send(channel: string, ...args: readonly unknown[]): void
}
