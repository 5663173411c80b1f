import type { Translate } from '#shared/words/interpolate.ts'

import type { StoredModel } from '../kinds/workingModel.ts'
import { planBodyTemplate } from './planBodyTemplate.ts'
import type { Replacement } from './replacementCommands.ts'

/** What a replacement writes in words, for people to write on. The plan belongs to whoever owns the first that goes. */
export function replacementWords(
  { elements }: Pick<StoredModel, 'elements'>,
  { from, to }: Pick<Replacement, 'from' | 'to'>,
  t: Translate,
): Replacement['words'] {
  const held = (id: string | undefined) => elements.find((element) => element.id === id)
  const first = held(from[0]?.elementId)
  return {
    planTitle: t('replace.planTitle', {
      from: first?.name ?? '',
      to: 'name' in to ? to.name : (held(to.elementId)?.name ?? ''),
    }),
    tapLabel: t('replace.tap'),
    shadowMilestone: t('replace.shadowMilestone'),
    cutoverMilestone: t('replace.cutoverMilestone'),
    body: planBodyTemplate(t),
    owner: first?.owner,
  }
}
