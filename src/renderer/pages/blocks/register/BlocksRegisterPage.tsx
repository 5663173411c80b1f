import { useMemo, useState } from 'react'

import { GuidanceEmpty } from '#renderer/kit/guidance/GuidanceEmpty.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { ListPage } from '#renderer/kit/list/ListPage.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { previewIn, previewLook } from '#renderer/records/buildingBlocks/blockPlace.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { NewBlockDialog } from '#renderer/records/buildingBlocks/NewBlockDialog.tsx'
import { useAsked, useChoose, usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePlaceListView } from '#renderer/shell/places/usePlaceListView.ts'
import { plural } from '#shared/words/translate.ts'

import { blockGroups } from './blockGroups.ts'
import { BlockPreview } from './BlockPreview.tsx'

/** The building blocks that matter at a home: those kept there and below, and those compared there. */
export function BlocksRegisterPage() {
  const { t } = useStrings()
  const { tree } = useParts()
  const { look, scope } = usePlace()
  const choose = useChoose()
  const access = useBlocks()
  const [{ find, ...view }, setView] = usePlaceListView()
  const [making, make] = useState(false)
  const pick = (id: string | undefined) => choose({ look: previewLook(id) })
  useAsked(true, ({ select }) => select !== undefined && pick(select))

  const rows = useMemo(() => access.blocksAt(scope), [access, scope])
  const groups = useMemo(() => blockGroups(rows, find, access, t), [rows, find, access, t])
  const ids = groups.flatMap((group) => group.rows.map(({ id }) => id))
  const previewed = previewIn(look)
  const row = previewed === undefined ? undefined : access.block(previewed)
  const create = access.placeChoices().some(({ path }) => access.mayWrite(path))
    ? { label: t('blocks.new'), onPress: () => make(true) }
    : undefined

  if (tree.answered === 0) return <PageState state="loading" />
  return (
    <>
      {rows.length === 0 ? (
        <GuidanceEmpty tab="blocks" action={create && { ...create, dataGuide: 'blocks.new' }} />
      ) : (
        <ListPage
          create={create && { ...create, guide: 'blocks.new' }}
          counted={plural(t, { one: 'blocks.countOne', other: 'blocks.count' }, rows.length)}
          filter={{
            find,
            onFind: (next) => setView({ ...view, find: next }),
            findLabel: t('blocks.search'),
            shown: { count: ids.length, total: rows.length },
          }}
        >
          <List
            label={t('blocks.registerTitle')}
            groups={groups}
            selectedId={previewed}
            onOpen={pick}
            empty={<p role="status">{t('blocks.searchEmpty', { query: find.trim() })}</p>}
          />
        </ListPage>
      )}
      {row && <BlockPreview key={row.block.id} row={row} ids={ids} onSelect={pick} />}
      {making && <NewBlockDialog onClose={() => make(false)} />}
    </>
  )
}
