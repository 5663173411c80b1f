/*
 * What a hosted server and its clients have agreed on beyond the frames. Neither may decide it differently from the
 * other.
 */

/** The name under which a server files somebody's practice scope. */
export const FILED_AS = 'Practice'

/** Whether a scope is, or lies in, the one that a single person practises in. No scope made by name has two dashes. */
export const isPracticeScope = (scope: string): boolean => scope.startsWith('practice--')

/** Whether a right can be given on it. */
export const isGrantScope = (scope: string): boolean => /^([a-z0-9-]+(\/[a-z0-9-]+)*)?$/.test(scope)

export const FEEDBACK_ROUTES = {
  board: '/api/feedback',
  give: '/api/feedback/items',
  read: '/api/feedback/read',
  share: '/api/feedback/share',
  vote: '/api/feedback/votes',
} as const

export const FEEDBACK_KINDS = ['question', 'idea', 'problem'] as const

/** How many characters each text of some feedback may have. */
export const FEEDBACK_LIMITS = {
  title: 120,
  body: 8000,
  /** Where somebody was when they wrote it. */
  context: { build: 40, core: 64, platform: 80, language: 8, page: 80, scope: 400 },
  /** What went wrong there. */
  problem: {
    where: 120,
    key: 120,
    name: 120,
    message: 1000,
    stack: 4000,
    command: 120,
    at: 40,
    page: 80,
    scope: 400,
  },
} as const

/** What a server keeps of somebody's learning. `page` is a page that it draws itself. */
export const ME_ROUTES = {
  challenge: '/me/progress/challenge',
  figures: '/me/progress/figures.json',
  lesson: '/me/progress/lesson',
  page: '/me/progress',
  progress: '/me/progress.json',
  scoring: '/me/progress/scoring',
} as const

/** 10 MB. */
export const ATTACHMENT_MAX_BYTES = 10 * 1_048_576

/** Where a scope takes new files; the file's name stands in the query. */
export const attachmentsRoute = (scope: string): string =>
  `/api/scopes/${scope.split('/').map(encodeURIComponent).join('/')}/attachments`

export const attachmentRoute = (id: string): string => `/api/attachments/${encodeURIComponent(id)}`

export type AttachmentRefusal =
  | 'attachment.badName'
  | 'attachment.empty'
  | 'attachment.executable'
  | 'attachment.full'
  | 'attachment.noStore'
  | 'attachment.readOnly'
  | 'attachment.scopeGone'
  | 'attachment.tooLarge'

/** The status by which a server says why it did not keep a file. */
export const ATTACHMENT_STATUS: Readonly<Record<AttachmentRefusal, number>> = {
  'attachment.badName': 400,
  'attachment.empty': 411,
  'attachment.executable': 415,
  'attachment.full': 507,
  'attachment.noStore': 501,
  'attachment.readOnly': 403,
  'attachment.scopeGone': 404,
  'attachment.tooLarge': 413,
}

const LONGEST_NAME = 200

/** Kinds of files that run when they are opened, in a system or in a browser. */
const RUNS =
  /\.(apk|app|appimage|bat|cmd|com|cpl|deb|dll|dmg|exe|hta|htm|html|jar|js|jse|lnk|mjs|msi|msp|pif|pkg|ps1|reg|rpm|scr|sh|svg|svgz|url|vb|vbe|vbs|wsf|xht|xhtml|xml|xsl)$/i

export function attachmentNameRefusal(
  name: string,
): 'attachment.badName' | 'attachment.executable' | undefined {
  // A system drops dots and blanks at the end, and then the file is of another kind.
  const bare = name.replace(/[. ]+$/, '')
  // oxlint-disable-next-line no-control-regex
  if (bare !== name || name === '' || name.length > LONGEST_NAME || /[\u0000-\u001f/\\<>:"|?*]/.test(name)) {
    return 'attachment.badName'
  }
  return RUNS.test(name) ? 'attachment.executable' : undefined
}
