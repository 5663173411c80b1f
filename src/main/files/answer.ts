import type { PageChannel } from '#bridge/channels/pageChannels.ts'

import { log } from '../log/hostLog.ts'
import { onPageRequest, type PageHandler } from '../requests/onPageRequest.ts'
import { sayable } from './failureKeys.ts'

/** Answers one request of pages; whatever fails in the handler reaches the page as a text key. */
export function answer<Channel extends PageChannel>(channel: Channel, handler: PageHandler<Channel>): void {
  onPageRequest(channel, (from, ...args) =>
    Promise.resolve()
      .then(() => handler(from, ...args))
      .catch((cause: unknown) => {
        throw sayable(channel, cause, (line) => log('git', line))
      }),
  )
}
