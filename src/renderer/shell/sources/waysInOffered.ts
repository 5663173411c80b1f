import type { WayIn } from '../parts/appProps.ts'
import type { SourceDescriptor } from './providerParts.ts'
import type { Diagnostics } from './shell.ts'

/** The ways in as they are offered over the source that is open. */
export function waysInOffered(
  ways: readonly WayIn[],
  source: SourceDescriptor,
  diagnostics: Pick<Diagnostics, 'report'>,
): readonly WayIn[] {
  return ways.flatMap((way) => {
    const offer = offerOf(way, source, diagnostics)
    if (offer === null) return []
    if (!offer) return [way]
    // The first screen shows the offered label too.
    const { firstLabelKey: _firstLabelKey, ...rest } = way
    return [{ ...rest, labelKey: offer.labelKey }]
  })
}

function offerOf(way: WayIn, source: SourceDescriptor, diagnostics: Pick<Diagnostics, 'report'>) {
  try {
    return way.offer?.(source)
  } catch (cause) {
    diagnostics.report({ level: 'error', where: 'sourceOffer', message: way.kind, cause })
    return undefined
  }
}
