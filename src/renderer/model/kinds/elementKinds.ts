/*
 * Lists the kinds of element and derives from that one list the type, the guard for unknown values
 * and the label keys. Labels go through a translate function, with English as the default.
 */
import type { Translate } from '#shared/words/interpolate.ts'
import { MODEL_ENGLISH } from '#shared/words/modelEnglish.ts'

/** Units of the organisation are actors. */
export const ELEMENT_KINDS = [
  'actor',
  'step',
  'function',
  'process',
  'application',
  'component',
  'platform',
  'platformService',
  'buildingBlock',
] as const

export type ElementKind = (typeof ELEMENT_KINDS)[number]

/**
 * Matches exactly, so a text in other case is refused, as is anything that is not a text.
 */
export function isElementKind(value: unknown): value is ElementKind {
  return ELEMENT_KINDS.some((kind) => kind === value)
}

/** What a technology landscape draws. */
export function isTechnology({ kind }: { readonly kind: ElementKind }): boolean {
  return kind === 'platform' || kind === 'platformService'
}

/**
 * The satisfies clause stops compilation when a kind has no key here or its key does not end in
 * the kind's own name.
 */
export const KIND_LABEL_KEYS = {
  actor: 'kind.actor',
  step: 'kind.step',
  function: 'kind.function',
  process: 'kind.process',
  application: 'kind.application',
  component: 'kind.component',
  platform: 'kind.platform',
  platformService: 'kind.platformService',
  buildingBlock: 'kind.buildingBlock',
} as const satisfies { readonly [K in ElementKind]: `kind.${K}` }

export function kindLabel(kind: ElementKind, t: Translate = MODEL_ENGLISH): string {
  return t(KIND_LABEL_KEYS[kind])
}
