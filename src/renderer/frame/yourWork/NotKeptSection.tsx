/*
 * Shows work that was not kept, with buttons to try again or to put it back, for the whole and,
 * where there are several rows, for single ones. The callers own the rows and the acts; the
 * section holds just whether a try is running and how the last one ended. Because a successful act
 * may remove the section, the focus is moved to the panel around it. A request for focus left in
 * the frame store is answered here once and then cleared.
 */
import './yourWork.css'
import { useEffect, useId, useRef, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import { refusalReason } from '#renderer/shell/notices/refusalReason.ts'

interface NotKeptRow {
  readonly key: number | string
  readonly words: string
  retry?(): Promise<boolean>
  putBack?(): void
}

interface NotKeptProps {
  /** Says that it was not kept, and why. */
  readonly said: string
  /** The why alone. */
  readonly reason: string | undefined
  readonly rows: readonly NotKeptRow[]
  /** Stands over the rows. */
  readonly lead?: string
  /** Answers whether everything has landed now. It may also fail, with a reason of its own. */
  retry(): Promise<boolean>
  putBack(): void
}

/** What was not kept, with the ways out of it. */
export function NotKeptSection({ said, reason, rows, lead, retry, putBack }: NotKeptProps) {
  const { t } = useStrings()
  const id = useId()
  const section = useRef<HTMLElement>(null)
  const main = useMainPressFocused()
  const [isTrying, setTrying] = useState(false)
  // Undefined until a try has failed, and again after one that landed. A try that answers false
  // leaves the inner reason undefined, and the message then falls back to the reason from the
  // props.
  const [still, setStill] = useState<{ readonly reason: string | undefined }>()
  // With one row its own buttons would repeat the two below, so they are left out.
  const isSeveral = rows.length > 1
  // The section goes with its last row, and the focus would go with it.
  const focusPanel = (panel = section.current?.closest<HTMLElement>('.kit-panel__body')) => panel?.focus()

  // Turns a rejected try into false with its reason, so callers need no catch. All the buttons for
  // trying share the one working state.
  async function tryAgain(again: () => Promise<boolean>): Promise<boolean> {
    setTrying(true)
    let why: string | undefined
    const hasLanded = await again().catch((cause: unknown) => {
      why = refusalReason(cause, t)
      return false
    })
    setTrying(false)
    setStill(hasLanded ? undefined : { reason: why })
    return hasLanded
  }
  async function tryAll() {
    // Looked up before the wait: once the try has landed the section may be gone, and its ref
    // would then be null.
    const panel = section.current?.closest<HTMLElement>('.kit-panel__body')
    if (await tryAgain(retry)) focusPanel(panel)
  }
  const press = (putsBack: () => void) => () => {
    // The focus moves first, while the section is still in the page to find the panel from.
    focusPanel()
    putsBack()
  }

  return (
    <section ref={section} className="kit-not-kept" aria-labelledby={id}>
      <h3 id={id}>{t('work.couldNotSave')}</h3>
      <p>
        {said} {t('work.notKeptWays')}
      </p>
      {lead && rows.length > 0 && <h4>{lead}</h4>}
      {rows.length > 0 && (
        <ul>
          {rows.map((row) => (
            <li key={row.key}>
              {row.words}
              {isSeveral && (row.retry ?? row.putBack) && (
                <div>
                  {row.retry && (
                    <Button size="small" working={isTrying} onClick={() => void tryAgain(row.retry!)}>
                      {t('common.tryAgain')}
                    </Button>
                  )}
                  {row.putBack && (
                    <Button size="small" onClick={press(row.putBack)}>
                      {t('work.putBack')}
                    </Button>
                  )}
                </div>
              )}
            </li>
          ))}
        </ul>
      )}
      <p role="status">{still && t('work.stillNotTaken', { reason: still.reason ?? reason ?? '' }).trim()}</p>
      <div>
        <Button ref={main} variant="primary" working={isTrying} onClick={() => void tryAll()}>
          {t(isSeveral ? 'work.tryAgainAll' : 'common.tryAgain')}
        </Button>
        <Button onClick={press(putBack)}>{t(isSeveral ? 'work.putBackAll' : 'work.putBack')}</Button>
      </div>
    </section>
  )
}

/** Whoever asked to see their work gets the focus on the way out of it. */
function useMainPressFocused() {
  const frame = useFrameStore()
  const asked = useFrame(frame, 'workFocus')
  const main = useRef<HTMLButtonElement>(null)
  useEffect(() => {
    // The store is asked again because another section may have taken the request in the same
    // round of effects, after this render had read it.
    if (asked === undefined || frame.get().workFocus === undefined) return
    main.current?.focus()
    frame.set({ workFocus: undefined })
  }, [asked, frame])
  return main
}
