import { type FormEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FilterPop } from '#renderer/kit/list/FilterPop.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import type { ObservationFilters } from '#renderer/shell/preferences/savedFilters.ts'

import { describeFilters, recallFilter, saveFilter } from './keptFilters.ts'

const LONGEST_NAME = 40

interface SavedFiltersPopoverProps {
  readonly filters: ObservationFilters
  /** Something is filtered that could be saved. */
  readonly canSave: boolean
  /** The paths that are looked at. */
  readonly scopes: readonly string[]
  readonly onRecall: (filters: ObservationFilters) => void
}

/** Keeps filters under a name, and brings them back. */
export function SavedFiltersPopover({ filters, canSave, scopes, onRecall }: SavedFiltersPopoverProps) {
  const { t } = useStrings()
  const { list, onChange } = useParts().savedFilters
  const [name, setName] = useState('')

  const missing = name.trim() === '' ? 'observation.savedNameMissing' : undefined
  const refused = canSave ? missing : 'observation.savedNeedsFilter'
  useDraft(refused === undefined)

  function save(submission: FormEvent) {
    submission.preventDefault()
    if (refused) return
    onChange((stored) => saveFilter(stored, name, filters))
    setName('')
  }

  return (
    <FilterPop name={t('observation.savedFiltersTip')} face={t('observation.savedFilters')}>
      {(close) => (
        <>
          {list.length === 0 && <p>{t('observation.savedNone')}</p>}
          <ul className="obs-saved">
            {list.map((saved) => (
              <li key={saved.name}>
                <button
                  type="button"
                  onClick={() => {
                    close()
                    onRecall(recallFilter(saved, scopes))
                  }}
                >
                  <span>{saved.name}</span>
                  <small>{describeFilters(saved.filters, t)}</small>
                </button>
                <IconButton
                  size="small"
                  label={t('observation.savedDelete', { name: saved.name })}
                  onClick={() => onChange((stored) => stored.filter((each) => each.name !== saved.name))}
                >
                  <CloseIcon size={12} />
                </IconButton>
              </li>
            ))}
          </ul>
          <form className="obs-saved__new" onSubmit={save}>
            <TextField
              label={t('observation.savedName')}
              maxLength={LONGEST_NAME}
              disabled={!canSave}
              placeholder={t(canSave ? 'observation.savedNameExample' : 'observation.savedNeedsFilter')}
              value={name}
              onChange={setName}
            />
            <Button type="submit" reason={refused && t(refused)}>
              {t('observation.savedSave')}
            </Button>
            <small>{t('observation.savedNote')}</small>
          </form>
        </>
      )}
    </FilterPop>
  )
}
