/*
 * Puts a heading, the tabs, a line on the purpose and the page's own content under one another.
 * Which tab is current comes from outside: choosing one only calls onGo, and the frame changes
 * when the caller passes a new tab. The one thing it keeps itself is whether the dialog that
 * compares the kinds is open.
 */
import '../buttons/link.css'
import '../tabs/spoken.css'
import './guidance.css'
import { type ReactNode, useState } from 'react'

import { Dialog } from '../dialogs/Dialog.tsx'
import { useStrings } from '../language/useStrings.ts'
import { Tabs } from '../tabs/Tabs.tsx'
import { WhichOne } from './WhichOne.tsx'

/** Each is also the name of the organisation's page. */
export type GuidanceTab = 'principles' | 'topics' | 'blocks'

/**
 * The order here is the order of the tabs. Each GuidanceTab needs an entry, because the heading
 * looks its label up with find and asserts that there is a match; a missing one would throw while
 * drawing.
 */
const TABS = [
  { value: 'principles', label: 'guidance.tab.principles' },
  { value: 'topics', label: 'guidance.tab.topics' },
  { value: 'blocks', label: 'guidance.tab.blocks' },
] as const

/**
 * The Record type makes the compiler demand a text for each tab.
 */
const PURPOSE: Readonly<Record<GuidanceTab, string>> = {
  principles: 'guidance.purpose.principles',
  topics: 'guidance.purpose.topics',
  blocks: 'guidance.purpose.blocks',
}

interface GuidanceFrameProps {
  readonly tab: GuidanceTab
  /** Goes to a page of the organisation. */
  readonly onGo: (page: string) => void
  readonly children: ReactNode
}

/** Keeps the pages of principles, topics and building blocks side by side, and says which is for what. */
export function GuidanceFrame({ tab, onGo, children }: GuidanceFrameProps) {
  const { t } = useStrings()
  const [asked, ask] = useState(false)
  // Used for both ways out, the dialog's own onClose and the button in its actions.
  const close = () => ask(false)
  return (
    <div className="kit-guidance">
      <header>
        <h1 className="kit-spoken">{t(TABS.find(({ value }) => value === tab)!.label)}</h1>
        <Tabs
          label={t('guidance.title')}
          items={TABS.map(({ value, label }) => ({ value, label: t(label) }))}
          value={tab}
          onChange={onGo}
        />
        <p>
          {t(PURPOSE[tab])}{' '}
          <button type="button" className="kit-link" onClick={() => ask(true)}>
            {t('guidance.which.ask')}
          </button>
        </p>
      </header>
      {children}
      <Dialog
        open={asked}
        size="m"
        title={t('guidance.which.ask')}
        onClose={close}
        actions={{ outcome: { label: t('common.close'), onClick: close } }}
      >
        <WhichOne />
      </Dialog>
    </div>
  )
}
