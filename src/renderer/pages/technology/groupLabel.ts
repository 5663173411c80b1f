import type { ApplicationGroup } from '#renderer/model/technology/landscape.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export function groupLabel(
  { key, label }: Pick<ApplicationGroup, 'key' | 'label'>,
  by: 'category' | 'scope',
  t: Translate,
): string {
  if (label !== undefined) return label
  return t(key === '' && by === 'category' ? 'landscape.noCategory' : 'landscape.thisScope')
}
