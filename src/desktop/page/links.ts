import { OPENED } from '../shellMessages.ts'
import { report } from './host.ts'

/**
 * Tells the host of every link that would open a window or leave the application. A frame shows what strangers wrote:
 * there only the person's own press counts, whatever its scripts do.
 */
export function watchLinks(isPage: boolean): void {
  const heard = (event: MouseEvent) => {
    if (isPage || event.isTrusted) follow(event)
  }
  addEventListener('click', heard)
  addEventListener('auxclick', heard)
  if (!isPage) return
  addEventListener(OPENED, (event) => {
    if (event instanceof CustomEvent && typeof event.detail === 'string') report({ opens: event.detail })
  })
}

function follow(event: MouseEvent) {
  const link = event.composedPath().find((each) => each instanceof HTMLAnchorElement && each.href !== '')
  if (!(link instanceof HTMLAnchorElement) || event.defaultPrevented || link.hasAttribute('download')) return
  const opens =
    event.button === 1 ||
    event.ctrlKey ||
    event.metaKey ||
    event.shiftKey ||
    (link.target !== '' && !/^_(self|top|parent)$/i.test(link.target))
  const isMail = link.protocol === 'mailto:'
  if (event.button > 1 || (!opens && !isMail)) return
  event.preventDefault()
  report({ opens: link.href })
}
