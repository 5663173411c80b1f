/** A logo that comes with the app. */
export interface BuiltInLogo {
  /** Stored in models, so it never changes. */
  readonly key: string
  /** In English, whatever the person's language. */
  readonly label: string
  readonly category: string
  /** Further words by which it is found, mostly in Dutch. */
  readonly keywords: readonly string[]
  /** On a grid of 24. */
  readonly path: string
  readonly render: 'stroke' | 'fill'
}

/** Logos of one category of their own, which the app adds at its start. */
export interface LogoPack {
  readonly category: string
  readonly labelKey: string
  readonly marks: readonly BuiltInLogo[]
}

type Row = readonly [key: string, label: string, keywords: readonly string[], path: string]

/** Marks drawn as lines, in the order of their rows. */
export function lineMarks(category: string, rows: readonly Row[]): BuiltInLogo[] {
  return rows.map(([key, label, keywords, path]) => ({
    key,
    label,
    category,
    keywords,
    path,
    render: 'stroke',
  }))
}
