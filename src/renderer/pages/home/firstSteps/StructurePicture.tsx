interface StructurePictureProps {
  readonly label: string
  readonly top: string
  readonly parts: readonly string[]
  /** What each of them keeps. */
  readonly kept: readonly string[]
}

/** An organisation in a few boxes. */
export function StructurePicture({ label, top, parts, kept }: StructurePictureProps) {
  return (
    <div className="structure" role="img" aria-label={label}>
      <b>{top}</b>
      <div className="structure__parts">
        {parts.map((part) => (
          <span key={part}>{part}</span>
        ))}
      </div>
      <div className="structure__kept">
        {kept.map((each) => (
          <span key={each}>{each}</span>
        ))}
      </div>
    </div>
  )
}
