import type { ReactNode } from 'react'

import type { Look } from './pickLooks.ts'

interface TypeCardProps {
  /** Of the unit type. */
  readonly id: string
  readonly look: Look
  /** Its name, as a press or otherwise. */
  readonly head: ReactNode
  readonly meta?: readonly (string | false | undefined)[]
  /** Where units of it may sit, for those who do not see the lines. */
  readonly place: string
  readonly dashed?: boolean
  /** It came in just now. */
  readonly fresh?: boolean
  readonly 'data-guide'?: string
  /** Its roles. */
  readonly children: ReactNode
}

export function TypeCard({
  id,
  look,
  head,
  meta = [],
  place,
  dashed,
  fresh,
  children,
  ...named
}: TypeCardProps) {
  const said = meta.filter(Boolean)
  return (
    <li
      {...named}
      className="operating-card"
      data-card={id}
      data-look={look}
      data-dashed={dashed || undefined}
      data-fresh={fresh || undefined}
    >
      {head}
      {said.length > 0 && <p>{said.join(' · ')}</p>}
      <span className="kit-spoken">{place}</span>
      {children}
    </li>
  )
}
