declare const CORE_COMMIT: string | undefined

/** The app as people report it. The commit is written in as the pages are built; nothing else knows it. */
export const THIS_BUILD = {
  version: '4.2.0',
  core: typeof CORE_COMMIT === 'string' ? CORE_COMMIT : '',
} as const
