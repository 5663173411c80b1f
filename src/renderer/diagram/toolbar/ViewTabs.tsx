import './viewTabs.css'
import { type KeyboardEvent, type MouseEvent, useEffect, useRef } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { OWN_MENU_ATTR } from '#renderer/kit/keys/keyTargets.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { rovedIndex } from '#renderer/kit/tabs/rovedIndex.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

interface ViewTabsProps {
  readonly views: readonly StoredDiagram[]
  readonly activeId: string
  /** A page stands over the view, so that no tab is where the person is. */
  readonly pageUp: boolean
  readonly writable: boolean
  readonly onChoose: (view: StoredDiagram) => void
  readonly hasMenu: (view: StoredDiagram) => boolean
  /** The menu hangs from the tab, or from where the pointer asked for it. */
  readonly onMenu: (view: StoredDiagram, tab: HTMLElement, at?: Point) => void
}

/** The views of the scope, each with a menu of what can be done to it. */
export function ViewTabs({ views, activeId, pageUp, writable, onChoose, hasMenu, onMenu }: ViewTabsProps) {
  const { t, language } = useStrings()
  const strip = useRef<HTMLDivElement>(null)
  const reached = views.some(({ id }) => id === activeId) ? activeId : views[0]?.id
  useEffect(() => {
    const tab = strip.current?.querySelector('[tabindex="0"]')
    tab?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
  }, [reached])

  const press = (event: KeyboardEvent<HTMLElement>, view: StoredDiagram, index: number) => {
    const asksMenu = event.key === 'ContextMenu' || (event.key === 'F10' && event.shiftKey)
    const next = rovedIndex(event.key, index, views.length)
    if (asksMenu && hasMenu(view)) onMenu(view, event.currentTarget)
    else if (next !== undefined) strip.current?.querySelectorAll<HTMLElement>('[role="tab"]')[next]?.focus()
    else return
    event.preventDefault()
  }
  return (
    <div ref={strip} className="editor-tabs" role="tablist" aria-label={t('toolbar.views')}>
      {views.map((view, index) => {
        const { id, name, asOf } = view
        const isActive = id === activeId
        const day = asOf === undefined ? undefined : formatDay(asOf, language)
        const menu = hasMenu(view)
        const openMenu = (event: MouseEvent<HTMLElement>) => {
          const tab = event.currentTarget.closest<HTMLElement>('[role="tab"]')
          // A key that asks for the menu has no place of its own.
          const byPointer = event.type === 'contextmenu' && event.button === 2
          // The right press is for changing the view; what only leads inside hangs from the caret.
          if (byPointer && !writable) return
          event.stopPropagation()
          event.preventDefault()
          if (tab) onMenu(view, tab, byPointer ? { x: event.clientX, y: event.clientY } : undefined)
        }
        return (
          <button
            key={id}
            type="button"
            role="tab"
            className="kit-tab editor-tab"
            aria-selected={isActive && !pageUp}
            tabIndex={id === reached ? 0 : -1}
            data-was-here={isActive && pageUp ? '' : undefined}
            {...{ [OWN_MENU_ATTR]: '' }}
            onClick={() => onChoose(view)}
            onContextMenu={menu ? openMenu : undefined}
            onKeyDown={(event) => press(event, view, index)}
          >
            {day ? `${name} ` : name}
            {day && <small className="editor-tab__day">{day}</small>}
            {menu && (
              <Tooltip title={t('menu.tabLabel')}>
                <span className="editor-tab__menu" aria-hidden data-tab-action="menu" onClick={openMenu}>
                  <CaretIcon size={10} />
                </span>
              </Tooltip>
            )}
          </button>
        )
      })}
    </div>
  )
}
