import './firstSteps.css'
import type { ReactNode } from 'react'

interface FirstStepsPageProps {
  readonly title: string
  readonly body?: string | undefined
  readonly picture?: ReactNode
  /** Ways to begin, each a `FirstRunWay`. */
  readonly children: ReactNode
  readonly foot?: ReactNode
}

export function FirstStepsPage({ title, body, picture, children, foot }: FirstStepsPageProps) {
  return (
    <div className="first-steps">
      <header>
        <div>
          <h2>{title}</h2>
          {body && <p>{body}</p>}
        </div>
        {picture}
      </header>
      <div className="first-steps__ways">{children}</div>
      {foot && <footer>{foot}</footer>}
    </div>
  )
}
