import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { ViewBar } from '#renderer/kit/viewBar/ViewBar.tsx'
import { ViewBarButton } from '#renderer/kit/viewBar/viewBarItems.tsx'

import { useEditor } from '../editorShell/editorContext.ts'
import { mayFind, viewBody } from '../editorShell/viewKinds.ts'
import { AddMenu } from './AddMenu.tsx'
import { ArrangeBar } from './ArrangeBar.tsx'
import { ColourBar } from './ColourBar.tsx'
import { ContainerWords, ShowBar } from './ShowBar.tsx'
import { moreEntries } from './viewActs.ts'
import { isDated, ViewDay } from './ViewDay.tsx'

interface BoardBarProps {
  readonly onPageBar: (slot: HTMLElement | null) => void
}

/** How the view is read, and what can be done to it. */
export function BoardBar({ onPageBar }: BoardBarProps) {
  const { t } = useStrings()
  const editor = useEditor()
  const { kept: view, dialogs, pictures, readOnly, writable } = editor
  const isBoard = viewBody(view.kind) === 'board'
  const isEditing = isBoard && !readOnly
  return (
    <ViewBar
      reading={
        <>
          {!isBoard && <span ref={onPageBar} />}
          {!writable && <span className="kit-viewbar__note">{t('toolbar.readOnly')}</span>}
        </>
      }
      add={isEditing && <AddMenu />}
      arrange={isEditing && <ArrangeBar />}
      show={
        isBoard && (
          <>
            <ShowBar />
            {view.kind === 'container' && <ContainerWords />}
          </>
        )
      }
      colour={view.kind === 'layer7' && <ColourBar />}
      day={isDated(view.kind) && <ViewDay />}
      find={
        mayFind(view.kind) && (
          <ViewBarButton onClick={() => dialogs.setSearchOpen(true)}>{t('bar.find')}</ViewBarButton>
        )
      }
      exportAs={
        isBoard && (
          <ViewBarButton data-guide="board.export" working={pictures.exporting} onClick={pictures.openExport}>
            {t('bar.export')}
          </ViewBarButton>
        )
      }
      more={<MoreMenu label={t('bar.more')} items={moreEntries(editor, t)} />}
    />
  )
}
