import type { Problem } from '#renderer/shell/notices/problemOffer.ts'
import { listeners } from '#shared/listeners.ts'
import type { FeedbackKind } from '#shared/protocol/feedbackBoard.ts'

/** They are also words of the address. */
export const FEEDBACK_TABS = ['write', 'ours', 'brackwyn'] as const

export type FeedbackTab = (typeof FEEDBACK_TABS)[number]

export const feedbackTab = (text: string | undefined): FeedbackTab =>
  FEEDBACK_TABS.find((tab) => tab === text) ?? 'write'

/** What feedback was opened for. */
interface AskedFeedback {
  readonly problem?: Problem
  readonly tab?: FeedbackTab
}

/** How a person looks at the lists. */
interface FeedbackReading {
  readonly query: string
  readonly requests: 'release' | 'votes'
  readonly items: 'newest' | 'votes'
  readonly whose: 'everyone' | 'mine'
}

/** What somebody is writing, with what they would let go along. */
export interface KeptDraft {
  readonly kind: FeedbackKind
  readonly title: string
  readonly body: string
  /** The details of the problem. */
  readonly technical: boolean
  /** The scope that they are in. */
  readonly where: boolean
  /** To the makers of the app, too. */
  readonly share: boolean
  readonly problem?: Problem
}

/** How it goes with what was sent last. Once taken it went no further, or to the makers of the app too. */
type Sending =
  | { readonly standing: 'kept' | 'shared' | 'underWay' }
  | { readonly standing: 'refused'; readonly why: string; readonly problem: Problem | undefined }

/** The one place that knows whether feedback is open, and what is being written. It lives as long as the page. */
export interface FeedbackDesk {
  /** Nothing while it is closed. */
  open(): AskedFeedback | undefined
  ask(asked?: AskedFeedback): void
  close(): void
  /** Which tab to show for the one asked for: what was sent is seen among the others, also in a panel opened since. */
  tab(asked?: FeedbackTab): FeedbackTab
  turn(tab: FeedbackTab): void
  reading(): FeedbackReading
  read(change: Partial<FeedbackReading>): void
  /** The newest draft, or that about one problem. */
  kept(problem?: Problem): KeptDraft | undefined
  /** In place of the one about the same thing; an empty one is none. */
  keep(draft: KeptDraft): void
  /** Also for a panel that was opened meanwhile. */
  sending(): Sending | undefined
  setSending(sending: Sending): void
  /** How far that went which the server has just taken. */
  taken(): 'kept' | 'shared' | undefined
  /** The person has seen what the server answered. */
  forgetAnswer(): void
  /** The server has taken the draft about this, which is to be seen among the person's own. */
  sent(standing: 'kept' | 'shared', problem?: Problem): void
  /** A button is drawn, and shows feedback in the panel beside the page. Answers how to leave. */
  seat(): () => void
  seated(): boolean
  onChange(listener: () => void): () => void
}

export function feedbackDesk(): FeedbackDesk {
  const changed = listeners()
  let open: AskedFeedback | undefined
  let tab: FeedbackTab = 'write'
  let reading: FeedbackReading = { query: '', requests: 'votes', items: 'newest', whose: 'everyone' }
  /** The newest last. */
  let drafts: readonly KeptDraft[] = []
  let sending: Sending | undefined
  const seats = new Set<object>()

  function taken() {
    const standing = sending?.standing
    return standing === 'kept' || standing === 'shared' ? standing : undefined
  }

  return {
    open: () => open,
    ask(asked = {}) {
      open = asked
      tab = asked.problem ? 'write' : (asked.tab ?? 'write')
      // Whoever reports a problem gets its form, and not what they sent before.
      if (asked.problem && taken()) sending = undefined
      changed.tell()
    },
    close() {
      if (!open) return
      open = undefined
      changed.tell()
    },
    tab: (asked = tab) => (asked === 'write' && taken() ? 'ours' : asked),
    turn(next) {
      if (next === tab) return
      tab = next
      changed.tell()
    },
    reading: () => reading,
    read(change) {
      reading = { ...reading, ...change }
      changed.tell()
    },
    kept: (problem) => (problem ? drafts.find((draft) => draft.problem === problem) : drafts.at(-1)),
    keep(draft) {
      const isWritten = draft.title.trim() !== '' || draft.body.trim() !== ''
      drafts = [...drafts.filter(({ problem }) => problem !== draft.problem), ...(isWritten ? [draft] : [])]
    },
    sending: () => sending,
    taken,
    setSending(next) {
      sending = next
      changed.tell()
    },
    forgetAnswer() {
      if (!sending || sending.standing === 'underWay') return
      sending = undefined
      changed.tell()
    },
    sent(standing, about) {
      sending = { standing }
      reading = { ...reading, whose: 'mine' }
      drafts = drafts.filter(({ problem }) => problem !== about)
      if (open?.problem && open.problem === about) open = {}
      changed.tell()
    },
    seat() {
      const seat = {}
      seats.add(seat)
      changed.tell()
      return () => {
        if (seats.delete(seat)) changed.tell()
      }
    },
    seated: () => seats.size > 0,
    onChange: changed.add,
  }
}
