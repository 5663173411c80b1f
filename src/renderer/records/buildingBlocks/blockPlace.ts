import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Place } from '#shared/places/place.ts'

const COMPARED_AT = 'at'
const PREVIEWED = 'preview'

/** Where a building block is read; with a scope its comparison there. */
export function blockPlace(id: string, comparedAt?: string): Place {
  const comparison = comparedAt === undefined ? {} : { tab: 'used', look: comparisonLook(comparedAt) }
  return { scope: ROOT_SCOPE, page: 'blocks', id, ...comparison }
}

/** The look of a block's page that shows how a scope compares its options. */
export function comparisonLook(scope: string): string {
  return new URLSearchParams({ [COMPARED_AT]: scope }).toString()
}

export function comparisonIn(look = ''): string | undefined {
  return new URLSearchParams(look).get(COMPARED_AT) ?? undefined
}

/** The look of the list of blocks that shows one over it. */
export function previewLook(id: string | undefined): string | undefined {
  return id === undefined ? undefined : new URLSearchParams({ [PREVIEWED]: id }).toString()
}

export function previewIn(look = ''): string | undefined {
  return new URLSearchParams(look).get(PREVIEWED) ?? undefined
}
