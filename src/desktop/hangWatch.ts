import { setTimeout as pause } from 'node:timers/promises'

import type { NewPage } from './engine.ts'

const TRIES_MS = 1000
const ANSWERS_MS = 300

/** Whether something is answered, a refusal included, before the time is over. */
async function isAnswered(answer: Promise<unknown>, within: number): Promise<boolean> {
  const answered = succeeds(answer).then(() => true)
  return Promise.race([answered, pause(within, false, { ref: false })])
}

export interface Watched {
  /** In milliseconds. */
  readonly patience: number
  readonly isGone: () => boolean
  readonly hasCrashed: () => boolean
  readonly ping: () => Promise<unknown>
  readonly page: () => NewPage
  /** True where the window is to stay: then nobody can close it until its page answers, or the host ends it. */
  readonly hangs: () => boolean
  /** A window that was to stay has a page that answers, or has crashed. */
  readonly answersStill: () => void
  /** The page answers again, or has crashed meanwhile, and is spoken to by this session. */
  readonly answers: (page: NewPage) => Promise<void>
}

/**
 * Lets go of a page that hangs: the engine ends a window whose page does not answer, but only while nobody is
 * attached to it, and the person could not close it otherwise.
 */
export async function watchForHanging(watched: Watched): Promise<void> {
  const { patience, isGone, ping, page, hangs, answersStill, answers } = watched
  while (!isGone()) {
    await pause(patience, undefined, { ref: false })
    if (isGone() || (await isAnswered(ping(), patience)) || isGone()) continue
    let again: NewPage | undefined = page()
    if (hangs()) {
      await answersMeanwhile(watched)
      answersStill()
      continue
    }
    do again = await answering(again, watched)
    while (again && !(await succeeds(answers(again))))
  }
}

async function answersMeanwhile({ isGone, hasCrashed, ping }: Watched): Promise<void> {
  const answer = ping()
  while (!isGone() && !hasCrashed() && !(await isAnswered(answer, TRIES_MS)));
}

function succeeds(act: Promise<unknown>): Promise<boolean> {
  return act.then(
    () => true,
    () => false,
  )
}

async function answering(
  page: NewPage,
  { isGone, hasCrashed }: Pick<Watched, 'isGone' | 'hasCrashed'>,
): Promise<NewPage | undefined> {
  const { pipe, session } = page
  const targetId = session.target?.targetId
  pipe.browser.tell('Target.detachFromTarget', { sessionId: session.id })
  while (!isGone()) {
    await pause(TRIES_MS, undefined, { ref: false })
    const attached = await pipe.browser
      .send('Target.attachToTarget', { targetId, flatten: true })
      .catch(() => undefined)
    const tried = attached && pipe.session(attached.sessionId)
    if (!tried) return undefined
    // The host can at least put another page in the place of one that has crashed.
    if (hasCrashed() || (await isAnswered(tried.send('Runtime.evaluate', { expression: '1' }), ANSWERS_MS)))
      return { ...page, session: tried }
    pipe.browser.tell('Target.detachFromTarget', { sessionId: tried.id })
  }
  return undefined
}
