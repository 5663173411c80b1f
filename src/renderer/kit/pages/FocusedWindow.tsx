/*
 * Shows one long text in a modal, with a bar above it and an optional aside next to it. The caller
 * owns the text, the chosen view and the changed flag; held here are only whether the aside is
 * folded, whether the leave question is open and whether saving has been possible before. Cancel
 * in the bar and the modal's own close request both run through leave, which asks before changes
 * are dropped. Saving goes straight to onSave, and the window stays until the caller takes it
 * away.
 */
import './focusedWindow.css'
import Modal from '@mui/material/Modal'
import { type ReactNode, useId, useState } from 'react'

import { Button } from '../buttons/Button.tsx'
import { LeaveQuestion } from '../dialogs/DraftQuestion.tsx'
import { Hindrance } from '../dialogs/Hindrance.tsx'
import { useClosesWithPlace } from '../dialogs/useClosesWithPlace.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { halfDayIn } from '../fields/halfDayIn.ts'
import { keyClaimed } from '../keys/keyClaims.ts'
import { useStrings } from '../language/useStrings.ts'
import { InFocusedWindow } from './insideFocused.ts'
import { Segmented } from './Segmented.tsx'
import { WINDOW_BAR } from './windowBar.ts'

export type WritingView = 'write' | 'side' | 'preview'

export interface WritingViews {
  readonly value: WritingView
  readonly onChange: (view: WritingView) => void
  /** The window is wide enough for the text and its preview side by side. */
  readonly beside: boolean
}

export interface FocusedWindowProps {
  title: string
  /** The record's code. */
  number?: string | undefined
  /**
   * Wins over middle when both are given.
   */
  views?: WritingViews | undefined
  /** In place of the views. */
  middle?: ReactNode
  /**
   * Left undefined, the bar has no button for it. Folding only hides it: the content stays
   * mounted, so fields in it keep what was typed.
   */
  aside?: ReactNode
  /** The text differs from what is stored. */
  changed: boolean
  saveLabel?: string | undefined
  /** Instead of the name that follows from that of the window. */
  saveGuide?: string | undefined
  onSave: () => void
  /**
   * Why the text cannot be saved now; undefined means that it can.
   */
  saveRefused?: string | undefined
  /** Closes the window. Changes have been asked about. */
  onCancel: () => void
  /** While a save is under way nothing closes the window. */
  working?: boolean | undefined
  error?: string | undefined
  'data-guide'?: string | undefined
  children?: ReactNode
}

/** A long text alone on the screen. */
export function FocusedWindow({
  changed,
  onCancel,
  working = false,
  aside,
  children,
  'data-guide': guide,
  ...bar
}: FocusedWindowProps) {
  const titleId = useId()
  const [folded, fold] = useState(false)
  const { leave, question } = useLeave({ changed, working, onCancel })
  const lostSave = useLostSave(bar.saveRefused)
  // This path calls onCancel directly and opens no question. During a save it calls nothing and
  // gives back false.
  useClosesWithPlace(() => !working && onCancel())

  return (
    <Modal
      open
      hideBackdrop
      className="kit-modal"
      onClose={(asked: Event) => {
        // A key press that something else has already claimed must not close the window as well.
        if (!keyClaimed(asked)) leave()
      }}
    >
      <div role="dialog" aria-modal aria-labelledby={titleId} className="kit-focused" data-guide={guide}>
        <FocusedBar
          {...bar}
          error={changed && lostSave ? bar.saveRefused : bar.error}
          titleId={titleId}
          guide={guide}
          working={working}
          aside={aside === undefined ? undefined : { open: !folded, toggle: () => fold(!folded) }}
          onCancel={leave}
        />
        <Hindrance />
        <div className="kit-focused__body">
          <InFocusedWindow value>
            <div className="kit-focused__text">{children}</div>
            {aside !== undefined && (
              <aside data-folded={folded || undefined} hidden={folded}>
                {aside}
              </aside>
            )}
          </InFocusedWindow>
        </div>
        {question}
      </div>
    </Modal>
  )
}

/** Whether what could be saved a moment ago no longer can: then the reason has to be seen, and not looked for. */
function useLostSave(refused: string | undefined): boolean {
  const [couldSave, remember] = useState(refused === undefined)
  // Set during rendering, so React renders again at once; the check of couldSave keeps that from
  // looping. It never goes back to false. A window that opens with a refusal gives false; once
  // refused has been undefined, the next refusal gives true, and FocusedWindow then shows the
  // reason as an error if the text has changed.
  if (refused === undefined && !couldSave) remember(true)
  return couldSave && refused !== undefined
}

type Guarded = Required<Pick<FocusedWindowProps, 'changed' | 'onCancel'>> & { working: boolean }

/** The one way out of the window. */
function useLeave({ changed, working, onCancel }: Guarded) {
  const [asked, ask] = useState(false)
  const endDraft = useDraft(changed)

  function leave() {
    if (working) return
    if (changed) ask(true)
    else onCancel()
  }

  // The draft is ended before onCancel, so the caller closes the window with its draft already
  // given up.
  function leaveAnyway() {
    ask(false)
    endDraft()
    onCancel()
  }

  return {
    leave,
    question: <LeaveQuestion open={asked} onKeep={() => ask(false)} onLeave={leaveAnyway} />,
  }
}

interface FocusedBarProps extends Pick<
  FocusedWindowProps,
  | 'title'
  | 'number'
  | 'views'
  | 'middle'
  | 'saveLabel'
  | 'saveGuide'
  | 'onSave'
  | 'saveRefused'
  | 'error'
  | 'onCancel'
> {
  titleId: string
  guide: string | undefined
  working: boolean
  /**
   * Undefined when the window has no aside, which is different from one that is folded.
   */
  aside: { open: boolean; toggle: () => void } | undefined
}

function FocusedBar({ titleId, guide, aside, working, ...bar }: FocusedBarProps) {
  const { t } = useStrings()
  return (
    <header className={`kit-focused__bar ${WINDOW_BAR}`}>
      <div>
        <Button variant="quiet" data-guide={guide && `${guide}-cancel`} onClick={bar.onCancel}>
          {t('kit.focused.cancel')}
        </Button>
        {bar.number !== undefined && <span className="kit-code">{bar.number}</span>}
        <h1 id={titleId} title={bar.title}>
          {bar.title}
        </h1>
      </div>
      {bar.views ? <ViewChoice {...bar.views} /> : bar.middle}
      <div>
        {bar.error && (
          <span role="alert" className="kit-focused__error">
            {bar.error}
          </span>
        )}
        {aside && (
          <Button variant="quiet" aria-expanded={aside.open} onClick={aside.toggle}>
            {t('kit.focused.aside')}
          </Button>
        )}
        <Button
          variant="primary"
          working={working}
          reason={bar.saveRefused}
          data-guide={bar.saveGuide ?? (guide && `${guide}-save`)}
          // A day that holds the answer back has to be seen.
          onClickCapture={({ currentTarget }) => {
            // Runs in the capture phase, before the click reaches onSave, and searches the whole
            // window because the day may stand in the folded aside. Only an aside that is there
            // and closed is toggled; toggling an open one would hide it.
            if (aside?.open === false && halfDayIn(currentTarget.closest('.kit-focused'))) aside.toggle()
          }}
          onClick={bar.onSave}
        >
          {bar.saveLabel ?? t('kit.focused.save')}
        </Button>
      </div>
    </header>
  )
}

/**
 * Offers two views, or three when there is room for both side by side. The value is passed on as
 * it is, so keeping it off 'side' in a narrow window is up to its owner.
 */
export function ViewChoice({ value, onChange, beside }: WritingViews) {
  const { t } = useStrings()
  return (
    <Segmented<WritingView>
      quiet
      label={t('kit.focused.views')}
      value={value}
      onChange={onChange}
      options={[
        { value: 'write', label: t('kit.focused.write') },
        ...(beside ? [{ value: 'side', label: t('kit.focused.beside') } as const] : []),
        { value: 'preview', label: t('kit.focused.preview') },
      ]}
    />
  )
}
