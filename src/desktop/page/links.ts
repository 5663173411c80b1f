import { OPENED } from '../shellMessages.ts'
import { report } from './host.ts'

/** Tells the host of every link that would open a window or leave the application. */
export function watchLinks(): void {
  addEventListener('click', follow)
  addEventListener('auxclick', follow)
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
