/*
 * Lets a person pick the day as of which something is read, from suggested days or through a small
 * dialog with a date field. The caller holds the day, and undefined stands for today, so choosing
 * today calls back without a value. The menu opens the dialog by setting a flag here; the dialog
 * keeps a draft of its own and reports it on submit.
 */
import { type FormEvent, useId, useState } from 'react'

import type { DayWorth } from '#renderer/model/days/daysWorthLooking.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'

import { Button } from '../buttons/Button.tsx'
import { DateInput } from '../fields/DateInput.tsx'
import { useStrings } from '../language/useStrings.ts'
import type { MenuEntry } from '../surfaces/menuEntries.ts'
import { SurfacePopover } from '../surfaces/SurfacePopover.tsx'
import { ViewBarMenu } from './ViewBarMenu.tsx'

interface DayControlProps {
  /** The day shown; today without one. */
  readonly day?: string | undefined
  /**
   * A group without a heading is set off by a line instead.
   */
  readonly groups?: readonly { readonly heading?: string; readonly days: readonly DayWorth[] }[]
  readonly onChange: (day?: string) => void
  /**
   * Its menu entry appears only when keepLabel is given as well.
   */
  readonly onKeep?: (() => void) | undefined
  readonly keepLabel?: string | undefined
  readonly note?: string
  readonly 'data-guide'?: string
}

/** The day as of which something is read. */
export function DayControl({
  day,
  groups = [],
  onChange,
  onKeep,
  keepLabel,
  note,
  ...given
}: DayControlProps) {
  const { t, language } = useStrings()
  // Held as state, not in a ref, so that the popover is drawn again with its anchor once the
  // element exists.
  const [box, setBox] = useState<HTMLElement | null>(null)
  const [choosing, setChoosing] = useState(false)
  const entry = ({ day: each, label }: DayWorth): MenuEntry => ({
    label: formatDay(each, language),
    detail: label,
    checked: each === day,
    onSelect: () => onChange(each),
  })
  const items: readonly MenuEntry[] = [
    { label: t('kit.day.today'), checked: day === undefined, onSelect: () => onChange() },
    ...groups.flatMap(({ heading, days }) => [
      heading === undefined ? ({ line: true } as const) : { heading },
      ...pastThenComing(days, entry),
    ]),
    { line: true },
    { label: t('kit.day.choose'), onSelect: () => setChoosing(true) },
    ...(onKeep && keepLabel ? [{ line: true } as const, { label: keepLabel, onSelect: onKeep }] : []),
  ]

  return (
    <span ref={setBox} className="kit-day">
      <ViewBarMenu
        {...given}
        label={day === undefined ? t('kit.day') : t('kit.day.on', { day: formatDay(day, language) })}
        menuLabel={t('kit.day')}
        on={day !== undefined}
        items={items}
      />
      <SurfacePopover
        open={choosing}
        anchorEl={box}
        anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
        onClose={() => setChoosing(false)}
        slotProps={{
          paper: { className: 'kit-day__chooser', role: 'dialog', 'aria-label': t('kit.day.choose') },
        }}
      >
        <DayChooser
          day={day ?? ''}
          note={note}
          onChoose={(chosen) => {
            // Only a submitted day gets here; closing the popover in another way leaves the day as
            // it was.
            setChoosing(false)
            onChange(chosen)
          }}
        />
      </SurfacePopover>
    </span>
  )
}

/** A line stands for today between what was and what is to come. */
function pastThenComing(
  days: readonly DayWorth[],
  entry: (day: DayWorth) => MenuEntry,
): readonly MenuEntry[] {
  // Read once, so that both filters split at the same day and none is lost or listed twice if
  // midnight passes between them.
  const now = today()
  const past = days.filter(({ day }) => day < now).map(entry)
  // Today itself counts as coming. The comparison relies on days whose text order is calendar
  // order, as with 2025-03-09 before 2025-03-10.
  const coming = days.filter(({ day }) => day >= now).map(entry)
  // The line needs days on both sides: with today the 5th, the 3rd and the 5th are parted by it,
  // while the 5th and the 8th are not. Within each side the given order stays.
  return past.length > 0 && coming.length > 0 ? [...past, { line: true }, ...coming] : [...past, ...coming]
}

interface DayChooserProps {
  readonly day: string
  readonly note: string | undefined
  readonly onChoose: (day: string) => void
}

function DayChooser({ day: shown, note, onChoose }: DayChooserProps) {
  const { t } = useStrings()
  const id = useId()
  // The day shown only seeds the draft; a later change of that prop does not reach a chooser that
  // is already mounted.
  const [day, setDay] = useState(shown)
  const submit = (submission: FormEvent) => {
    // Without this the browser would submit the form itself and load the page anew.
    submission.preventDefault()
    // An empty field is never reported, since the caller would have no day to show.
    if (day) onChoose(day)
  }
  return (
    <form onSubmit={submit}>
      {note && <p className="kit-day__note">{note}</p>}
      <label className="kit-day__label" htmlFor={id}>
        {t('kit.day.field')}
      </label>
      <DateInput id={id} autoFocus value={day} onChange={setDay} />
      <Button type="submit" size="small" variant="primary" disabled={!day}>
        {t('kit.day.show')}
      </Button>
    </form>
  )
}
