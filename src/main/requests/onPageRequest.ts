import type { AnswerOn, PageChannel } from '#bridge/channels/pageChannels.ts'

import { applicationWindows } from './applicationPages.ts'
import type { AppWindow } from './appWindow.ts'

/** Arguments come from outside and are typed only once the handler has tested them. */
export type PageHandler<Channel extends PageChannel> = (
  from: AppWindow,
  ...args: readonly unknown[]
) => AnswerOn<Channel> | Promise<AnswerOn<Channel>>

type AnyHandler = (from: AppWindow, ...args: readonly unknown[]) => unknown

const handlers = new Map<string, AnyHandler>()

/** The one door: whatever a page may ask of the host, as a request, a notice or through a hook, is registered here. */
export function onPageRequest<Channel extends PageChannel>(
  channel: Channel,
  handler: PageHandler<Channel>,
): void {
  handlers.set(channel, handler)
}

export async function answerPage(
  from: AppWindow,
  channel: string,
  ...args: readonly unknown[]
): Promise<unknown> {
  if (!applicationWindows.has(from)) throw new Error(`"${channel}" is answered to application windows only`)
  const handler = handlers.get(channel)
  if (handler === undefined) throw new Error(`nothing answers "${channel}"`)
  return handler(from, ...args)
}
