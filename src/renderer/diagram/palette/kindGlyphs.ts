import {
  ApplicationGlyph,
  BlockGlyph,
  ComponentGlyph,
  DomainGroupGlyph,
  PersonGlyph,
  PlatformGlyph,
  ServiceGlyph,
} from './glyphs.tsx'
import type { PaletteKey } from './paletteLabel.ts'

export const KIND_GLYPHS = {
  actor: PersonGlyph,
  application: ApplicationGlyph,
  component: ComponentGlyph,
  platform: PlatformGlyph,
  platformService: ServiceGlyph,
  buildingBlock: BlockGlyph,
  domainGroup: DomainGroupGlyph,
} satisfies Readonly<Record<PaletteKey, typeof PersonGlyph>>
