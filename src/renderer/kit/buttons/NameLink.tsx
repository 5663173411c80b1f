import './link.css'

interface NameLinkProps {
  readonly name: string
  /** Where it leads, if the name alone does not say. */
  readonly title?: string | undefined
  readonly onPress: () => void
}

/** One of many names that lead somewhere. */
export function NameLink({ name, title, onPress }: NameLinkProps) {
  return (
    <button type="button" className="kit-link" data-quiet="" title={title} onClick={onPress}>
      {name}
    </button>
  )
}
