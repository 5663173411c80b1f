import './observationsPage.css'
import { type ReactNode, useMemo, useRef, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { DraftArea } from '#renderer/kit/drafts/DraftArea.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { useEscape } from '#renderer/kit/pages/useEscape.ts'
import { Menu } from '#renderer/kit/surfaces/Menu.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { RecordEditor } from './editor/RecordEditor.tsx'
import { NothingYet } from './EmptyStage.tsx'
import { FormPanel } from './forms/FormPanel.tsx'
import { LinkDialog } from './forms/LinkDialog.tsx'
import { RecordFull, RecordPanel, RecordPreview } from './frames/RecordFrames.tsx'
import { HowToRead } from './HowToRead.tsx'
import { pictureMenu } from './menus/pictureMenu.ts'
import { RecordDialogs } from './menus/RecordDialogs.tsx'
import type { PictureTarget } from './picture/AnalysisPicture.tsx'
import { ReaderProvider } from './readers/readerContext.ts'
import { StageContext } from './stageContext.ts'
import { StagePage } from './StagePage.tsx'
import { stageGroups } from './stages/stageGroups.ts'
import { stageRows } from './stages/stageRows.tsx'
import { STAGE_WORD } from './stages/stageWords.ts'
import { useObservationsPage } from './useObservationsPage.tsx'
import { useStageView } from './useStageView.ts'

/** What was seen in a scope, why it happens, what would end it, and whether that helped. */
export function ObservationsPage() {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog onClose={moves.close} aria-label={t('observation.title')}>
      <Observations />
    </PageDialog>
  )
}

function Observations() {
  const { t } = useStrings()
  const names = usePersonNames()
  const page = useObservationsPage()
  const { reader, opening, record, forms, full, setFull, editing, edit, asked, ask } = page
  const { form, openForm, linking, link, offTheRecord } = forms
  const { stage, lens, selected, select, show } = opening
  const looked = useStageView(reader, page.filters)
  const { view, scopes } = looked
  const [isReading, setReading] = useState(false)
  const [menu, openMenu] = useState<{ readonly target: PictureTarget; readonly at: Point }>()
  const groups = useMemo(
    () => stageRows(stageGroups(stage, view), { reader, plans: view.plans, names }),
    [stage, view, reader, names],
  )
  const isMap = lens === 'map'
  const isReadAlone = full && selected !== undefined && !form
  // Also what lies below and is not looked at: from an empty page nobody could bring it back.
  const isBare = [reader.work, ...reader.below].every(({ scope: _scope, ...lists }) =>
    Object.values(lists).every((list) => list.length === 0),
  )

  const drawn = useRef<HTMLDivElement>(null)
  useEscape(
    () => drawn.current,
    () => offTheRecord(() => (full ? setFull(false) : select(undefined))),
    !form && selected !== undefined && (full || isMap),
  )

  function read(): ReactNode {
    if (form) return <FormPanel open={form} scopes={scopes} onOpen={openForm} onSelect={select} />
    if (!selected) return null
    if (full) {
      return <RecordFull held={selected} backLabel={t(STAGE_WORD[stage])} onBack={() => setFull(false)} />
    }
    if (isMap) return <RecordPanel held={selected} stage={stage} onClose={() => select(undefined)} />
    const ids = groups.flatMap(({ rows }) => rows.map(({ id }) => id))
    return <RecordPreview held={selected} ids={ids} onSelect={select} onFull={() => setFull(true)} />
  }

  return (
    <ReaderProvider value={reader}>
      <StageContext value={{ opening, looked, forms }}>
        <div ref={drawn} className="obs-page">
          {isBare && !form ? (
            <NothingYet onBegin={reader.readOnly ? undefined : forms.openNew} />
          ) : (
            !isReadAlone && (
              <StagePage
                groups={groups}
                onMenu={(target, at) => openMenu({ target, at })}
                onHowToRead={() => setReading(true)}
              />
            )
          )}
          <DraftArea surface={record}>{read()}</DraftArea>
          <Menu
            open={menu !== undefined}
            at={menu?.at}
            byPointer
            label={t('observation.more')}
            items={menu ? pictureMenu(menu.target, reader) : []}
            onClose={() => openMenu(undefined)}
          />
          {isReading && <HowToRead onClose={() => setReading(false)} />}
          {page.dialogs}
          {linking && (
            <LinkDialog
              key={linking.id}
              request={linking}
              onSelect={select}
              onClose={() => link(undefined)}
            />
          )}
          {editing !== undefined && (
            <RecordEditor key={editing} editing={editing} onClose={() => edit(undefined)} />
          )}
          {asked && (
            <RecordDialogs
              asked={asked}
              onClose={() => ask(undefined)}
              onMade={(key) => show('solutions', key)}
              onRemoved={(id) => {
                if (selected?.record.id === id) select(undefined)
              }}
            />
          )}
        </div>
      </StageContext>
    </ReaderProvider>
  )
}
