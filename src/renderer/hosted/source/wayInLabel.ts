import type { SourceDescriptor } from '#renderer/shell/sources/providerParts.ts'
import type { PageLocation } from '#renderer/shell/sources/sourceProvider.ts'

import { openingFrom } from './openingFrom.ts'

/** How the way to a server is offered: null not at all, and by its own label where nothing is answered. */
export function wayInLabel(
  { provider, key }: SourceDescriptor,
  location: PageLocation,
  { kind, isDesktop }: { readonly kind: string; readonly isDesktop: boolean },
): { readonly labelKey: string } | null | undefined {
  const opening = openingFrom(location)
  if (!opening || 'bus' in opening) return undefined
  if (provider !== kind || key !== opening.server) return { labelKey: 'hosted.reconnect' }
  // Another server is another tab.
  return isDesktop ? { labelKey: 'hosted.switch' } : null
}
