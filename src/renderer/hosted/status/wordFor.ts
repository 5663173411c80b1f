import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Unwritten } from '#renderer/shell/notKept/useUnwritten.ts'
import { given } from '#shared/given.ts'

import { STILL_SAVING_MS } from '../notices/reaching.ts'
import type { HostedInside } from '../source/hostedInside.ts'
import { sayingFor, type WorkStanding } from './sayingFor.ts'

export interface WordFacts extends WorkStanding {
  /** The tree has not been read yet. */
  readonly reading: boolean
  readonly connected: boolean
  /** For how many milliseconds the oldest step has been on its way. */
  readonly sendingFor: number
  readonly readOnly: boolean
  /** What travels in no step, such as logos and pictures: only this page has it until it is written. */
  readonly unwritten?: Unwritten | undefined
}

/** The short word in the bar, and the sentence behind it. */
export interface WorkWord extends Told {
  readonly name: WordName
  readonly count: number
  /** In the server's own words. */
  readonly detail?: string
}

interface Told {
  readonly tone: 'busy' | 'offline' | 'problem' | 'reading' | 'saved' | 'waiting'
  /** Text keys. */
  readonly word: string
  readonly sentence: string
}

type WordName = keyof typeof WORDS

/** What each word says of one change, of several, and of none where that is another thing to say. */
const WORDS = {
  signedOut: {
    tone: 'problem',
    word: 'hosted.word.signedOutWaiting',
    one: 'hosted.says.signedOut.one',
    other: 'hosted.says.signedOut.other',
    none: { word: 'hosted.word.signedOut', sentence: 'hosted.says.signedOut.none' },
  },
  refused: {
    tone: 'problem',
    word: 'hosted.word.notTaken',
    one: 'hosted.says.refused.one',
    other: 'hosted.says.refused.other',
    none: { word: 'hosted.word.refused', sentence: 'hosted.says.refused.none' },
  },
  unsettleable: {
    tone: 'problem',
    word: 'hosted.word.notTaken',
    one: 'hosted.says.stuck.one',
    other: 'hosted.says.stuck.other',
  },
  conflict: {
    tone: 'waiting',
    word: 'hosted.word.toSettle',
    one: 'hosted.says.conflict.one',
    other: 'hosted.says.conflict.other',
  },
  notKept: {
    tone: 'waiting',
    word: 'hosted.word.notKept',
    one: 'hosted.says.notKept.one',
    other: 'hosted.says.notKept.other',
  },
  notWritten: { tone: 'problem', word: 'hosted.refusedWord', other: 'hosted.keepFailed' },
  offline: {
    tone: 'waiting',
    word: 'hosted.word.offlineWaiting',
    one: 'hosted.says.offline.one',
    other: 'hosted.says.offline.other',
    none: { tone: 'offline', word: 'hosted.word.offline', sentence: 'hosted.says.offline.none' },
  },
  held: {
    tone: 'waiting',
    word: 'hosted.word.held',
    one: 'hosted.says.held.one',
    other: 'hosted.says.held.other',
  },
  stillSaving: { tone: 'waiting', word: 'hosted.word.stillSaving', other: 'hosted.says.stillSaving' },
  saving: {
    tone: 'busy',
    word: 'hosted.word.saving',
    one: 'hosted.says.saving.one',
    other: 'hosted.says.saving.other',
  },
  connecting: { tone: 'busy', word: 'hosted.word.connecting', other: 'hosted.says.connecting' },
  readOnly: { tone: 'reading', word: 'hosted.word.readOnly', other: 'hosted.says.readOnly' },
  saved: { tone: 'saved', word: 'hosted.word.saved', other: 'hosted.says.saved' },
} as const satisfies Record<
  string,
  Omit<Told, 'sentence'> & {
    readonly one?: string
    readonly other: string
    readonly none?: Partial<Told>
  }
>

export function wordFor(facts: WordFacts): WorkWord {
  const { pending, reading, connected, sendingFor, readOnly, unwritten } = facts
  const waiting = pending.length
  const saying = sayingFor(facts)

  if (saying && saying.situation !== 'held' && saying.situation !== 'waiting') {
    return told(saying.situation, saying.count, saying.detail)
  }
  if (unwritten === 'refused' || (unwritten === 'failed' && connected)) return told('notWritten')
  if (unwritten && !connected) return told('notKept', 1)
  if (reading && waiting === 0) return told('connecting')
  if (!connected) return told('offline', waiting)
  if (saying?.situation === 'held') return told('held', saying.count)
  if (sendingFor >= STILL_SAVING_MS) return told('stillSaving', waiting)
  const underway = unwritten ? waiting + 1 : waiting
  if (underway > 0) return told('saving', underway)
  return told(readOnly ? 'readOnly' : 'saved')
}

function told(name: WordName, count = 0, detail?: string): WorkWord {
  const row: (typeof WORDS)[WordName] & { readonly one?: string; readonly none?: Partial<Told> } = WORDS[name]
  const { tone, word, one, other, none } = row
  const sentence = count === 1 && one !== undefined ? one : other
  return { ...given({ name, count, detail }), tone, word, sentence, ...(count === 0 && none) }
}

/** How the work on an opened source stands, as seen from a scope. */
export function wordOf(inside: HostedInside, scope = ROOT_SCOPE, unwritten?: Unwritten): WorkWord {
  const { reaching, readOnlyAt } = inside
  const standing = standingOf(inside)
  const first = reaching?.firstRead()
  return wordFor({
    ...standing,
    reading: first === 'reading',
    connected: inside.connected?.() !== false && first !== 'failed',
    sendingFor: reaching?.sendingFor(inside.work.pending()) ?? 0,
    readOnly: readOnlyAt?.(scope) === true,
    unwritten,
  })
}

export function standingOf({ work, notices, signedIn }: HostedInside): WorkStanding {
  const standing = signedIn?.standing()
  return {
    pending: work.pending(),
    resolutions: work.unresolved(),
    unsettleable: work.unsettleable().length,
    notKept: notices.notKept(),
    refusal: notices.refusal(),
    signedIn: standing?.asked ? standing.who !== undefined : undefined,
  }
}
