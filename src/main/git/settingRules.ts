import { GitRefused } from '../files/failureKeys.ts'

/** The values of a key, in git's order: those of the person, and those of the folder. */
export interface Settings {
  readonly theirs: (key: string) => readonly string[]
  readonly folder: (key: string) => readonly string[]
}

type Neutral = string | ((settings: Settings) => string)

/** Git takes the first program that these name, or runs them all, so that none can be overridden. */
export const FIRST_VALUE: readonly RegExp[] = [
  /^core\.gitproxy$/,
  /^gc\.recentobjectshook$/,
  /^hook\./,
  /^remote\..+\.(receivepack|uploadpack)$/,
]

export const NO_TAKING_BACK: readonly RegExp[] = [/^url\..*\.(insteadof|pushinsteadof)$/]

export const EXTENSIONS: readonly string[] = [
  'noop',
  'noop-v1',
  'objectformat',
  'preciousobjects',
  'refstorage',
  'relativeworktrees',
  'worktreeconfig',
]

/** What a setting of the folder becomes when the person has none of their own. */
const NEUTRAL: readonly (readonly [RegExp, Neutral])[] = [
  [/^alias\./, ''],
  [/^branch\..+\.mergeoptions$/, ''],
  [/^commit\.gpgsign$/, 'false'],
  [/^core\.askpass$/, ''],
  [/^core\.editor$/, ':'],
  [/^core\.ignorestat$/, 'false'],
  [/^core\.pager$/, 'cat'],
  [/^core\.protect(hfs|ntfs)$/, 'true'],
  [/^core\.sshcommand$/, 'ssh'],
  [/^diff\.external$/, ''],
  [/^diff\..+\.(command|textconv)$/, ''],
  [/^(difftool|mergetool)\..+\.(cmd|path)$/, ''],
  [/^filter\..+\.(clean|process|smudge)$/, ''],
  [/^gpg\.format$/, 'openpgp'],
  [/^gpg\.(openpgp\.)?program$/, 'gpg'],
  [/^gpg\.ssh\.program$/, 'ssh-keygen'],
  [/^gpg\.x509\.program$/, 'gpgsm'],
  [/^http\.(.+\.)?cookiefile$/, ''],
  [/^http\.(.+\.)?emptyauth$/, 'auto'],
  [/^http\.(.+\.)?proxy$/, ({ theirs }) => theirs('http.proxy').at(-1) ?? ''],
  [/^http\.(.+\.)?savecookies$/, 'false'],
  [/^http\..+\.sslverify$/, ({ theirs }) => theirs('http.sslverify').at(-1) ?? 'true'],
  [/^interactive\.difffilter$/, 'cat'],
  [/^merge\..+\.driver$/, 'false'],
  [/^merge\.verifysignatures$/, 'false'],
  [/^pager\./, 'false'],
  [/^protocol\.(.+\.)?allow$/, 'user'],
  // Another strategy could keep our files and still call it merged.
  [/^pull\.twohead$/, 'recursive'],
  [/^push\.gpgsign$/, 'false'],
  [/^remote\..+\.mirror$/, 'false'],
  [/^sequence\.editor$/, ':'],
  [/^tag\.(forcesignannotated|gpgsign)$/, 'false'],
  [/^trailer\..+\.(cmd|command)$/, ''],
  [/^user\.signingkey$/, signingKey],
]

/** Sections of which git may read what the folder says, but for what has a neutral value above. */
const ALLOWED_SECTIONS =
  'add advice apply author blame branch checkout clean color column commit commitgraph committer diff difftool ' +
  'extensions feature fetch format fsck gc gitflow grep gui help i18n index init log mailinfo mailmap maintenance ' +
  'merge mergetool notes pack pull push rebase receive remotes rerere reset safe sendemail showbranch sparse ' +
  'splitindex stash status submodule svn svn-remote tag trailer transfer versionsort worktree'

const ALLOWED_IN_CORE =
  'abbrev attributesfile autocrlf bare bigfilethreshold checkroundtripencoding checkstat commentchar commentstring ' +
  'commitgraph compression createobject deltabasecachelimit eol excludesfile filemode filesreflocktimeout fscache ' +
  'fsync fsyncmethod fsyncobjectfiles hidedotfiles ignorecase logallrefupdates longpaths loosecompression ' +
  'maxtreedepth multipackindex notesref packedgitlimit packedgitwindowsize packedrefstimeout precomposeunicode ' +
  'prefersymlinkrefs preloadindex quotepath repositoryformatversion safecrlf sharedrepository sparsecheckout ' +
  'sparsecheckoutcone splitindex symlinks trustctime untrackedcache warnambiguousrefs whitespace'

const oneOf = (words: string) => `(${words.replaceAll(' ', '|')})`

const ALLOWED: readonly RegExp[] = [
  new RegExp(`^${oneOf(ALLOWED_SECTIONS)}\\.`),
  new RegExp(`^core\\.${oneOf(ALLOWED_IN_CORE)}$`),
  /^credential\.(.+\.)?(usehttppath|username)$/,
  /^gpg\.mintrustlevel$/,
  /^http\.(.+\.)?(lowspeedlimit|lowspeedtime|maxrequests|minsessions|postbuffer|version)$/,
  /^include(if\..+)?\.path$/,
  /^lfs\.(.+\.)?(access|locksverify)$/,
  /^lfs\.(batch|concurrenttransfers|fetch\w+|pushurl|repositoryformatversion|url)$/,
  /^protocol\.version$/,
  /^remote\.pushdefault$/,
  /^remote\..+\.(fetch|gh-resolved|lfspushurl|lfsurl|prune|prunetags|push|pushurl|skipdefaultupdate|skipfetchall|tagopt|url)$/,
  /^ssh\.variant$/,
  /^user\.(email|name|useconfigonly)$/,
]

/** What allowed sections hold all the same that leads git elsewhere. */
const NOT_ALLOWED: readonly RegExp[] = [
  ...NEUTRAL.map(([pattern]) => pattern),
  /^fetch\.bundle/,
  /^transfer\.bundleuri$/,
]

export const matches = (patterns: readonly RegExp[], key: string): boolean =>
  patterns.some((pattern) => pattern.test(key))

export const mayStand = (key: string): boolean => matches(ALLOWED, key) && !matches(NOT_ALLOWED, key)

export function neutralValue(settings: Settings, key: string): string | undefined {
  const neutral = NEUTRAL.find(([pattern]) => pattern.test(key))?.[1]
  return typeof neutral === 'function' ? neutral(settings) : neutral
}

const isTrue = (value: string | undefined): boolean => /^(true|yes|on|1)$/i.test(value ?? '')

export const definesFilter = ({ theirs }: Pick<Settings, 'theirs'>, name: string): boolean =>
  ['clean', 'smudge', 'process'].some((variable) => theirs(`filter.${name}.${variable}`).length > 0)

/** Without its filter a file would be kept in another form than the folder asks for. */
export function requiredFilter(settings: Settings, key: string): string {
  const name = key.slice('filter.'.length, -'.required'.length)
  if (isTrue(settings.folder(key).at(-1)) && !definesFilter(settings, name)) {
    throw new GitRefused(
      `it requires the filter ${name}, which only its own configuration defines; ` +
        'install it in your own configuration (for git-lfs: git lfs install)',
    )
  }
  return settings.theirs(key).at(-1) ?? 'false'
}

/** A key that the folder names would sign in the person's name, so the one that git itself would pick is named. */
function signingKey({ theirs, folder }: Settings): string {
  const format = (theirs('gpg.format').at(-1) ?? 'openpgp').toLowerCase()
  if (format === 'ssh') {
    if (isTrue(theirs('commit.gpgsign').at(-1)) || isTrue(theirs('tag.gpgsign').at(-1))) {
      throw new GitRefused(
        'its configuration names a signing key, and you sign with ssh and name none of your own; ' +
          'set user.signingKey in your own configuration',
      )
    }
    return ''
  }
  const [name, email] = ['user.name', 'user.email'].map((key) => folder(key).at(-1) ?? theirs(key).at(-1))
  return name && email ? `${name} <${email}>` : ''
}
