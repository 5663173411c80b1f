import './search.css'
import {
  type KeyboardEvent,
  type MouseEvent,
  useDeferredValue,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { SearchIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SearchHit } from '#renderer/model/search/ranking.ts'
import { keyName, isMac } from '#shared/words/keyNames.ts'

import { type Findable, foundGroups, type FoundRow, type PaletteLine } from './foundGroups.ts'
import { FoundRows, optionId } from './FoundRows.tsx'
import { HitPreview } from './HitPreview.tsx'

const RESULTS = 'bk-gsearch-results'

interface GlobalSearchProps extends Findable {
  readonly onHit: (hit: SearchHit) => void
  readonly onLine: (line: PaletteLine) => void
  readonly onClose: () => void
}

/** What was asked of the results of one query; another query starts afresh. */
interface Asked {
  readonly of: string
  /** The key of the row that the arrows or the pointer have reached. */
  readonly reached?: string
  readonly whole: ReadonlySet<string>
}

const NOTHING_ASKED: Asked = { of: '', whole: new Set() }

/** One field that finds places, commands and the records of every scope while one types. */
export function GlobalSearchDialog({ onHit, onLine, onClose, ...given }: GlobalSearchProps) {
  const { t } = useStrings()
  const [text, setText] = useState('')
  // Typing never waits for what was found before.
  const query = useDeferredValue(text)
  const [asked, setAsked] = useState(NOTHING_ASKED)
  const { reached, whole } = asked.of === query ? asked : NOTHING_ASKED
  const list = useRef<HTMLDivElement>(null)

  const { sources, people, lines } = given
  const findable = useMemo(() => ({ sources, people, lines }), [sources, people, lines])
  const groups = useMemo(() => foundGroups(findable, query, whole, t), [findable, query, whole, t])
  const rows = useMemo(() => groups.flatMap((group) => group.rows), [groups])
  const at = Math.max(
    0,
    rows.findIndex(({ key }) => key === reached),
  )
  const active = rows[at]

  useEffect(() => {
    list.current?.querySelector('[aria-selected=true]')?.scrollIntoView({ block: 'nearest' })
  }, [active])

  const reach = (row: FoundRow | undefined) => row && setAsked({ of: query, whole, reached: row.key })
  const choose = (row: FoundRow | undefined) => {
    if (!row) return
    if ('all' in row) {
      const more = new Set([...whole, row.all])
      // The first that was left out now stands where the line stood.
      const next = foundGroups(findable, query, more, t).flatMap((group) => group.rows)[rows.indexOf(row)]
      setAsked({ of: query, whole: more, ...(next && { reached: next.key }) })
    } else if ('hit' in row) onHit(row.hit)
    else onLine(row.line)
  }
  const press = (key: KeyboardEvent) => {
    // The key only ends a letter that is being composed.
    if (key.nativeEvent.isComposing) return
    const step = { ArrowDown: 1, ArrowUp: -1 }[key.key]
    if (step !== undefined) {
      key.preventDefault()
      reach(rows[(at + step + rows.length) % rows.length])
    } else if (key.key === 'Enter') {
      key.preventDefault()
      // What the list shows may still be of the words before.
      const isShown = query === text
      choose(isShown ? active : foundGroups(findable, text, NOTHING_ASKED.whole, t)[0]?.rows[0])
    }
  }
  const rowUnder = ({ target }: MouseEvent) => {
    const option = (target as Element).closest<HTMLElement>('[role=option]')
    return option ? rows[Number(option.dataset['at'])] : undefined
  }

  return (
    <Dialog open bare steady title={t('gsearch.title')} data-guide="shell.search" onClose={onClose}>
      <div className="palette">
        <label className="palette__field">
          <SearchIcon size={18} />
          <input
            role="combobox"
            autoFocus
            autoComplete="off"
            spellCheck={false}
            placeholder={t('gsearch.placeholder')}
            aria-label={t('gsearch.field')}
            aria-autocomplete="list"
            aria-expanded={rows.length > 0}
            aria-controls={RESULTS}
            aria-activedescendant={active && optionId(at)}
            value={text}
            onChange={({ target }) => setText(target.value)}
            onKeyDown={press}
          />
        </label>
        <div className="palette__body">
          {/* A press on the list leaves the focus in the field. */}
          <div
            ref={list}
            id={RESULTS}
            role="listbox"
            aria-label={t('gsearch.results')}
            className="palette__list"
            onMouseDown={(event) => event.preventDefault()}
            onMouseMove={(event) => {
              const row = rowUnder(event)
              if (row && row !== active) reach(row)
            }}
            onClick={(event) => choose(rowUnder(event))}
          >
            <FoundRows groups={groups} active={at} />
          </div>
          {active && 'hit' in active && <HitPreview hit={active.hit} />}
        </div>
        {rows.length === 0 && (
          <p role="status" className="palette__none">
            {query.trim() === '' ? t('gsearch.empty') : t('gsearch.noMatches', { query: query.trim() })}
          </p>
        )}
        <SearchKeys />
      </div>
    </Dialog>
  )
}

const KEYS = [
  { keys: ['ArrowUp', 'ArrowDown'], does: 'gsearch.choose' },
  { keys: ['Enter'], does: 'gsearch.open' },
  { keys: ['Escape'], does: 'gsearch.close' },
]

function SearchKeys() {
  const { t, language } = useStrings()
  return (
    <p className="palette__keys">
      {KEYS.map(({ keys, does }) => (
        <span key={does}>
          {keys.map((key) => (
            <kbd key={key} className="kit-frame__kbd">
              {keyName(key, isMac(), language)}
            </kbd>
          ))}{' '}
          {t(does)}
        </span>
      ))}
    </p>
  )
}
