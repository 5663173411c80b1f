/** What the browser offers to tell its pages apart; each may be missing. */
export interface PageServices {
  readonly locks?: Pick<LockManager, 'query' | 'request'> | undefined
  /** Lives as long as the tab, so that a page knows which one it was before it was loaded again. */
  readonly tab?: Pick<Storage, 'getItem' | 'setItem'> | undefined
}

export interface PageIdentity {
  readonly id: string
  /** The page that this tab was before. A copied tab names one that is still open. */
  readonly before?: string
  /** That page has ended, and may only be slow to go. */
  readonly hasEnded?: true
}

const PAGE_KEY = 'tolmar.page'
const ENDED_KEY = 'tolmar.pageEnded'
const LOCK_PREFIX = 'tolmar.page:'

export function pageServices(): PageServices {
  return { locks: reached(() => navigator.locks), tab: reached(() => sessionStorage) }
}

let here: PageIdentity | undefined

/** This page, the same at every call. Its lock tells the others that it is open, for as long as it lives. */
export function pageOf({ locks, tab }: PageServices = pageServices()): PageIdentity {
  if (here) return here

  const random = Array.from(crypto.getRandomValues(new Uint8Array(8)), (byte) => (byte % 36).toString(36))
  const id = `${Date.now().toString(36)}${random.join('')}`
  const before = reached(() => tab?.getItem(PAGE_KEY)) ?? undefined
  const hasEnded = before !== undefined && reached(() => tab?.getItem(ENDED_KEY)) === before
  reached(() => tab?.setItem(PAGE_KEY, id))
  reached(() => addEventListener('pagehide', () => reached(() => tab?.setItem(ENDED_KEY, id))))
  const forLife = () => new Promise<never>(() => {})
  reached(() => locks?.request(`${LOCK_PREFIX}${id}`, forLife))?.catch(() => undefined)
  here = { id, ...(before !== undefined && { before }), ...(hasEnded && { hasEnded }) }
  return here
}

/** Which of these pages are no longer open. Where the browser cannot tell, only what this tab was before is known. */
export async function pagesGone(
  pages: ReadonlySet<string>,
  { before, hasEnded }: PageIdentity,
  services: PageServices,
): Promise<ReadonlySet<string>> {
  const open = await openPages(services)
  const gone = await Promise.all(
    [...pages].map(async (id) => {
      const goesWithin = hasEnded && id === before ? RELOADED_MS : GOING_MS
      const isGone = open ? !open.has(id) || (await isGoing(id, goesWithin, services)) : id === before
      return isGone ? [id] : []
    }),
  )
  return new Set(gone.flat())
}

/** The ids of the pages that are open; nothing where the browser cannot tell. */
async function openPages({ locks }: PageServices): Promise<ReadonlySet<string> | undefined> {
  try {
    const answer = await locks?.query()
    const names = answer?.held?.map(({ name = '' }) => name)
    return (
      names &&
      new Set(names.flatMap((name) => (name.startsWith(LOCK_PREFIX) ? [name.slice(LOCK_PREFIX.length)] : [])))
    )
  } catch {
    return undefined
  }
}

/** How long a page that is closed may still hold its lock. */
const GOING_MS = 500
/** The page before a reload is nearly always on its way out, and on a busy machine that takes longer. */
const RELOADED_MS = 3000

/** Whether a page that counts as open is on its way out. */
async function isGoing(id: string, within: number, { locks }: PageServices): Promise<boolean> {
  try {
    const signal = AbortSignal.timeout(within)
    return (await locks?.request(`${LOCK_PREFIX}${id}`, { mode: 'shared', signal }, () => true)) === true
  } catch {
    return false
  }
}

function reached<Answer>(ask: () => Answer): Answer | undefined {
  try {
    return ask()
  } catch {
    return undefined
  }
}
