import './firstSteps.css'
import type { ReactNode } from 'react'

interface FirstStepsPageProps {
  readonly title: string
  /** It is all that the screen shows. */
  readonly isWhole?: boolean
  readonly body?: string | undefined
  readonly picture?: ReactNode
  /** Ways to begin, each a `FirstRunWay`. */
  readonly children: ReactNode
  readonly foot?: ReactNode
}

export function FirstStepsPage({
  title,
  isWhole = false,
  body,
  picture,
  children,
  foot,
}: FirstStepsPageProps) {
  const Heading = isWhole ? 'h1' : 'h2'
  return (
    <div className="first-steps" data-whole={isWhole || undefined}>
      <header>
        <div>
          <Heading>{title}</Heading>
          {body && <p>{body}</p>}
        </div>
        {picture}
      </header>
      <div className="first-steps__ways">{children}</div>
      {foot && <footer>{foot}</footer>}
    </div>
  )
}
