import type { AnswerOn, PageChannel } from '#bridge/channels/pageChannels.ts'
import type { AppWindow, Runtime } from '#desktop/runtime.ts'

import { mayAsk } from './applicationPages.ts'

/** Arguments come from outside: each is unknown until the handler has tested it. */
export type PageHandler<Channel extends PageChannel> = (
  from: AppWindow,
  ...args: readonly unknown[]
) => AnswerOn<Channel> | Promise<AnswerOn<Channel>>

type Handler = (from: AppWindow, ...args: readonly unknown[]) => unknown

const handlers = new Map<string, Handler>()
let door: Pick<Runtime, 'handle'> | undefined

/** The one way to answer pages: requests, notices and requests to hooks are all registered here. */
export function onPageRequest<Channel extends PageChannel>(
  channel: Channel,
  handler: PageHandler<Channel>,
): void {
  handlers.set(channel, handler)
  if (door !== undefined) listenOn(door, channel)
}

export function openDoor(runtime: Pick<Runtime, 'handle'>): void {
  door = runtime
  for (const channel of handlers.keys()) listenOn(runtime, channel)
}

/** What a page is answered on a channel; anybody but an application window's own page is refused. */
export async function answerPage(from: AppWindow, channel: string, ...args: unknown[]): Promise<unknown> {
  if (!mayAsk(from)) throw new Error(`"${channel}" is answered to the application's own pages only`)
  const handler = handlers.get(channel)
  if (handler === undefined) throw new Error(`nothing answers "${channel}"`)
  return handler(from, ...args)
}

function listenOn(runtime: Pick<Runtime, 'handle'>, channel: string) {
  runtime.handle(channel, (from, ...args) => answerPage(from, channel, ...args))
}
