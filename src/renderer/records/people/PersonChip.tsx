import './personPicker.css'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { takeFocus } from '#renderer/kit/surfaces/takeFocus.ts'

interface PersonChipProps {
  readonly name: string
  /** Without it the person is only read. */
  readonly onRemove?: (() => void) | undefined
  readonly autoFocus?: boolean | undefined
}

/** Whoever is chosen. */
export function PersonChip({ name, onRemove, autoFocus }: PersonChipProps) {
  const { t } = useStrings()
  return (
    <span ref={autoFocus ? takeFocus : undefined} tabIndex={-1} className="people-chip">
      {name}
      {onRemove && (
        <button type="button" aria-label={t('kit.picker.remove', { name })} onClick={onRemove}>
          <CloseIcon size={12} />
        </button>
      )}
    </span>
  )
}
