/*
 * Draws the frame that the chapter pictures share: a bar with trail, search and status, a row of
 * tabs, and a body with an optional tree beside the main area. A picture passes its trail and tabs
 * and puts its own content in as children. Nothing in it reacts to clicks; which tab is current
 * follows from the props alone.
 */
import { Fragment, type ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { acceleratorName, isMac } from '#shared/words/keyNames.ts'

import { type Said, Say } from './mockParts.tsx'

/**
 * The index counts from zero within tabs and leaves out the home: with 0 the first tab is marked
 * and the home is not. Tabs are keyed by their words, so these must differ.
 */
interface MockScreenProps {
  trail: readonly string[]
  tabs?: readonly Said[]
  /** Which tab is current; without it the home is. */
  on?: number
  tree?: ReactNode
  /** A figure begins its cut at the main area. */
  crop?: boolean
  children: ReactNode
}

/** The app's window as the pictures of the help show it, with the app's own words and colours. */
export function MockScreen({ trail, tabs = [], on, tree, crop, children }: MockScreenProps) {
  // Needed only for the shortcut's name, which depends on the platform as well as the language.
  const { language } = useStrings()
  // When crop is not set, data-crop is passed as undefined and React leaves the attribute out,
  // unlike data-on, which is written as "false".
  return (
    <div className="mock">
      <div className="mock-bar">
        <span>‹</span>
        <span>›</span>
        <i />
        <Trail names={trail} />
        <b />
        <span className="mock-find">
          <span data-long>
            <Say k="frame.find" />
          </span>
          <span data-short>
            <Say k="frame.findShort" />
          </span>
          <kbd>{acceleratorName('CmdOrCtrl+K', isMac(), language)}</kbd>
        </span>
        <b />
        <span>↶</span>
        <span>↷</span>
        <Status />
        <Say k="frame.agent" />
        <span>?</span>
      </div>
      <div className="mock-bar">
        <span className="mock-tab" data-on={on === undefined}>
          <Say k="frame.home" />
        </span>
        {tabs.map((tab, at) => (
          <span key={tab} className="mock-tab" data-on={at === on}>
            <Say k={tab} />
          </span>
        ))}
      </div>
      <div className="mock-body">
        {tree}
        <div className="mock-main" data-crop={crop || undefined}>
          {children}
        </div>
      </div>
    </div>
  )
}

/**
 * Puts the separator before each name but the first and makes the last one strong, so a single
 * name stands strong and alone. Names are keys and must not repeat within a trail.
 */
export function Trail({ names }: { names: readonly string[] }) {
  return (
    <span className="mock-trail">
      {names.map((name, at) => (
        <Fragment key={name}>
          {at > 0 && ' › '}
          {at === names.length - 1 ? <strong>{name}</strong> : name}
        </Fragment>
      ))}
    </span>
  )
}

export function Status() {
  return (
    <span className="mock-status">
      <Say k="frame.yourWork" />
    </span>
  )
}
