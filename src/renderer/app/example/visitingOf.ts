import type { Visit } from '#renderer/shell/parts/appProps.ts'
import { sourceIsAlarming } from '#renderer/shell/sources/sourceLabel.ts'

import type { BootState } from '../start/bootState.ts'
import { keepExample, keepNotNow, keepNow } from './keepExample.ts'
import { leaveExample } from './leaveExample.ts'

/** The visit under way, as the band over the screens offers it. */
export function visitingOf(page: BootState): Visit | undefined {
  const { visit } = page
  if (!visit) return undefined
  return {
    name: visit.offer.label,
    ...(visit.holdsWork && { holdsWork: true }),
    ...(visit.holdsWork && sourceIsAlarming(visit.from.shell.source) && { isOverUnkept: true }),
    onKeep: () => void keepExample(page),
    onLeave: () => void leaveExample(page),
    ...(visit.asking && {
      asking: { onKeep: () => void keepNow(page), onCancel: () => keepNotNow(page) },
    }),
  }
}
