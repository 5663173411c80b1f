/**
 * Pages and commands that nobody draws or answers yet. Until its line here goes, nothing offers one.
 * Whoever adds a screen takes its line away; with the last line the file goes too.
 */
export const NOT_YET: ReadonlySet<string> = new Set(['manual', 'manualHere'])
