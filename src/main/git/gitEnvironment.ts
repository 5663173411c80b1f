import { delimiter, dirname, join } from 'node:path'

/** What an inherited setting would use to send git to another repository, or to read paths as something else. */
const DROPPED: ReadonlySet<string> = new Set([
  'GIT_ALTERNATE_OBJECT_DIRECTORIES',
  'GIT_COMMON_DIR',
  'GIT_CONFIG',
  'GIT_DIR',
  'GIT_GLOB_PATHSPECS',
  'GIT_ICASE_PATHSPECS',
  'GIT_INDEX_FILE',
  'GIT_LITERAL_PATHSPECS',
  'GIT_NAMESPACE',
  'GIT_NOGLOB_PATHSPECS',
  'GIT_OBJECT_DIRECTORY',
  'GIT_PREFIX',
  'GIT_WORK_TREE',
  'LANGUAGE',
])

/** The person's environment for git in one folder, where git speaks English and asks nobody anything. */
export function gitEnvironment(folder: string): NodeJS.ProcessEnv {
  const inherited = Object.entries(process.env).filter(([name]) => !DROPPED.has(name.toUpperCase()))
  return {
    ...Object.fromEntries(inherited),
    ...keptIn(folder),
    LC_ALL: 'C',
    GIT_ASKPASS: '',
    // Reading what changed must not hold the lock that a commit beside it needs.
    GIT_OPTIONAL_LOCKS: '0',
    GIT_TERMINAL_PROMPT: '0',
    SSH_ASKPASS_REQUIRE: 'never',
  }
}

/** A damaged repository must not send git on to the one of a folder further up. */
function keptIn(folder: string): NodeJS.ProcessEnv {
  const above = dirname(folder)
  // A ceiling cannot be named where the path holds the character that separates ceilings.
  if (above.includes(delimiter)) return { GIT_DIR: join(folder, '.git') }
  return { GIT_CEILING_DIRECTORIES: above }
}
