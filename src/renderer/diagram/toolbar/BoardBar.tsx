import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { MenuEntry } from '#renderer/kit/surfaces/menuEntries.ts'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { ViewBar } from '#renderer/kit/viewBar/ViewBar.tsx'
import { ViewBarButton } from '#renderer/kit/viewBar/viewBarItems.tsx'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { EditorParts } from '../editorShell/editorParts.ts'
import { viewBody } from '../editorShell/viewKinds.ts'
import { AddMenu } from './AddMenu.tsx'
import { ArrangeBar } from './ArrangeBar.tsx'
import { ColourBar } from './ColourBar.tsx'
import { ContainerWords, ShowBar } from './ShowBar.tsx'
import { viewActs } from './viewActs.ts'
import { isDated, ViewDay } from './ViewDay.tsx'

interface BoardBarProps {
  readonly parts: EditorParts
  readonly view: StoredDiagram
  readonly onPageBar: (slot: HTMLElement | null) => void
}

/** How the view is read, and what can be done to it. */
export function BoardBar({ parts, view, onPageBar }: BoardBarProps) {
  const { t } = useStrings()
  const isBoard = viewBody(view.kind) === 'board'
  const isEditing = isBoard && !parts.readOnly
  return (
    <ViewBar
      reading={
        <>
          {!isBoard && <span ref={onPageBar} />}
          {!parts.writable && <span className="kit-viewbar__note">{t('toolbar.readOnly')}</span>}
        </>
      }
      add={isEditing && <AddMenu parts={parts} view={view} />}
      arrange={isEditing && <ArrangeBar parts={parts} view={view} />}
      show={
        isBoard && (
          <>
            <ShowBar parts={parts} view={view} />
            {view.kind === 'container' && <ContainerWords parts={parts} />}
          </>
        )
      }
      colour={view.kind === 'layer7' && <ColourBar parts={parts} view={view} />}
      day={isDated(view.kind) && <ViewDay parts={parts} view={view} />}
      exportAs={
        isBoard && (
          <ViewBarButton
            data-guide="board.export"
            working={parts.pictures.exporting}
            onClick={parts.pictures.openExport}
          >
            {t('bar.export')}
          </ViewBarButton>
        )
      }
      more={<MoreMenu label={t('bar.more')} items={moreEntries(parts, view, t)} />}
    />
  )
}

function moreEntries(parts: EditorParts, view: StoredDiagram, t: Translate): readonly MenuEntry[] {
  const acts = viewActs(parts, view, {}, t)
  return [
    ...acts,
    ...(acts.length > 0 ? [{ line: true } as const] : []),
    { label: t('toolbar.shortcuts'), shortcut: '?', onSelect: parts.dialogs.openHelp },
  ]
}
