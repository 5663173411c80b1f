/*
 * Draws the row for moving between views and puts it through a portal into the place that the page
 * host offers. The inside of an application gets a breadcrumb, other views get tabs. Two pieces of
 * state lead from one step to the next: a tab or the breadcrumb opens the menu, an entry of the
 * menu may set the view to copy, and the dialog then passes the chosen day on to the diagram
 * calls.
 */
import { useState } from 'react'
import { createPortal } from 'react-dom'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { usePlaceHost } from '#renderer/kit/pages/placeHostContext.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { viewBody } from '../editorShell/viewKinds.ts'
import { EMPTY_SELECTION } from '../edits/boardSelection.ts'
import { Breadcrumb } from './Breadcrumb.tsx'
import { DuplicateAsOfDialog } from './DuplicateAsOfDialog.tsx'
import { NewViewMenu } from './NewViewMenu.tsx'
import { openView } from './openView.ts'
import { tabbedViews, tabOf } from './tabLists.ts'
import { tabMenuEntries } from './tabMenuEntries.ts'
import { ViewTabs } from './ViewTabs.tsx'

interface OpenedMenu {
  readonly viewId: string
  readonly opener: HTMLElement
  /** Where the pointer asked for it. */
  readonly at: Point | undefined
}

/** The tabs of the scope's views, or the way out of an application, in the frame's own row. */
export function ViewRow() {
  const { t } = useStrings()
  const editor = useEditor()
  const { views: slot, pageUp = false } = usePlaceHost() ?? {}
  const [menu, setMenu] = useState<OpenedMenu>()
  // Holds the view itself, while the menu holds only an id, so the dialog keeps the view as it was
  // when the entry was picked.
  const [copying, setCopying] = useState<StoredDiagram>()
  const { kept: view, props, state, writable } = editor
  const { model } = state
  const { diagrams } = props

  const tabs = tabbedViews(model.diagrams, diagrams)
  // Serves both to decide whether a view has a menu and to fill it, so a menu is not offered with
  // nothing in it.
  const entriesOf = (each: StoredDiagram) => tabMenuEntries(editor, each, { onDuplicateAsOf: setCopying }, t)
  const onMenu = ({ id }: StoredDiagram, opener: HTMLElement, at?: Point) =>
    setMenu({ viewId: id, opener, at })
  // Looked up at each render, so an open menu follows changes to its view and disappears once the
  // view is no longer in the model, even while `menu` is still set.
  const ofMenu = menu && model.diagrams.find(({ id }) => id === menu.viewId)
  const open = (id: string) => openView(editor, id)
  // Stays undefined for a view whose body is not a board. Choosing the tab of such a view while on
  // it does nothing, unless a page stands over it: then the view is opened again.
  const openThisView = viewBody(view.kind) === 'board' ? () => showThisView(editor) : undefined

  const row = (
    <>
      {view.kind === 'container' ? (
        <Breadcrumb
          model={model}
          view={view}
          cameFrom={editor.cameFrom}
          pageUp={pageUp}
          onOpen={open}
          onOpenThisView={openThisView}
          onMenu={entriesOf(view).length > 0 ? (opener) => onMenu(view, opener) : undefined}
        />
      ) : (
        <ViewTabs
          views={tabs}
          activeId={tabOf(view, tabs)}
          pageUp={pageUp}
          writable={writable}
          onChoose={({ id }) => (pageUp || id !== view.id ? open(id) : openThisView?.())}
          hasMenu={(each) => entriesOf(each).length > 0}
          onMenu={onMenu}
        />
      )}
      {writable && <NewViewMenu diagrams={diagrams} />}
      {ofMenu && (
        <Menu
          open
          anchorEl={menu.opener}
          at={menu.at}
          byPointer={menu.at !== undefined}
          label={t('menu.tabLabel')}
          items={entriesOf(ofMenu)}
          onClose={() => setMenu(undefined)}
        />
      )}
      {copying && (
        <DuplicateAsOfDialog
          view={copying}
          onDuplicate={(day) => diagrams.onDuplicate?.(copying.id, day)}
          onClose={() => setCopying(undefined)}
        />
      )}
    </>
  )
  // Without a slot nothing is drawn, and that includes the menu and the dialog, as they are part
  // of the row.
  return slot ? createPortal(row, slot) : null
}

/** Shows what there is to say of the view in place of what is picked, unless words are being written there. */
function showThisView({ panel, dialogs, state }: EditorParts): void {
  // Both changes sit in one callback, so that the selection is not emptied without the panel
  // turning to the view.
  const show = () => {
    state.setSelection(EMPTY_SELECTION)
    dialogs.setThisViewOpen(true)
  }
  leaveWithDrafts(show, { surface: panel.surface })
}
