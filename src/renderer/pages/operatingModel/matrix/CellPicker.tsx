/*
 * Draws the editing controls for one role and one responsibility: buttons that set or clear the
 * letter and, once a duty exists, a choice of certainty and a field for its source. Nothing is
 * stored here. Each render looks the duty up in the role again, and changes go out through `set`
 * for the letter and `say` for what stands beside it. A part named in `unkept` loses its control
 * and has its message printed below instead.
 */
import type { Ref } from 'react'

import { Select } from '#renderer/kit/fields/Select.tsx'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { dutyOf, raciSaid } from '#renderer/model/organisation/duties.ts'

import { CELL_LETTERS, LETTER_WORD, MARK_WORD } from './dutyWords.ts'
import { DUTY_MARKS } from './matrixView.ts'
import { SourceInput } from './SourceInput.tsx'
import type { Letters } from './useLetters.ts'

interface CellPickerProps {
  readonly ref: Ref<HTMLDivElement>
  readonly role: Role
  /** The id of the responsibility. */
  readonly responsibility: string
  readonly letters: Letters
  /** Gives the focus back to the cell. */
  readonly onDone: () => void
}

/** Writes the picked cell: its letter, how sure that is and where it was read. */
export function CellPicker({ ref, role, responsibility, letters, onDone }: CellPickerProps) {
  const { t } = useStrings()
  const { unkept, set, say } = letters
  // Written as JSON this is also the key of the source field, so picking another cell mounts a
  // fresh field and no half-typed text is carried over.
  const cell = { row: responsibility, column: role.id }
  const duty = dutyOf(role, responsibility)
  // Without a duty this stays undefined, so no letter button shows as pressed.
  const shown = duty && raciSaid(duty)
  // A/R goes once `alsoResponsible` cannot be kept; the single letters are offered regardless.
  const offered = CELL_LETTERS.filter((letter) => letter !== 'A/R' || !unkept.alsoResponsible)
  // Parts that share a message give it once, which also keeps the React keys of the lines below
  // distinct.
  const notKept = [...new Set(Object.values(unkept).filter((key) => key !== undefined))]
  return (
    <div
      ref={ref}
      className="operating-picker"
      onKeyDown={(press) => {
        // The source field claims Escape and calls `onDone` itself before the press bubbles up to
        // here; without this check it would run twice.
        if (press.key !== 'Escape' || keyClaimed(press)) return
        claimKey(press)
        onDone()
      }}
    >
      <div className="kit-segmented" role="group" aria-label={t('operating.setLetter')}>
        {offered.map((letter) => (
          <button
            key={letter}
            type="button"
            aria-label={t(LETTER_WORD[letter])}
            title={t(LETTER_WORD[letter])}
            aria-pressed={letter === shown}
            onClick={() => set(cell, letter)}
          >
            {letter}
          </button>
        ))}
        <button
          type="button"
          aria-label={t('operating.raciNone')}
          title={t('operating.raciNone')}
          onClick={() => set(cell, undefined)}
        >
          –
        </button>
      </div>
      {duty && !unkept.certainty && (
        <span className="operating-mark">
          <Select
            aria-label={t('field.certainty')}
            value={duty.certainty ?? 'unsaid'}
            options={DUTY_MARKS.map((mark) => ({ value: mark, label: t(MARK_WORD[mark]) }))}
            onChange={(chosen) =>
              say(cell, { certainty: chosen === 'confirmed' || chosen === 'assumed' ? chosen : null })
            }
          />
        </span>
      )}
      {duty && !unkept.source && (
        <SourceInput
          key={JSON.stringify(cell)}
          source={duty.source ?? ''}
          onChange={(source) => say(cell, { source: source || null })}
          onDone={onDone}
        />
      )}
      {notKept.map((key) => (
        <p key={key}>{t(key)}</p>
      ))}
      <p>{t('operating.raciLegend')}</p>
    </div>
  )
}
