import type { Element } from '#renderer/model/elements/element.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'
import { hostingOf } from '#renderer/model/relations/hosting.ts'

import { modelNow } from './relationsNow.ts'

export interface DerivedPlatformAspect {
  readonly status: 'managed' | 'none' | 'partial'
  /** The platforms that it comes from. */
  readonly note: string
}

/** How an element does on its platform, as long as nobody has said so. */
export function derivedPlatformAspect(
  { id, kind, aspects }: Element,
  model: StoredModel,
): DerivedPlatformAspect | undefined {
  const platforms = model.elements.filter((element) => element.kind === 'platform')
  const mayRun = kind === 'application' || kind === 'component'
  if (!mayRun || aspects?.['platform'] || platforms.length === 0) return undefined

  const { platformIds } = hostingOf(modelNow(model), id)
  const hosting = platforms.filter((platform) => platformIds.includes(platform.id))
  if (hosting.length === 0) return { status: 'none', note: '' }
  const inside = hosting.filter(({ outside }) => outside !== true)
  const named = inside.length > 0 ? inside : hosting
  return {
    status: inside.length > 0 ? 'managed' : 'partial',
    note: named.map(({ name }) => name).join(', '),
  }
}
