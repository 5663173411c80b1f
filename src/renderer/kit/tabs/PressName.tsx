import './pressName.css'
import type { KeyboardEvent, RefObject } from 'react'

import { PencilIcon } from '../icons/ActIcons.tsx'
import { claimKey } from '../keys/keyClaims.ts'
import { useStrings } from '../language/useStrings.ts'
import { type Renaming, useRenaming } from './useRenaming.ts'

export interface PressNameProps extends Renaming {
  heading: 'h1' | 'h2' | 'span'
  classes: Readonly<Record<'heading' | 'press' | 'field' | 'refused', string>>
}

/** A name that is changed where it stands. */
export function PressName({ heading: Heading, classes, ...renaming }: PressNameProps) {
  const { t } = useStrings()
  const { name, onRename, movedBy } = renaming
  const { typing, start, write, commit, cancel, press, box } = useRenaming(renaming)

  if (!onRename) return <Heading className={classes.heading}>{name}</Heading>
  if (!typing) {
    // Whoever goes from heading to heading looks for the name, and not for what a press of it does.
    return (
      <Heading className={classes.heading} aria-label={Heading === 'span' ? undefined : name}>
        <button
          ref={press}
          type="button"
          className={`kit-press-name ${classes.press}`}
          aria-label={`${t('kit.panel.rename')}: ${name}`}
          onClick={start}
        >
          {name}
          <PencilIcon size={12} />
        </button>
      </Heading>
    )
  }

  const by = typing.over === name ? undefined : movedBy?.()
  return (
    <Heading className={classes.heading} data-shortcuts-ignore="">
      <NameBox
        box={box}
        className={classes.field}
        text={typing.text}
        refused={typing.refused !== undefined}
        onWrite={write}
        onCommit={commit}
        onCancel={cancel}
      />
      {typing.refused !== undefined && (
        <span role="alert" className={`kit-press-name__said ${classes.refused}`}>
          {typing.refused}
        </span>
      )}
      {typing.over !== name && (
        <span role="status" className="kit-press-name__said">
          {by
            ? t('kit.panel.renamedWhileTyping', { by, name })
            : t('kit.panel.renamedWhileTypingAnon', { name })}
        </span>
      )}
    </Heading>
  )
}

interface NameBoxProps {
  box: RefObject<HTMLTextAreaElement | null>
  className: string
  text: string
  refused: boolean
  onWrite: (text: string) => void
  onCommit: (byKey: boolean) => void
  onCancel: () => void
}

const LETTERS_A_ROW = 28

function NameBox({ box, className, text, refused, onWrite, onCommit, onCancel }: NameBoxProps) {
  const { t } = useStrings()

  function act(press: KeyboardEvent) {
    if (press.key === 'Escape') {
      claimKey(press)
      onCancel()
    } else if (press.key === 'Enter' && !press.shiftKey) {
      press.preventDefault()
      onCommit(true)
    }
  }

  return (
    <textarea
      ref={box}
      className={`kit-press-name__box ${className}`}
      aria-label={t('kit.panel.rename')}
      aria-invalid={refused || undefined}
      rows={Math.max(1, Math.ceil(text.length / LETTERS_A_ROW))}
      value={text}
      onChange={(change) => onWrite(change.target.value)}
      onBlur={() => onCommit(false)}
      onKeyDown={act}
    />
  )
}
