export interface SyncSettings {
  readonly pullOnOpen: boolean
  readonly pushAfterSnapshot: boolean
}

/** Read from the person's settings. Only a plain yes counts, since both send or fetch work. */
export function syncSettingsOf(settings: Readonly<Record<string, unknown>>): SyncSettings {
  const { pullOnOpen, pushAfterSnapshot } = Object(settings.git) as Partial<Record<string, unknown>>
  return { pullOnOpen: pullOnOpen === true, pushAfterSnapshot: pushAfterSnapshot === true }
}
