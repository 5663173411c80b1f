import './rolesEnded.css'

export interface RolesEndedProps {
  lines: readonly string[]
  /** What a person could do in place of deleting the unit. */
  instead: string
}

/** Whose roles end with a unit, in the question that comes before. */
export function RolesEnded({ lines, instead }: RolesEndedProps) {
  if (lines.length === 0) return null
  return (
    <div className="roles-ended" data-testid="roles-ended">
      <ul>
        {lines.map((line) => (
          <li key={line} data-testid="role-ended">
            {line}
          </li>
        ))}
      </ul>
      <p data-testid="roles-ended-instead">{instead}</p>
    </div>
  )
}
