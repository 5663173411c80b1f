import './designBar.css'
import { useMemo } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { AddIcon, RedoIcon, UndoIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { posterPaperLayout } from '#renderer/model/sheets/poster/firstLayout.ts'
import { overlapsOf, posterPlaces } from '#renderer/model/sheets/poster/posterPlaces.ts'

import { useSheetParts } from '../../sheet/sheetParts.ts'
import { TakeFromAbove } from '../../start/TakeFromAbove.tsx'

/** As agents make them too. */
export const ITEM_SIZE = { width: 220, height: 120 } as const

/** What can be done to a poster as a whole while it is designed. */
export function DesignBar() {
  const { t } = useStrings()
  const { actions, claims, laidOut, openDialog, poster, posterHandle, selection, sheet } = useSheetParts()
  const layout = useMemo(() => posterPlaces(laidOut, sheet), [laidOut, sheet])

  const layouts = [
    { label: t('sheet.poster.firstLayout'), onSelect: poster.firstLayout },
    { label: t('sheet.poster.resetTiles'), onSelect: poster.resetTiles },
    {
      label: t('sheet.poster.paperLayout'),
      onSelect: () =>
        poster.place(
          layout,
          new Map(posterPaperLayout(laidOut, sheet).blocks.map((block) => [block.id, block])),
        ),
    },
  ]
  const frees = [
    {
      label: t('sheet.poster.addNote'),
      onSelect() {
        const at = posterHandle.current?.centre() ?? { x: 0, y: 0 }
        poster.addItem({ kind: 'note', text: t('sheet.poster.aNote') }, { ...at, ...ITEM_SIZE })
      },
    },
    { label: t('sheet.poster.addPicture'), onSelect: () => openDialog('freePicture') },
  ]
  return (
    <div role="toolbar" className="poster-bar" aria-label={t('sheet.poster.design')}>
      <IconButton label={t('sheet.poster.undo')} size="small" onClick={poster.undo}>
        <UndoIcon />
      </IconButton>
      <IconButton label={t('sheet.poster.redo')} size="small" onClick={poster.redo}>
        <RedoIcon />
      </IconButton>
      <i className="poster-bar__rule" />
      {layouts.map(({ label, onSelect }) => (
        <span key={label} data-folds>
          <Button variant="quiet" size="small" onClick={onSelect}>
            {label}
          </Button>
        </span>
      ))}
      <i className="poster-bar__rule" data-folds />
      <Button
        variant="quiet"
        size="small"
        icon={<AddIcon size={14} />}
        title={t('sheet.newArea')}
        onClick={() => selection.made(actions.addArea(t('sheet.nameArea')))}
      >
        {t('sheet.addArea')}
      </Button>
      <TakeFromAbove claims={claims} />
      {frees.map(({ label, onSelect }) => (
        <span key={label} data-folds>
          <Button variant="quiet" size="small" icon={<AddIcon size={14} />} onClick={onSelect}>
            {label}
          </Button>
        </span>
      ))}
      <span data-folded>
        <MenuButton
          variant="quiet"
          size="small"
          label={t('sheet.poster.design')}
          items={[...frees, { line: true }, ...layouts]}
        />
      </span>
      <Overlaps layout={layout} />
    </div>
  )
}

/** What is wrong with the places of the blocks. */
function Overlaps({ layout: { blocks, waiting } }: { readonly layout: ReturnType<typeof posterPlaces> }) {
  const { t } = useStrings()
  const { posterHandle } = useSheetParts()
  const { length } = waiting
  const pairs = useMemo(() => overlapsOf(blocks), [blocks])
  const flash = () => posterHandle.current?.flash([...new Set(pairs.flatMap(({ a, b }) => [a, b]))])
  return (
    <>
      {pairs.length > 0 && (
        <button type="button" className="kit-link poster-bar__warning" onClick={flash}>
          {pairs.length === 1
            ? t('sheet.poster.overlapOne')
            : t('sheet.poster.overlapOther', { count: pairs.length })}
        </button>
      )}
      {length > 0 && <span className="poster-bar__warning">{waitingSaid(length, t)}</span>}
    </>
  )
}

export function waitingSaid(count: number, t: ReturnType<typeof useStrings>['t']): string {
  return count === 1 ? t('sheet.poster.waitingOne') : t('sheet.poster.waitingOther', { count })
}
