/*
 * Writes actions as a line of link-like buttons after an optional label, with dots between them
 * that screen readers skip.
 */
import '../buttons/link.css'
import './pageParts.css'
import { Fragment } from 'react'

export interface LineLink {
  /**
   * Also the React key, so it has to be unique within one line.
   */
  readonly label: string
  readonly onPress: () => void
  readonly title?: string | undefined
  readonly current?: boolean | undefined
  readonly guide?: string | undefined
  readonly testId?: string | undefined
}

export function LinkLine({ label, links }: { label?: string | undefined; links: readonly LineLink[] }) {
  // Without links the label goes too, so no lone label is left standing.
  if (links.length === 0) return null
  return (
    <p className="kit-link-line">
      {label && `${label} `}
      {links.map((link, at) => (
        <Fragment key={link.label}>
          {at > 0 && <span aria-hidden> · </span>}
          <button
            type="button"
            className="kit-link"
            title={link.title}
            aria-current={link.current ? 'page' : undefined}
            data-guide={link.guide}
            data-testid={link.testId}
            onClick={link.onPress}
          >
            {link.label}
          </button>
        </Fragment>
      ))}
    </p>
  )
}
