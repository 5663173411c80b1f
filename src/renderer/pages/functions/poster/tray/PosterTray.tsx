import './posterTray.css'
import { type KeyboardEvent, useMemo, useState } from 'react'

import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { useApplicationNames } from '#renderer/records/scopeFields/useApplicationNames.ts'

import { useSheetParts } from '../../sheet/sheetParts.ts'
import { applyTray, fitting, type TrayKind } from './applyTray.ts'
import { applicationRows, domainRows, teamRows, tilesByApplication, type TrayRow } from './trayRows.ts'
import { useTrayDrag } from './useTrayDrag.ts'

const SHOWN = 60

export interface LitApplication {
  readonly id: string
  readonly tiles: readonly string[]
}

interface PosterTrayProps {
  readonly lit: LitApplication | undefined
  readonly onLight: (lit: LitApplication | undefined) => void
}

/** The teams, applications and domains that can be put on a poster. */
export function PosterTray({ lit, onLight }: PosterTrayProps) {
  const { t } = useStrings()
  const parts = useSheetParts()
  const [kind, setKind] = useState<TrayKind>('team')
  const [query, setQuery] = useState('')
  const [typed, setTyped] = useState<readonly string[]>([])
  const [allUnits, setAllUnits] = useState(false)
  const [allRows, setAllRows] = useState(false)
  const { laidOut, on, posterHandle, reading, records, responsible, retiring, nameOfScope, selection } = parts
  const nameInList = useApplicationNames()
  const say = (words = '') => posterHandle.current?.say(words)

  const { domains: below } = parts
  const domains = useMemo(() => domainRows(below), [below])
  const sought = query.trim()
  const { rows, more } = useMemo(() => {
    if (kind === 'domain') return { rows: domains, more: 0 }
    if (kind === 'application')
      return { rows: applicationRows({ laidOut, on, retiring, nameInList, nameOfScope }, t), more: 0 }
    return teamRows({ laidOut, reading, records, responsible }, t, { typed, all: allUnits || sought !== '' })
  }, [
    kind,
    domains,
    nameInList,
    laidOut,
    on,
    retiring,
    nameOfScope,
    reading,
    records,
    responsible,
    t,
    typed,
    allUnits,
    sought,
  ])
  const found = rows.filter(({ name }) => matchesQuery(sought, [name]))
  const shown = allRows ? found : found.slice(0, SHOWN)

  const apply = (row: Pick<TrayRow, 'id' | 'name'>, ids: readonly string[]) =>
    say(applyTray(parts, kind, row, ids, t))
  const press = (row: TrayRow) => {
    const picked = fitting(parts, kind, selection.picked)
    if (picked.length > 0) apply(row, picked)
    else if (kind !== 'application' || row.id === undefined) say(t('sheet.poster.pressNeedsPick'))
    else if (lit?.id === row.id) {
      onLight(undefined)
      say()
    } else {
      const tiles = tilesByApplication(parts).get(row.id) ?? []
      onLight({ id: row.id, tiles })
      const { name } = row
      say(
        tiles.length === 1
          ? t('sheet.poster.appCoversOne', { name })
          : t('sheet.poster.appCovers', { name, count: tiles.length }),
      )
    }
  }
  const drop = (row: TrayRow, { id, onBlock }: { readonly id: string; readonly onBlock: boolean }) => {
    if (onBlock && kind === 'application') say(t('sheet.poster.appOnBlock'))
    else apply(row, !onBlock && selection.picked.has(id) ? fitting(parts, kind, selection.picked) : [id])
  }
  const addTeam = (name: string) => {
    const picked = fitting(parts, 'team', selection.picked)
    if (picked.length > 0) apply({ name }, picked)
    else setTyped([...new Set([...typed, name])])
  }
  return (
    <aside className="poster-tray" aria-label={t('sheet.poster.tray')} data-guide="sheet.poster.tray">
      <Segmented
        quiet
        label={t('sheet.poster.tray')}
        value={kind}
        options={[
          { value: 'team', label: t('sheet.poster.teams') },
          { value: 'application', label: t('sheet.poster.applications') },
          ...(domains.length > 0 ? [{ value: 'domain' as const, label: t('sheet.poster.subscopes') }] : []),
        ]}
        onChange={(next) => {
          setKind(next)
          setQuery('')
        }}
      />
      <FindField label={t('sheet.poster.findTray')} value={query} onChange={setQuery} />
      <div className="poster-tray__rows">
        {kind === 'domain' && <p>{t('sheet.poster.subscopesWhy')}</p>}
        {shown.map((row, at) => (
          <Row
            key={`${row.group} ${row.id ?? row.name}`}
            row={row}
            headed={row.group !== shown[at - 1]?.group}
            isLit={lit !== undefined && lit.id === row.id}
            onPress={() => press(row)}
            onDrop={(dropped) => drop(row, dropped)}
          />
        ))}
        {more > 0 && (
          <button type="button" className="kit-link" onClick={() => setAllUnits(true)}>
            {more === 1 ? t('sheet.unitsNotDrawnOne') : t('sheet.unitsNotDrawnOther', { count: more })}
          </button>
        )}
        {shown.length < found.length && (
          <button type="button" className="kit-link" onClick={() => setAllRows(true)}>
            {t('sheet.poster.showAll', { count: found.length })}
          </button>
        )}
      </div>
      {kind === 'team' && <TypeTeam onType={addTeam} />}
    </aside>
  )
}

interface RowProps {
  readonly row: TrayRow
  readonly headed: boolean
  readonly isLit: boolean
  readonly onPress: () => void
  readonly onDrop: Parameters<typeof useTrayDrag>[1]
}

function Row({ row, headed, isLit, onPress, onDrop }: RowProps) {
  const { name, group, why, detail, typed, note, noteSays } = row
  const { onPointerDown, isPress } = useTrayDrag(name, onDrop)
  return (
    <>
      {headed && group && <h3>{group}</h3>}
      {headed && why && <p>{why}</p>}
      <button
        type="button"
        className="poster-tray__row"
        title={detail ? `${name}. ${detail}` : name}
        aria-pressed={isLit || undefined}
        data-typed={typed}
        onPointerDown={onPointerDown}
        onClick={() => isPress() && onPress()}
      >
        <span>{name}</span>
        {note && <small title={noteSays}>{note}</small>}
      </button>
    </>
  )
}

function TypeTeam({ onType }: { readonly onType: (name: string) => void }) {
  const { t } = useStrings()
  const [text, setText] = useState('')
  const name = text.trim()
  useDraft(name !== '')
  const enter = (press: KeyboardEvent) => {
    if (press.key !== 'Enter' || name === '') return
    setText('')
    onType(name)
  }
  return (
    <TextInput
      aria-label={t('sheet.poster.typeTeam')}
      placeholder={t('sheet.poster.typeTeam')}
      value={text}
      onChange={({ target }) => setText(target.value)}
      onKeyDown={enter}
    />
  )
}
