import type { ReactNode } from 'react'

import { Select } from '#renderer/kit/fields/Select.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useOperating } from '../operatingParts.ts'
import { broughtBy, useChoosing } from './choosing.ts'
import type { ComingRow } from './comingIn.ts'

interface ComingEntryProps {
  readonly row: ComingRow
  readonly children?: ReactNode
}

/** One entry that comes in, with the name that it gets. */
export function ComingEntry({ row, children }: ComingEntryProps) {
  const { t } = useStrings()
  const { coming, edits, edit } = useChoosing()
  const { entry, term, name, fate, asked, by } = row
  return (
    <div className="operating-coming__entry">
      <p>
        <strong>{term}</strong>
        {!asked && by.length > 0 && (
          <small> · {t('operating.comesAlong', { names: broughtBy(coming, row) })}</small>
        )}
      </p>
      {fate === 'made' && (
        <TextInput
          aria-label={t('operating.calledHere', { term })}
          placeholder={term}
          value={edits.names.get(entry) ?? name}
          onChange={({ target }) => edit({ names: new Map(edits.names).set(entry, target.value) })}
        />
      )}
      {children}
    </div>
  )
}

/** Lets one of the organisation's own records be what the entry is. */
export function Reuse({ row }: { readonly row: ComingRow }) {
  const { t } = useStrings()
  const { unitTypes, roles } = useOperating().model
  const { edits, edit } = useChoosing()
  const { entry, kind, term, suggested } = row
  const records = kind === 'role' ? roles : unitTypes
  const likely = records.filter(({ id }) => id === suggested)
  const others = records.filter(({ id }) => id !== suggested)
  return (
    <Select
      aria-label={t('operating.reuseOf', { term })}
      value={row.fate === 'reused' ? row.id : ''}
      options={[
        { value: '', label: t(kind === 'role' ? 'operating.bringInNewRole' : 'operating.bringInNewType') },
        ...likely.map(({ id, name }) => ({ value: id, label: t('operating.useYourSuggested', { name }) })),
        ...others.map(({ id, name }) => ({ value: id, label: t('operating.useYour', { name }) })),
      ]}
      onChange={(id) => edit({ reuse: new Map(edits.reuse).set(entry, id || undefined) })}
    />
  )
}
