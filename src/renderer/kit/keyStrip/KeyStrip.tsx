/*
 * Renders a legend whose values can be pressed to bring one forward. The values pass through
 * `keyValues`, which sorts them by count and sums those without room, unless `all` is set; each
 * then becomes an entry with a sample, a label and perhaps a count. Which value is pressed belongs
 * to the caller: a press is only reported, and shows once `pressed` comes back changed. The
 * component itself remembers only whether it is unfolded.
 */
import './keyStrip.css'
import { useState } from 'react'

import { Button } from '../buttons/Button.tsx'
import { IconButton } from '../buttons/IconButton.tsx'
import { guideMarks } from '../guide/guideMarks.ts'
import { CloseIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { Mark } from '../marks/Mark.tsx'
import { tokenVar } from '../theme/tokenVariables.ts'
import { type KeyStripValue, keyValues } from './keyValues.ts'

interface KeyStripProps {
  title?: string | undefined
  /**
   * Ids serve as React keys and are what a press reports, so they must be unique. Where values are
   * summed, the sum takes the id "other".
   */
  values: readonly KeyStripValue[]
  /** Every value as given, however many there are. */
  all?: boolean
  /** The value that the picture brings forward. */
  pressed?: string | undefined
  /** Nothing when the pressed value is pressed again. */
  onPress?: ((id?: string) => void) | undefined
  onKeep?: (() => void) | undefined
  onClose?: { readonly label: string; readonly press: () => void } | undefined
  note?: string | undefined
  /** In a narrow window it shows its values only when asked. */
  foldable?: boolean
  dataGuide?: string | undefined
  testId?: string | undefined
}

/** What the colours and marks of a picture mean. */
export function KeyStrip({
  title,
  values,
  all = false,
  pressed,
  onPress,
  onKeep,
  onClose,
  note,
  foldable = false,
  dataGuide,
  testId,
}: KeyStripProps) {
  const { t } = useStrings()
  const [unfolded, unfold] = useState(false)
  // `|| undefined` drops a data attribute instead of writing "false", so a selector can go by its
  // mere presence. The values stay in the markup while folded; only attributes change.
  return (
    <div
      className="kit-key"
      role="group"
      aria-label={title ?? t('kit.key.label')}
      data-foldable={foldable || undefined}
      data-unfolded={(foldable && unfolded) || undefined}
      data-guide={dataGuide}
      data-testid={testId}
      {...guideMarks.panel}
    >
      {foldable && (
        <button
          type="button"
          className="kit-key__fold"
          aria-expanded={unfolded}
          onClick={() => unfold(!unfolded)}
        >
          {t('kit.key.label')}
        </button>
      )}
      <div className="kit-key__values">
        {title && <strong className="kit-key__title">{title}</strong>}
        {(all ? values : keyValues(values, t('kit.key.other'))).map((value) => (
          <KeyValue key={value.id} value={value} isPressed={value.id === pressed} onPress={onPress} />
        ))}
        {onKeep && (
          <span className="kit-key__keep">
            <Button
              size="small"
              variant="quiet"
              data-guide="board.keepLens"
              data-testid="keep-lens"
              onClick={onKeep}
            >
              {t('kit.key.keep')}
            </Button>
          </span>
        )}
        {onClose && (
          <span className="kit-key__close">
            <IconButton size="small" label={onClose.label} onClick={onClose.press}>
              <CloseIcon size={12} />
            </IconButton>
          </span>
        )}
      </div>
      {note && <p className="kit-key__note">{note}</p>}
    </div>
  )
}

interface KeyValueProps {
  value: KeyStripValue
  isPressed: boolean
  onPress: ((id?: string) => void) | undefined
}

function KeyValue({ value, isPressed, onPress }: KeyValueProps) {
  const { id, label, count } = value
  // The space keeps label and count apart in the button's name, as in "Value 1 1". A count of 0 is
  // shown; only a missing one is left out.
  const words = (
    <>
      <Sample value={value} />
      {label}
      {count !== undefined && (
        <>
          {' '}
          <span className="kit-key__count">{count}</span>
        </>
      )}
    </>
  )
  // With nobody to hear a press, a value is plain text and offers no button.
  if (!onPress) {
    return (
      <span className="kit-key__value" data-key={id}>
        {words}
      </span>
    )
  }
  return (
    <button
      type="button"
      className="kit-key__value"
      data-key={id}
      aria-pressed={isPressed}
      onClick={() => onPress(isPressed ? undefined : id)}
    >
      {words}
    </button>
  )
}

/**
 * Takes the first that is given of `shown`, `sample` and `mark`, then a colour, with `colour`
 * before `swatch`. With none of them, as for the summed rest, no background is set and
 * `data-outline` marks the empty swatch.
 */
function Sample({ value: { shown, sample, mark, colour, swatch } }: { value: KeyStripValue }) {
  if (shown) return shown
  if (sample) return <span>{sample}</span>
  if (mark) return <Mark kind={mark} />
  const fill = colour ?? (swatch && tokenVar(swatch))
  return <span className="kit-key__swatch" data-outline={!fill || undefined} style={{ background: fill }} />
}
