import '#renderer/kit/picker/picker.css'
import './elementSearch.css'
import { useDeferredValue, useMemo, useState } from 'react'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PickerInput } from '#renderer/kit/picker/PickerInput.tsx'
import { PickerListBox } from '#renderer/kit/picker/PickerListBox.tsx'
import { PickerNote } from '#renderer/kit/picker/PickerNote.tsx'
import type { PickableRow } from '#renderer/kit/picker/pickerRows.ts'
import { usePickerKeys } from '#renderer/kit/picker/usePickerKeys.ts'
import { SurfacePopover } from '#renderer/kit/surfaces/SurfacePopover.tsx'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import { BoardFoundSheet } from '../focus/BoardFocusSheet.tsx'
import { type ElementHit, searchElements } from './searchElements.ts'

const RESULTS = 'bk-search-results'

/** Finds an element of the scope and shows it on its board. What it finds on the open board is outlined there. */
export function ElementSearchDialog() {
  const { t } = useStrings()
  const { dialogs } = useEditor()
  return (
    <SurfacePopover
      open
      onClose={() => dialogs.setSearchOpen(false)}
      // Beside the middle, so that the board stays in sight.
      anchorReference="anchorPosition"
      anchorPosition={{ left: innerWidth, top: innerHeight * 0.12 }}
      transformOrigin={{ horizontal: 'right', vertical: 'top' }}
      slotProps={{ paper: { role: 'dialog', 'aria-label': t('search.title'), className: 'bk-search' } }}
    >
      <ElementSearch />
    </SurfacePopover>
  )
}

function ElementSearch() {
  const { t } = useStrings()
  const { kept: view, state, dialogs, requests } = useEditor()
  const { model } = state
  const [query, setQuery] = useState('')
  const sought = useDeferredValue(query.trim())
  const hits = useMemo(() => searchElements(model, sought, view.id), [model, sought, view.id])
  const rows = useMemo(() => hits.map((hit) => rowOf(hit, view.id, t)), [hits, view.id, t])

  const choose = (row: PickableRow) => {
    if (row.kind !== 'option' || row.option.refused) return
    dialogs.setSearchOpen(false)
    requests.requestFocus(row.option.id, { takesKeys: true })
  }
  const keys = usePickerKeys({
    pickable: rows,
    shows: true,
    idle: false,
    closes: false,
    setPopped() {},
    choose,
    onEscape: undefined,
    onTab: undefined,
  })
  const isHere = (hit: ElementHit | undefined) => hit?.view?.id === view.id
  const reached = hits[rows.findIndex((row) => row === keys.active)]
  const found = {
    ids: hits.filter(isHere).map(({ element }) => element.id),
    active: isHere(reached) ? reached?.element.id : undefined,
  }
  return (
    <div className="kit-picker">
      <BoardFoundSheet found={found} />
      <PickerInput
        id="bk-search-field"
        label={t('search.field')}
        placeholder={t('search.placeholder')}
        autoFocus
        value={query}
        listId={rows.length > 0 ? RESULTS : undefined}
        activeId={keys.active && `${RESULTS}-${rows.indexOf(keys.active)}`}
        onChange={(next) => {
          setQuery(next)
          keys.restart()
        }}
        onKeyDown={keys.press}
      />
      {/* A press on the list leaves the focus in the field. */}
      <div className="kit-picker__list" onMouseDown={(press) => press.preventDefault()}>
        <PickerListBox
          id={RESULTS}
          label={t('search.results')}
          rows={rows}
          active={keys.active}
          onPoint={keys.reach}
          onChoose={choose}
        />
        <PickerNote>
          {rows.length === 0 && (sought ? t('search.noMatches', { query: sought }) : t('search.empty'))}
        </PickerNote>
      </div>
      <FieldText>{t('search.hint')}</FieldText>
    </div>
  )
}

/** One that stands nowhere can be read of, and leads to no board. */
function rowOf({ element, view }: ElementHit, activeId: string, t: Translate): PickableRow {
  const { id, name, kind, category, vendor, technology } = element
  const place = view
    ? view.id !== activeId && t('search.otherDiagram', { name: view.name })
    : t('search.unplaced')
  const about = [kindLabel(kind, t), category, vendor, technology, place].filter(Boolean).join(' · ')
  return {
    kind: 'option',
    option: { id, label: name, ...(view ? { detail: about } : { refused: about }) },
  }
}
