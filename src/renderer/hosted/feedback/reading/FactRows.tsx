import '../feedback.css'

interface FactRowsProps {
  rows: readonly (readonly [string, string])[]
  /** The values are the program's, not a person's. */
  technical?: boolean
}

/** Labels with what they are about, such as all that leaves this machine. */
export function FactRows({ rows, technical = false }: FactRowsProps) {
  return (
    <dl className="hosted-facts">
      {rows.map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{technical ? <code>{value}</code> : value}</dd>
        </div>
      ))}
    </dl>
  )
}
