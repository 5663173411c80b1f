import './link.css'

interface NameLinkProps {
  readonly name: string
  readonly onPress: () => void
}

/** One of many names that lead somewhere. */
export function NameLink({ name, onPress }: NameLinkProps) {
  return (
    <button type="button" className="kit-link" data-quiet="" onClick={onPress}>
      {name}
    </button>
  )
}
