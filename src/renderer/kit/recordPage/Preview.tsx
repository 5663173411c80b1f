/*
 * Shows one record of a list in a modal and lets the person step to its neighbours by arrow key or
 * by the bar's buttons. The caller owns the selection: stepping and closing only call onSelect,
 * and the new currentId comes back as a prop. Both go through the same leave function, which puts
 * the draft question in between when something is written. Keys pass through a single handler on
 * the dialog, which has to claim Escape before the modal's own handling sees it.
 */
import '../dialogs/dialogs.css'
import './preview.css'
import Modal from '@mui/material/Modal'
import { type KeyboardEvent, type ReactNode, use, useEffect, useId, useRef } from 'react'

import { Hindrance } from '../dialogs/Hindrance.tsx'
import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { leaveWithDrafts } from '../drafts/leaveWithDrafts.ts'
import { guideMarks } from '../guide/guideMarks.ts'
import { chordHeld, claimKey, keyClaimed } from '../keys/keyClaims.ts'
import { PreviewBandContext } from './previewBand.ts'
import { PreviewBar } from './PreviewBar.tsx'

export interface PreviewProps {
  /** As the list shows them now. */
  ids: readonly string[]
  /** The preview is open while there is one. */
  currentId: string | null | undefined
  /** Told nothing to close. */
  onSelect: (id: string | undefined) => void
  title: ReactNode
  kind?: ReactNode
  code?: string | undefined
  /** The list's word for its records. */
  listWord?: string | undefined
  openFull?: { readonly label?: string | undefined; readonly onPress: () => void } | undefined
  actions?: ReactNode
  next?: ReactNode
  facts?: ReactNode
  foot?: ReactNode
  size?: 'record' | 'compact' | undefined
  dataGuide?: string | undefined
  children?: ReactNode
}

/** Reads one record over its list, and steps through the others. */
export function Preview({ currentId, ...preview }: PreviewProps) {
  // An empty id closes the preview just as undefined and null do. Closing unmounts everything
  // inside, including text that was typed there.
  return currentId ? <OpenPreview {...preview} currentId={currentId} /> : null
}

/**
 * Where these have the focus, arrows move the caret or change the value, so the preview must not
 * take them.
 */
const WRITES = 'input, textarea, select, [contenteditable]:not([contenteditable="false"])'
const STEPS: Record<string, 1 | -1> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 }

function OpenPreview({ ids, currentId, onSelect, ...record }: PreviewProps & { currentId: string }) {
  const { size = 'record', dataGuide } = record
  const titleId = useId()
  const preview = useRef<HTMLDivElement>(null)
  const body = useRef<HTMLDivElement>(null)
  // The same surface goes to the DraftArea and to leaveWithDrafts, so that leaving asks about the
  // drafts written inside this preview.
  const surface = useDraftSurface()
  const readFromTop = () => {
    if (body.current) body.current.scrollTop = 0
  }
  // The body element stays mounted from one record to the next and would otherwise keep the scroll
  // position of the record before.
  useEffect(readFromTop, [currentId])

  const at = ids.indexOf(currentId)
  // Without the check for a missing record, an index of -1 plus 1 would offer the first record as
  // its next. At either end the lookup runs outside the list and gives undefined: with three ids,
  // 2 + 1 finds nothing.
  const neighbour = (step: 1 | -1) => (at < 0 ? undefined : ids[at + step])
  const leave = (go: () => void) => leaveWithDrafts(go, { surface })
  const close = () => leave(() => onSelect(undefined))
  const step = (by: 1 | -1) => {
    const id = neighbour(by)
    if (id !== undefined) leave(() => onSelect(id))
  }

  // React also bubbles events here from portals opened by the content, such as a menu drawn
  // elsewhere in the DOM. The contains check drops those, and keyClaimed drops keys that a control
  // inside has already acted on.
  function act(press: KeyboardEvent) {
    const { target } = press
    if (keyClaimed(press) || !(target instanceof Element) || !preview.current?.contains(target)) return
    const field = target.closest(WRITES)
    if (press.key === 'Escape') {
      // The modal hears the same Escape afterwards and calls onClose, which skips claimed keys.
      // Unclaimed, an Escape meant to leave a field would close the preview too.
      claimKey(press)
      return field ? preview.current.focus() : close()
    }
    const by = STEPS[press.key]
    // The key is cancelled only when there is a record to step to, so an arrow at the end of the
    // list keeps its usual effect, such as scrolling the body.
    if (field || by === undefined || chordHeld(press) || press.altKey || neighbour(by) === undefined) return
    press.preventDefault()
    step(by)
  }

  return (
    <Modal
      open
      className="kit-modal"
      disableRestoreFocus
      onClose={(asked: Event) => {
        // A press on the backdrop arrives here as well and asks about drafts like every other way
        // of closing.
        if (!keyClaimed(asked)) close()
      }}
      slotProps={{ backdrop: { className: 'kit-dialog__scrim', transitionDuration: 0 } }}
    >
      <div
        ref={preview}
        role="dialog"
        aria-modal
        aria-labelledby={titleId}
        className="kit-preview"
        data-size={size}
        data-guide={dataGuide}
        {...guideMarks.panel}
        onKeyDown={act}
      >
        <DraftArea surface={surface}>
          <PreviewBar
            {...record}
            at={at}
            total={ids.length}
            onPrevious={neighbour(-1) === undefined ? undefined : () => step(-1)}
            onNext={neighbour(1) === undefined ? undefined : () => step(1)}
            onClose={close}
            leave={leave}
          />
          <Hindrance />
          {use(PreviewBandContext)}
          <header className="kit-preview__head">
            {record.kind !== undefined && <small>{record.kind}</small>}
            <h2 id={titleId}>{record.title}</h2>
          </header>
          {record.next !== undefined && (
            // What the step changes is said at the top.
            <div className="kit-preview__next" onClick={readFromTop}>
              {record.next}
            </div>
          )}
          <div
            ref={body}
            role="region"
            aria-labelledby={titleId}
            tabIndex={0}
            className="kit-preview__body"
            data-facts={record.facts !== undefined || undefined}
          >
            <div className="kit-preview__text">{record.children}</div>
            {record.facts !== undefined && <dl>{record.facts}</dl>}
          </div>
          {record.foot !== undefined && <footer className="kit-preview__foot">{record.foot}</footer>}
        </DraftArea>
      </div>
    </Modal>
  )
}

/** One labelled fact beside a record's text. */
export function PreviewFact({ label, children }: { label: ReactNode; children?: ReactNode }) {
  // Has to be passed in the preview's facts, since a term and its description need the dl that is
  // drawn around them there.
  return (
    <div className="kit-fact">
      <dt>{label}</dt>
      <dd>{children}</dd>
    </div>
  )
}
