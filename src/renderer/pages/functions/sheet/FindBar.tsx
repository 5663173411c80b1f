import type { KeyboardEvent } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { BackIcon, CloseIcon, ForwardIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { FindRow } from './FindRow.tsx'
import { useSheetParts } from './sheetParts.ts'
import type { SheetFinder } from './state/useFinder.ts'

const STEPS: Readonly<Record<string, number>> = { ArrowDown: 1, ArrowUp: -1, Enter: 1 }

/** Seeks names on the sheet, and walks through what it finds. */
export function FindBar() {
  const { t } = useStrings()
  const { finder } = useSheetParts()
  const { query, hits, at, close, seek, walk } = finder
  if (query === undefined) return null

  const step = (by: number) => {
    const { length } = hits
    if (length > 0) walk(at === undefined ? (by > 0 ? 0 : length - 1) : (at + by + length) % length)
  }
  const press = (key: KeyboardEvent) => {
    const by = STEPS[key.key]
    if (by !== undefined) step(by)
    else if (key.key === 'Escape') close()
    else return
    claimKey(key)
  }
  const hit = at === undefined ? undefined : hits[at]
  return (
    <FindRow query={query} seek={seek} onKeyDown={press} said={foundSaid(finder, t)}>
      <IconButton
        size="small"
        label={t('sheet.findPrevious')}
        disabled={hits.length === 0}
        onClick={() => step(-1)}
      >
        <BackIcon size={12} />
      </IconButton>
      <IconButton
        size="small"
        label={t('sheet.findNext')}
        disabled={hits.length === 0}
        onClick={() => step(1)}
      >
        <ForwardIcon size={12} />
      </IconButton>
      {hit && (
        <span className="sheet-find__hit">
          {hit.name}
          {hit.within !== undefined && ` · ${hit.within}`}
        </span>
      )}
      <IconButton size="small" label={t('common.close')} onClick={close}>
        <CloseIcon size={12} />
      </IconButton>
    </FindRow>
  )
}

function foundSaid({ query = '', hits, at }: SheetFinder, t: Translate): string {
  if (query.trim() === '') return ''
  if (hits.length === 0) return t('sheet.findNone')
  return at === undefined
    ? t('sheet.findCount', { count: hits.length })
    : t('sheet.findAt', { at: at + 1, count: hits.length })
}
