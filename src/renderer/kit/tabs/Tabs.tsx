import './tabs.css'
import { type KeyboardEvent, type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef } from 'react'

import { rovedIndex } from './rovedIndex.ts'
import { watchSize } from './watchSize.ts'

export interface TabItem {
  readonly value: string
  readonly label: string
  readonly count?: number | undefined
  readonly hidden?: boolean | undefined
  readonly guide?: string | undefined
  readonly testId?: string | undefined
}

export interface TabsProps {
  label: string
  items: readonly TabItem[]
  value: string
  onChange: (value: string) => void
  /** Ties each tab to the `TabPanel` with the same id. */
  id?: string | undefined
  'data-guide'?: string | undefined
}

/** The words beside a tab strip belong to its owner, which keeps the choice and draws the panel. */
export function Tabs({ label, items, value, onChange, id, 'data-guide': guide }: TabsProps) {
  const strip = useRef<HTMLDivElement>(null)
  const shown = items.filter((item) => !item.hidden)
  const selected = shown.find((item) => item.value === value) ?? shown[0]
  useFitted(strip, shown.map(({ label: words, count }) => `${words} ${count ?? ''}`).join())

  function rove(press: KeyboardEvent, index: number) {
    const reached = rovedIndex(press.key, index, shown.length)
    const item = reached === undefined ? undefined : shown[reached]
    if (reached === undefined || !item) return
    press.preventDefault()
    strip.current?.querySelectorAll<HTMLElement>('[role="tab"]')[reached]?.focus()
    choose(item)
  }

  function choose(item: TabItem) {
    if (item.value !== value) onChange(item.value)
  }

  return (
    <div ref={strip} role="tablist" aria-label={label} className="kit-tabs" data-guide={guide}>
      {shown.map((item, index) => (
        <button
          key={item.value}
          type="button"
          role="tab"
          className="kit-tab"
          aria-selected={item === selected}
          tabIndex={item === selected ? 0 : -1}
          data-guide={item.guide}
          data-testid={item.testId}
          {...(id !== undefined && { id: tabId(id, item.value), 'aria-controls': panelId(id, item.value) })}
          onClick={() => choose(item)}
          onKeyDown={(press) => rove(press, index)}
        >
          {item.label}
          {item.count !== undefined && <small> {item.count}</small>}
        </button>
      ))}
    </div>
  )
}

export function TabPanel({ id, value, children }: { id: string; value: string; children: ReactNode }) {
  return (
    <div role="tabpanel" id={panelId(id, value)} aria-labelledby={tabId(id, value)}>
      {children}
    </div>
  )
}

const tabId = (id: string, value: string): string => `${id}-tab-${value}`
const panelId = (id: string, value: string): string => `${id}-panel-${value}`

/** Draws the tabs closer together while their words do not fit. */
function useFitted(strip: RefObject<HTMLElement | null>, words: string) {
  useLayoutEffect(() => {
    if (strip.current) fit(strip.current)
  }, [strip, words])

  useEffect(() => {
    const element = strip.current
    if (!element) return
    void document.fonts?.ready.then(() => fit(element))
    return watchSize([element], () => fit(element))
  }, [strip])
}

function fit(strip: HTMLElement) {
  delete strip.dataset['tight']
  if (strip.scrollWidth > strip.clientWidth + 1) strip.dataset['tight'] = ''
}
