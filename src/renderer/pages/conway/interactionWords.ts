import { INTERACTION_MODE_LABEL, type Relation } from '#renderer/model/kinds/relation.ts'
import { INTERACTION_MODES } from '#shared/vocabulary.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export const MODE_MARK = {
  collaboration: 'conway.mark.collaboration',
  service: 'conway.mark.service',
  facilitating: 'conway.mark.facilitating',
} as const satisfies { readonly [mode in keyof typeof INTERACTION_MODE_LABEL]: string }

/** How units work together, in words; empty where nothing is declared. */
export function modeWords(interactions: readonly Relation[], t: Translate): string {
  const { modes, isUnnamed } = modesOf(interactions)
  const words = modes.map((mode) => t(INTERACTION_MODE_LABEL[mode]))
  return [...words, ...(isUnnamed ? [t('conway.anInteraction')] : [])].join(', ')
}

/** The same in the letters of a small cell. */
export function modeLetters(interactions: readonly Relation[], t: Translate): string {
  const { modes, isUnnamed } = modesOf(interactions)
  return [...modes.map((mode) => t(MODE_MARK[mode])), ...(isUnnamed ? [t('conway.mark.unnamed')] : [])].join(
    '',
  )
}

function modesOf(interactions: readonly Relation[]) {
  return {
    modes: INTERACTION_MODES.filter((mode) => interactions.some((each) => each.mode === mode)),
    isUnnamed: interactions.some(({ mode }) => mode === undefined),
  }
}
