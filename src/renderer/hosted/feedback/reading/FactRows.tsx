import '../feedback.css'

/** Labels with what they are about, such as all that leaves this machine. */
export function FactRows({ rows }: { rows: readonly (readonly [string, string])[] }) {
  return (
    <dl className="hosted-facts">
      {rows.map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  )
}
