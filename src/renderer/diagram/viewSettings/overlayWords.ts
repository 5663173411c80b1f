/*
 * Puts into words what a board is coloured by and what each colour band stands for. Names from the
 * data are shown as they are; the rest goes through the translator.
 */
import type { AspectColumn } from '#renderer/model/kinds/diagram.ts'
import type { ColourBand } from '#renderer/model/technology/colourBands.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ASPECT_STATUS_LABEL } from '../cards/aspectStatuses.ts'
import { phaseLabelKey } from '../cards/lifecycleLegend.ts'

/** What a board can be coloured by, beside one element or an aspect. */
export const COLOUR_BY_LABEL: Readonly<Record<string, string>> = {
  platform: 'overlay.platform',
  technologyLifecycle: 'overlay.technologyLifecycle',
  lifecycle: 'overlay.lifecycle',
  category: 'overlay.category',
  owner: 'overlay.owner',
  vendor: 'overlay.vendor',
  technology: 'overlay.technology',
}

/** What the cards are coloured by, in words. */
export function overlayTitle(
  colourBy: string,
  columns: readonly AspectColumn[],
  t: Translate,
  bands: readonly ColourBand[],
): string {
  // 'one:zeta' gives the question 'one' and the id 'zeta', and an id may itself hold a colon. A
  // plain word such as 'owner' does not match, which leaves both undefined and leads to the last
  // return.
  const [, question, id] = /^(one|aspect):(.*)$/s.exec(colourBy) ?? []
  if (question === 'one') return bands.find(({ key }) => key === id)?.name ?? t('overlay.one')
  // An aspect whose column is not found shows its bare key.
  if (question === 'aspect') return columns.find(({ key }) => key === id)?.label ?? id ?? ''
  return t(COLOUR_BY_LABEL[colourBy] ?? colourBy)
}

export function overlayBandLabel({ key, name, phase, status, faded }: ColourBand, t: Translate): string {
  // The order matters: a name wins over phase and status, and `faded` counts only where none of
  // these is set.
  if (name) return name
  if (phase) return t(phaseLabelKey(phase))
  if (status) return t(ASPECT_STATUS_LABEL[status])
  if (faded) return t('overlay.notOnIt')
  return key === 'unset' ? t('overlay.unset') : t('overlay.onNothing')
}
