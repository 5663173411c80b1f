/*
 * Shows the state of the work as a word with a mark, the others who are here, and a press for the
 * activity. The word arrives worked out; this code picks its mark, splits it into a head and a
 * tail, and gives it a spoken copy. The presses open and close panels through togglePanel, which
 * keeps the choice as one value in the frame's place, so one panel stands at a time. useLatchLetGo
 * is apart from the drawing and reports the end of a refusal.
 */
import './safeWords.css'
import '#renderer/kit/tabs/spoken.css'
import { useEffect, useRef } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MarkKind } from '#renderer/kit/marks/drawnMarks.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import type { FrameStore } from '#renderer/shell/frame/frameStore.ts'
import { choose, useFrame, useFrameStore, usePlace, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { Faces } from './Faces.tsx'
import { type StatusWord, statusHead } from './statusWord.ts'

interface SafeWordsProps {
  readonly word: StatusWord
  readonly calm: boolean
  /** The row has nothing left to fold. */
  readonly least: boolean
  /** Whether the press of the activity stands in the row. */
  readonly activity: boolean
  readonly wordShown: boolean
}

/** Whether the work is safe, who else is here, and what was done. */
export function SafeWords({ word, calm, least, activity, wordShown }: SafeWordsProps) {
  const { t } = useStrings()
  const frame = useFrameStore()
  const facts = useFrame(frame, 'screen')
  const { panel } = usePlace()
  const at = useScopeUp()
  const { kind } = useShell()
  const isWorkspace = facts?.kind === 'workspace'
  // In a workspace the screen's own facts tell who is here; elsewhere the source is asked about
  // the scope, if it can answer. No answer becomes an empty list, for which AlsoHere draws
  // nothing.
  const names = (isWorkspace ? facts.alsoHere : kind.frame?.alsoHere?.(at)) ?? []
  return (
    <>
      {word.text && <SaveWord word={word} calm={calm} least={least} wordShown={wordShown} />}
      <AlsoHere names={names} />
      {activity && (
        <Button
          variant="quiet"
          title={t(isWorkspace && facts.activityKept ? 'shell.activityTipKept' : 'shell.activityTip')}
          aria-expanded={panel === 'activity'}
          data-guide="shell.activity"
          onClick={() => togglePanel(frame, 'activity')}
        >
          {t('shell.activity')}
        </Button>
      )}
    </>
  )
}

export function togglePanel(frame: FrameStore, panel: 'activity' | 'work'): void {
  // Reads the store at the press, so an older drawing cannot turn the toggle round. Pressing work
  // while activity is open swaps the panel; pressing it again closes it.
  choose(frame, { panel: frame.get().place.panel === panel ? undefined : panel })
}

function AlsoHere({ names }: { names: readonly string[] }) {
  const { t } = useStrings()
  if (names.length === 0) return null
  return (
    <Faces
      names={names}
      label={t('shell.alsoHere', { names: names.join(', ') })}
      testId="also-here"
      dataGuide="shell.alsoHere"
    />
  )
}

/**
 * A tone without an entry falls back to the info mark in SaveWord.
 */
const MARK_OF: Readonly<Record<string, MarkKind>> = {
  saved: 'agree',
  busy: 'partial',
  waiting: 'review',
  problem: 'fix',
  offline: 'info',
}

type SaveWordProps = Omit<SafeWordsProps, 'activity'>

function SaveWord({ word, calm, least, wordShown }: SaveWordProps) {
  const frame = useFrameStore()
  const { panel } = usePlace()
  const { text, tone, short, alarm } = word
  // While calm, the whole text is the head and no tail is drawn; otherwise statusHead splits it.
  // The full text stays in the tooltip and aria-label either way, even when wordShown is false and
  // the words are gone from the row.
  const { head, tail } = calm ? { head: text, tail: '' } : statusHead(text)
  return (
    <>
      <Tooltip title={text}>
        <button
          type="button"
          className="kit-safe"
          aria-label={text}
          aria-expanded={panel === 'work'}
          data-tone={tone}
          data-calm={calm || undefined}
          data-alarm={alarm || undefined}
          data-least={least || undefined}
          data-guide="shell.status"
          onClick={() => togglePanel(frame, 'work')}
        >
          <Mark kind={MARK_OF[tone] ?? 'info'} size={12} />
          {wordShown && (
            <span className="kit-safe__words" data-shortens={(calm && short !== undefined) || undefined}>
              <span data-head="">{head}</span>
              {tail && <span data-tail="">{tail}</span>}
            </span>
          )}
          {wordShown && calm && short && <span className="kit-safe__short">{short}</span>}
          <CaretIcon />
        </button>
      </Tooltip>
      <span role="status" className="kit-spoken">
        {/* Of every edit, whoever listens hears only how it ended. */}
        {calm && tone === 'busy' ? '' : text}
      </span>
    </>
  )
}

/** Tells the shell once that writes are no longer refused, so that the next refusal is told anew. */
export function useLatchLetGo(refusing: boolean): void {
  const { reportKept } = useParts().services
  // A ref, since a change here must not draw anything again. It starts as false, so a first
  // drawing without refusal reports nothing.
  const was = useRef(false)
  useEffect(() => {
    // Refusing true, true, false reports once, at the last step; false, true reports nothing.
    if (was.current && !refusing) reportKept('letGo')
    // Has to come after the check, or the ref would already hold the new value and no change would
    // be seen.
    was.current = refusing
  }, [refusing, reportKept])
}
