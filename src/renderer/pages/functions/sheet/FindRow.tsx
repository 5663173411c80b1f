import './sheetPage.css'
import type { KeyboardEvent, ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface FindRowProps {
  readonly query: string
  readonly seek: (query: string) => void
  readonly onKeyDown: (press: KeyboardEvent) => void
  /** How much was found. */
  readonly said: string
  readonly children?: ReactNode
}

/** Where somebody types a name that they look for on the page. */
export function FindRow({ query, seek, onKeyDown, said, children }: FindRowProps) {
  const { t } = useStrings()
  return (
    <div className="sheet-find" role="search">
      <input
        className="kit-input"
        autoFocus
        placeholder={t('sheet.findPlaceholder')}
        aria-label={t('sheet.find')}
        value={query}
        onChange={({ target }) => seek(target.value)}
        onKeyDown={onKeyDown}
      />
      <span role="status">{said}</span>
      {children}
    </div>
  )
}
