/*
 * Turns what a double click landed on into the list of places offered for it. The kind of the
 * target decides at most one place of its own, and the target's drawings follow in the order
 * given. Nothing opens here: each entry carries a function that runs once somebody chooses it.
 */
import type { Translate } from '#shared/words/interpolate.ts'

import type { DiagramCalls } from '../editorShell/editorParts.ts'
import type { DoubleClickTarget, OfferedPlace } from '../requests/doubleClicks.ts'

interface Opening {
  readonly t: Translate
  readonly diagrams: DiagramCalls
  openDiagram(id: string): void
  openDocumentation?: ((elementId: string) => void) | undefined
}

/** The places that an element can open, its own first and then the drawings about it. */
export function placesOf(
  target: DoubleClickTarget,
  elementId: string,
  opening: Opening,
): readonly OfferedPlace[] {
  const drawings = target.drawings ?? []
  const own = ownPlace(target, elementId, opening)
  return [
    ...(own ? [own] : []),
    ...drawings.map(({ id, name }) => ({
      key: `drawing:${id}`,
      label: name,
      open: () => opening.openDiagram(id),
    })),
  ]
}

function ownPlace(
  target: DoubleClickTarget,
  elementId: string,
  { t, diagrams, openDiagram, openDocumentation }: Opening,
): OfferedPlace | undefined {
  // Without an opener the && yields undefined, so the place is left out instead of being offered
  // with nothing behind it.
  const place = (key: string, label: string, open: (() => void) | undefined) => open && { key, label, open }
  switch (target.kind) {
    case 'documentation':
      return place(
        'documentation',
        t('menu.openDocumentation'),
        openDocumentation && (() => openDocumentation(elementId)),
      )
    case 'owner':
      return place('owner', t('menu.openOwner'), target.show)
    case 'container':
      // The prefix keeps keys apart: for a diagram d1 this gives container:d1, while the same
      // diagram among the drawings has drawing:d1.
      return place(`container:${target.diagramId}`, t('menu.openContainer'), () =>
        openDiagram(target.diagramId),
      )
    case 'platformReport':
      return reportPlace('platform', 'menu.platformReport', target.platformId, diagrams.onOpenPlatformReport)
    case 'serviceReport':
      return reportPlace('service', 'menu.serviceReport', target.serviceId, diagrams.onOpenServiceReport)
    // These have no place of their own; placesOf lists them from target.drawings.
    case 'drawings':
      return undefined
  }

  function reportPlace(
    kind: string,
    label: string,
    id: string,
    open: ((id: string) => void) | undefined,
  ): OfferedPlace | undefined {
    return place(`${kind}:${id}`, t(label), open && (() => open(id)))
  }
}
