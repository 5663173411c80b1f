import { type ElementKind, KIND_LABEL_KEYS } from '#renderer/model/kinds/elementKinds.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { MODEL_ENGLISH } from '#shared/words/modelEnglish.ts'

/** The kinds of element that stand on boards. */
export type PaletteKind = Exclude<ElementKind, 'step' | 'function' | 'process'>

export type PaletteKey = PaletteKind | 'domainGroup'

const PALETTE_ITEMS = {
  application: [KIND_LABEL_KEYS.application, 'paletteDescription.application'],
  component: [KIND_LABEL_KEYS.component, 'paletteDescription.component'],
  actor: [KIND_LABEL_KEYS.actor, 'paletteDescription.actor'],
  platform: [KIND_LABEL_KEYS.platform, 'paletteDescription.platform'],
  platformService: [KIND_LABEL_KEYS.platformService, 'paletteDescription.platformService'],
  buildingBlock: [KIND_LABEL_KEYS.buildingBlock, 'paletteDescription.buildingBlock'],
  domainGroup: ['kind.domainGroup', 'paletteDescription.domainGroup'],
} as const satisfies Readonly<Record<PaletteKey, readonly [labelKey: string, descriptionKey: string]>>

export function paletteLabel(key: PaletteKey, t: Translate = MODEL_ENGLISH): string {
  return t(PALETTE_ITEMS[key][0])
}

export function paletteDescription(key: PaletteKey, t: Translate): string {
  return t(PALETTE_ITEMS[key][1])
}
