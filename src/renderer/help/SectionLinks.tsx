import { Fragment } from 'react'

import type { HelpText } from './text/helpText.ts'

interface SectionLinksProps {
  label: string
  to: readonly string[] | undefined
  text: HelpText
}

/** A line of links to sections. One that this text lacks is left out. */
export function SectionLinks({ label, to = [], text }: SectionLinksProps) {
  const links = to.flatMap((id) => {
    const title = text.sections?.[id]?.[0]
    return title === undefined ? [] : [{ id, title }]
  })
  if (links.length === 0) return null
  return (
    <p>
      {label}{' '}
      {links.map(({ id, title }, at) => (
        <Fragment key={id}>
          {at > 0 && ' · '}
          <a className="kit-link" href={`#${id}`}>
            {title}
          </a>
        </Fragment>
      ))}
    </p>
  )
}
