import { isHexColour } from '#renderer/model/elements/hexColour.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { ElementKind } from '#renderer/model/kinds/elementKinds.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

/** How the palette names what is dragged from it. */
export const PALETTE_DRAG_MIME = 'application/x-brackwyn-element-kind'

/** What the palette says of a thing beside its kind. */
export interface PaletteSeed {
  readonly name?: string
  readonly iconKey?: string
  readonly color?: string
}

export type PaletteDrop =
  | { readonly target: 'domainGroup'; readonly seed: PaletteSeed }
  | { readonly target: 'element'; readonly kind: ElementKind; readonly seed: PaletteSeed }

/**
 * What was dropped on a board. Any page can begin a drag of this type, so only what the board offers is taken, and of
 * its fields only what they may hold.
 */
export function readPaletteDrop(
  text: string,
  diagram: Pick<StoredDiagram, 'kind'>,
  allowed: readonly ElementKind[],
): PaletteDrop | undefined {
  const said = parsed(text)
  if (!isPlainRecord(said)) return undefined
  const seed = {
    ...(typeof said['name'] === 'string' && { name: said['name'] }),
    ...(typeof said['iconKey'] === 'string' && { iconKey: said['iconKey'] }),
    ...(isHexColour(said['color']) && { color: said['color'] }),
  }
  if (said['kind'] === 'domainGroup') {
    return diagram.kind === 'layer7' ? { target: 'domainGroup', seed } : undefined
  }
  const kind = allowed.find((each) => each === said['kind'])
  return kind && { target: 'element', kind, seed }
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
