import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { ADD_MARK } from '../../poster/posterMarks.ts'

interface FoldPressProps {
  /** Of what folds. */
  readonly name: string
  readonly isFolded: boolean
  readonly onFold: () => void
  /** The keys of the rows fold as well. */
  readonly tabbed?: boolean
}

/** Folds and unfolds what lies inside something. */
export function FoldPress({ name, isFolded, onFold, tabbed = false }: FoldPressProps) {
  const { t } = useStrings()
  return (
    <button
      type="button"
      className="sheet-fold"
      tabIndex={tabbed ? undefined : -1}
      aria-expanded={!isFolded}
      aria-label={t(isFolded ? 'sheet.unfold' : 'sheet.fold', { name })}
      {...{ [ADD_MARK]: '' }}
      onClick={onFold}
    >
      <CaretIcon size={10} />
    </button>
  )
}
