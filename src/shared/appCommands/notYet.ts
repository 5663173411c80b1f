/**
 * Pages and commands that nobody draws or answers yet. Until its line here goes, nothing offers one.
 * Whoever adds a screen takes its line away; with the last line the file goes too.
 */
export const NOT_YET: ReadonlySet<string> = new Set([
  'blocks',
  'chart',
  'checks',
  'connectAgent',
  'conway',
  'decisions',
  'document',
  'documentation',
  'drawing',
  'manual',
  'manualHere',
  'map',
  'observations',
  'operating',
  'people',
  'plan',
  'platform',
  'principles',
  'register',
  'roadmap',
  'service',
  'settings',
  'sheet',
  'technology',
  'topics',
])
