import type { AspectColumn, StoredDiagram } from '../kinds/diagram.ts'
import { claimKey, slug } from '../lists/ids.ts'

/** The most characters of a column's code. */
export const ASPECT_CODE_MAX = 3

/** What a board without columns of its own shows. Labels are content, which people rename: they have no translation. */
export const DEFAULT_ASPECT_CONFIG: readonly AspectColumn[] = [
  { key: 'platform', label: 'Platform' },
  { key: 'security', label: 'Security' },
  { key: 'continuity', label: 'Continuity' },
  { key: 'support', label: 'Support' },
  { key: 'cost', label: 'Cost' },
]

/** The columns that are offered for adding. */
export const ASPECT_SUPERSET: readonly AspectColumn[] = [
  ...DEFAULT_ASPECT_CONFIG,
  { key: 'access', label: 'Access' },
  { key: 'backup', label: 'Backup' },
  { key: 'compliance', label: 'Compliance' },
  { key: 'documentation', label: 'Documentation' },
  { key: 'monitoring', label: 'Monitoring' },
  { key: 'performance', label: 'Performance' },
  { key: 'privacy', label: 'Privacy' },
]

const NO_COLUMNS: readonly AspectColumn[] = []

/** The columns of status marks that the cards of a board show. */
export function aspectConfigFor({
  aspectConfig = DEFAULT_ASPECT_CONFIG,
  showAspects,
}: Pick<StoredDiagram, 'aspectConfig' | 'showAspects'>): readonly AspectColumn[] {
  return showAspects === false ? NO_COLUMNS : aspectConfig
}

/** What stands beside a status mark: the column's own code, or one made from its label. */
export function aspectShortCode({ code, label }: AspectColumn): string {
  return code || derivedShortCode(label)
}

export function derivedShortCode(label: string): string {
  const words = label
    .normalize('NFC')
    .split(/[^\p{L}\p{M}\p{N}€]+/u)
    .filter(Boolean)
  const [word = ''] = words
  const short = words.length > 1 ? words.map((each) => each[0]).join('') : word
  return short.toUpperCase().slice(0, ASPECT_CODE_MAX)
}

/** A key that no other column has, for one that a person added. */
export function aspectKeyForLabel(label: string, taken: Iterable<string>): string {
  return claimKey(`custom-${slug(label, 'aspect')}`, new Set(taken))
}

/** The columns as they are kept; of two with one key the first stays. */
export function normaliseAspectConfig(columns: readonly AspectColumn[]): AspectColumn[] {
  const seen = new Set<string>()
  return columns.flatMap(({ key, label: typed, code: typedCode }) => {
    const label = typed.trim()
    if (label === '' || seen.has(key)) return []
    seen.add(key)
    const code = typedCode?.trim().slice(0, ASPECT_CODE_MAX)
    return [{ key, label, ...(code && { code }) }]
  })
}
