import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { List } from '#renderer/kit/list/List.tsx'
import type { LibraryRow } from '#renderer/model/library/libraryRows.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What is asked before an element comes onto a board. */
export type LibraryQuestion =
  | { readonly kind: 'picking'; readonly rows: readonly LibraryRow[] }
  /** No scope defines it: whether this one is to. */
  | { readonly kind: 'asking'; readonly name: string; readonly canDrawOnly: boolean }
  /** Whether an application is one's own or another's. */
  | { readonly kind: 'placing'; readonly name: string }

export interface LibraryAnswers {
  pick(id: string): void
  own(): void
  drawOnly(): void
  place(zone: 'externalSystems' | 'landscape'): void
  close(): void
}

interface AddFromLibraryProps {
  readonly question: LibraryQuestion | undefined
  readonly answers: LibraryAnswers
}

/** Brings what the organisation has already onto the open board. */
export function AddFromLibraryDialog({ question, answers }: AddFromLibraryProps) {
  if (question?.kind === 'asking') return <AskOwn {...question} answers={answers} />
  if (question?.kind === 'placing') return <AskPlace {...question} answers={answers} />
  return question && <PickElement {...question} answers={answers} />
}

interface Asked {
  readonly name: string
  readonly answers: LibraryAnswers
}

function AskOwn({ name, canDrawOnly, answers }: Asked & { readonly canDrawOnly: boolean }) {
  const { t } = useStrings()
  return (
    <Dialog
      open
      title={t('library.ownTitle', { name })}
      onClose={answers.close}
      actions={{
        cancel: { label: t('common.cancel'), onClick: answers.close },
        also: [canDrawOnly && { label: t('library.drawOnly'), onClick: answers.drawOnly }],
        outcome: { label: t('library.own'), onClick: answers.own },
      }}
    >
      <p>{t('library.ownBody', { name })}</p>
    </Dialog>
  )
}

function AskPlace({ name, answers }: Asked) {
  const { t } = useStrings()
  const rows = [
    { id: 'landscape', text: t('library.placeDomain'), fact: t('library.placeDomainWhat') },
    { id: 'externalSystems', text: t('library.placeExternal'), fact: t('library.placeExternalWhat') },
  ] as const
  return (
    <Dialog
      open
      title={t('library.placeTitle', { name })}
      onClose={answers.close}
      actions={{ cancel: { label: t('common.cancel'), onClick: answers.close } }}
    >
      <List
        doors
        label={t('library.placeTitle', { name })}
        groups={[{ id: '', label: '', rows }]}
        onOpen={(id) => answers.place(id === 'landscape' ? id : 'externalSystems')}
      />
    </Dialog>
  )
}

type PickProps = Pick<AddFromLibraryProps, 'answers'> & {
  readonly rows: readonly LibraryRow[]
}

function PickElement({ rows, answers }: PickProps) {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const [query, find] = useState('')
  const found = rows.filter(({ id, name }) => matchesQuery(query, [name, id]))
  const [only, ...others] = found
  return (
    <Dialog
      open
      steady
      title={t('library.title')}
      onClose={answers.close}
      actions={{ cancel: { label: t('common.cancel'), onClick: answers.close } }}
    >
      <p>{t(rows.length > 0 ? 'library.hint' : 'library.none')}</p>
      {rows.length > 0 && (
        <>
          <FindField
            fill
            autoFocus
            label={t('library.search')}
            placeholder={t('library.searchPlaceholder')}
            value={query}
            onChange={find}
            onKeyDown={(press) => {
              if (press.key !== 'Enter' || !only || others.length > 0) return
              claimKey(press)
              answers.pick(only.id)
            }}
          />
          <List
            doors
            label={t('library.title')}
            groups={[
              {
                id: '',
                label: '',
                rows: found.map((row) => ({
                  id: row.id,
                  text: row.name,
                  fact: whereKept(row, nameOfScope, t),
                })),
              },
            ]}
            onOpen={answers.pick}
            empty={<p>{t('library.noMatches', { query: query.trim() })}</p>}
          />
        </>
      )}
    </Dialog>
  )
}

function whereKept(
  { kind, master, held, chosen }: LibraryRow,
  nameOfScope: (path: string) => string,
  t: Translate,
) {
  if (!chosen && !held && master === undefined) return t('library.nobodyDefines')
  const where =
    chosen ?? (held ? t('library.heldHere') : t('library.definedIn', { scope: nameOfScope(master ?? '') }))
  if (kind === 'platform') return `${t('kind.platform')} · ${where}`
  return kind === 'platformService' ? `${t('kind.platformService')} · ${where}` : where
}
