import type { ChartLine } from '#renderer/model/organisation/chartLines.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export type LineLook = 'into' | 'loop' | 'override' | 'up' | 'vacant'

/** What matters most about a line says how it is drawn. */
export function lineLook({
  tone,
  override,
  direction,
}: Pick<ChartLine, 'direction' | 'override' | 'tone'>): LineLook {
  if (tone === 'loop') return 'loop'
  if (override) return 'override'
  return tone === 'vacant' ? 'vacant' : direction
}

/** What is said on a line; nothing of an ordinary one. */
export function lineWords(
  { tone, override, leaves }: Pick<ChartLine, 'leaves' | 'override' | 'tone'>,
  foldedIn: string | undefined,
  unitName: (id: string) => string,
  t: Translate,
): string | undefined {
  if (tone === 'loop') return t('chart.lineLoop')
  const own =
    override &&
    (override === 'person'
      ? t('chart.lineOwnPerson')
      : t('chart.lineOwnUnit', { unit: unitName(leaves.unitId) }))
  const folded = foldedIn === undefined ? undefined : t('chart.lineFoldedShort', { unit: unitName(foldedIn) })
  const after = tone === 'vacant' ? t('chart.lineVacant') : folded
  return [own, after].filter(Boolean).join(' · ') || undefined
}
