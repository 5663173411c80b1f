import './firstRun.css'
import type { ReactNode } from 'react'

import { WINDOW_BAR } from '#renderer/kit/pages/windowBar.ts'

interface FirstRunPageProps {
  readonly brand: string
  /** At the end of the bar. */
  readonly tools?: ReactNode
  readonly title: string
  readonly intro?: string | undefined
  /** The ways to go on. */
  readonly children: ReactNode
  readonly foot?: ReactNode
}

/** The page that stands before there is anything to frame. */
export function FirstRunPage({ brand, tools, title, intro, children, foot }: FirstRunPageProps) {
  return (
    <div className="kit-first">
      <header className={`kit-first__bar ${WINDOW_BAR}`}>
        <strong>{brand}</strong>
        {tools}
      </header>
      <main className="kit-first__page">
        <h1>{title}</h1>
        {intro && <p>{intro}</p>}
        <div className="kit-first__ways">{children}</div>
        {foot && <footer className="kit-first__foot">{foot}</footer>}
      </main>
    </div>
  )
}
