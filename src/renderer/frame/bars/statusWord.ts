import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { clockTime } from '#renderer/model/days/dayWords.ts'
import type { OwnWork } from '#renderer/shell/frame/frameStore.ts'
import type { WorkspaceFacts } from '#renderer/shell/frame/screenFacts.ts'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { isNotKept, type Unwritten } from '#renderer/shell/notKept/useUnwritten.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { SaveStatus } from '#renderer/shell/sources/providerParts.ts'
import { sourceLabel } from '#renderer/shell/sources/sourceLabel.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

/** Whether the work is kept, in a few words. Without text there is nothing to say. */
export interface StatusWord {
  readonly text: string
  /** One of `STATUS_TONES`, or one that only a source knows. */
  readonly tone: string
  readonly short?: string
  /** It stands out, since the person has something to see to. */
  readonly alarm: boolean
}

/** What the word is chosen from. */
export interface StatusFacts extends Partial<
  Pick<WorkspaceFacts, 'publishesSteps' | 'savedAt' | 'sourceStatus' | 'status'>
> {
  /** False while the source is out of reach. */
  readonly connected?: boolean | undefined
  /** The source's own word, in place of the frame's. */
  readonly sourceWord?: Omit<StatusWord, 'alarm'> | undefined
  readonly own?: OwnWork | undefined
  readonly unwritten?: Unwritten | undefined
  readonly refusedWordKey?: string | undefined
  /** Where the work is kept; only of a source that no chip names. */
  readonly place?: string | undefined
  readonly transient?: boolean | undefined
  readonly visiting?: boolean | undefined
}

/** How the word stands for the work of the screen that is up. */
export function useStatusWord(unwritten: Unwritten | undefined): StatusWord {
  const { t, language } = useStrings()
  const frame = useFrameStore()
  const screen = useFrame(frame, 'screen')
  const own = useFrame(frame, 'work')
  const { kind, publishesSteps, sayings, source } = useShell()
  const { visiting } = useParts().props
  const hasChip = kind.chip?.() ?? kind.chipPanel ?? kind.chipFace
  const facts: StatusFacts = {
    ...(screen?.kind === 'workspace' && screen),
    connected: kind.connected?.(),
    sourceWord: kind.frame?.word?.(unwritten),
    own,
    unwritten,
    refusedWordKey: sayings?.refusedWordKey,
    ...(!hasChip &&
      !publishesSteps && {
        place: sourceLabel(source, t, undefined, sayings?.labelKey) || undefined,
        transient: source.transient,
        visiting: visiting !== undefined,
      }),
  }
  return keptWord(facts, language, t)
}

/** A problem always stands out, and so does work that waits for something. */
function said(text: string, tone: string, short?: string): StatusWord {
  return { text, tone, alarm: tone === 'problem' || tone === 'waiting', ...(short && { short }) }
}

const STATUS_WORDS: Partial<Record<SaveStatus, string>> = {
  conflict: 'frame.workConflict',
  'external-changed': 'frame.workChangedElsewhere',
  dirty: 'shell.notSaved',
  saving: 'shell.saving',
}

export function keptWord(facts: StatusFacts, language: Language, s: Translate): StatusWord {
  const { status, savedAt, place } = facts
  const isMoving = status === 'dirty' || status === 'saving'
  const sourceWord =
    facts.sourceWord && said(facts.sourceWord.text, facts.sourceWord.tone, facts.sourceWord.short)
  // What an editor has handed over is kept only once the scope is.
  const own = isMoving && facts.own && isHandedOver(facts.own) ? undefined : facts.own

  if (sourceWord && (sourceWord.alarm || !own)) return sourceWord
  if (isNotKept(facts.unwritten)) {
    return said(s(facts.refusedWordKey ?? 'frame.workRefused'), 'problem')
  }
  const statusKey = status && STATUS_WORDS[status]
  if (statusKey && !isMoving) return said(s(statusKey), 'problem')
  if (own) return ownWord(own, language, s)
  if (facts.connected === false) {
    return isMoving ? said(s('frame.offlineWaiting'), 'waiting') : said(s('frame.offline'), 'offline')
  }
  if (facts.transient && place && !isMoving) return said(place, facts.visiting ? 'saved' : 'waiting')
  if (!status) return said(place ?? s('frame.nothingWaiting'), 'saved')
  if (facts.publishesSteps) return stepsWord(facts, isMoving, s)
  if (statusKey) return said(s(statusKey), 'busy')
  if (savedAt !== undefined) return savedWord(savedAt, language, s)
  // An opened scope that nobody has changed is as it was read: to call that unsaved would alarm for nothing.
  return said(place ?? s(status === 'clean' ? 'frame.nothingWaiting' : 'shell.notSaved'), 'saved')
}

function stepsWord({ sourceStatus }: StatusFacts, isMoving: boolean, s: Translate): StatusWord {
  if (!sourceStatus) return said('', 'saved')
  return isMoving ? said(s('shell.stepsSending'), 'busy') : said(s('shell.stepsSent'), 'saved')
}

const isHandedOver = ({ state }: OwnWork) => state === 'saved' || state === 'clean'

/** The word of an editor that keeps its work itself. */
function ownWord({ state, savedAt }: OwnWork, language: Language, s: Translate): StatusWord {
  switch (state) {
    case 'dirty':
      return said(s('shell.notSaved'), 'busy')
    case 'saving':
      return said(s('shell.saving'), 'busy')
    case 'failed':
      return said(s('frame.ownFailed'), 'problem')
    case 'clean':
      return said(s('frame.ownClean'), 'saved')
    case 'saved':
      return savedAt === undefined ? said(s('frame.ownClean'), 'saved') : savedWord(savedAt, language, s)
  }
}

function savedWord(savedAt: number, language: Language, s: Translate): StatusWord {
  return said(s('shell.saved', { time: clockTime(new Date(savedAt), language) }), 'saved')
}

const BREAKS = [' · ', ': ', ' — ']

/** The words that must be read whole, and the rest, which may be cut short. */
export function statusHead(text: string): { readonly head: string; readonly tail: string } {
  const found = BREAKS.map((mark) => ({ mark, at: text.indexOf(mark, 1) })).filter(({ at }) => at > 0)
  const [first] = found.toSorted((one, other) => one.at - other.at)
  if (!first) return { head: text, tail: '' }
  const end = first.mark === ': ' ? first.at + 1 : first.at
  return { head: text.slice(0, end), tail: text.slice(end) }
}
