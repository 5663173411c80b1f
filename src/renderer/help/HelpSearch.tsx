import '#renderer/kit/fields/input.css'
import '#renderer/kit/list/find.css'
import { type KeyboardEvent, useRef } from 'react'

import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon, SearchIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { usePageKeys } from '#renderer/kit/keys/usePageKeys.ts'
import type { Translate } from '#shared/words/interpolate.ts'

interface HelpSearchProps {
  t: Translate
  query: string
  onChange: (query: string) => void
  onEnter: () => void
}

export function HelpSearch({ t, query, onChange, onEnter }: HelpSearchProps) {
  const box = useRef<HTMLInputElement>(null)
  usePageKeys('afterControls', (key) => {
    const types = key.target instanceof Element && key.target.matches('input, textarea, select')
    if (key.key !== '/' || key.metaKey || key.ctrlKey || types) return
    key.preventDefault()
    box.current?.focus()
  })

  const press = (key: KeyboardEvent) => {
    if (key.nativeEvent.isComposing) return
    if (key.key === 'Escape') onChange('')
    if (key.key === 'Enter') onEnter()
  }
  const clear = () => {
    onChange('')
    box.current?.focus()
  }
  return (
    <label className="kit-input kit-find">
      <SearchIcon size={14} />
      <input
        ref={box}
        type="search"
        aria-label={t('help.search')}
        placeholder={t('help.searchHint')}
        value={query}
        onChange={(change) => onChange(change.target.value)}
        onKeyDown={press}
      />
      {query === '' ? (
        <kbd className="help-key" aria-hidden>
          /
        </kbd>
      ) : (
        <IconButton size="small" label={t('help.clear')} onClick={clear}>
          <CloseIcon size={12} />
        </IconButton>
      )}
    </label>
  )
}
