/*
 * Draws an inline notice from the words and steps that the caller hands in; it keeps no state and
 * does not close itself, so `onClose` has to take it away.
 */
import '../readers.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'

interface ReaderNoticeProps {
  /** It says no, rather than asking. */
  readonly refused?: boolean
  /**
   * Each line doubles as its own React key, so no two lines of one notice may be equal.
   */
  readonly lines: readonly string[]
  /**
   * Without it only the closing button is drawn. Pressing it does not call `onClose` as well.
   */
  readonly confirm?: { readonly label: string; readonly onPress: () => void }
  readonly closeLabel: string
  readonly onClose: () => void
  readonly testId: string
}

/** Asks or refuses something right where a record is read. */
export function ReaderNotice({
  refused = false,
  lines,
  confirm,
  closeLabel,
  onClose,
  testId,
}: ReaderNoticeProps) {
  return (
    <div
      role={refused ? 'alert' : 'group'}
      className="obs-notice"
      data-tone={refused ? 'bad' : 'ask'}
      data-testid={testId}
    >
      {lines.map((line) => (
        <p key={line}>{line}</p>
      ))}
      <div>
        {confirm && (
          <Button size="small" variant="primary" data-testid={`${testId}-confirm`} onClick={confirm.onPress}>
            {confirm.label}
          </Button>
        )}
        <Button size="small" variant={refused ? 'plain' : 'quiet'} onClick={onClose}>
          {closeLabel}
        </Button>
      </div>
    </div>
  )
}
