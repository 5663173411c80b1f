import { ADD_MARK } from './posterMarks.ts'

interface AddHereProps {
  readonly label: string
  /** In place of a plus. */
  readonly word?: string
  readonly onAdd: () => void
}

/** A small press that adds something where it stands. It neither selects nor moves what is around it. */
export function AddHere({ label, word = '+', onAdd }: AddHereProps) {
  return (
    <button
      type="button"
      className="poster-add"
      tabIndex={-1}
      title={label}
      aria-label={label}
      {...{ [ADD_MARK]: '' }}
      onClick={(press) => {
        press.stopPropagation()
        onAdd()
      }}
    >
      {word}
    </button>
  )
}
