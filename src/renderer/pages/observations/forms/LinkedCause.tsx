/*
 * Edits a new cause together with its links as a controlled form: it keeps no state, and each edit
 * sends a whole new `LinkedDraft` through `onChange`. The links appear as one list of rows,
 * although the first is stored in the draft and the others in `behind`. Whether the draft is a
 * root cause decides if links behind it are shown and can be added.
 */
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { SectionHeading } from '#renderer/kit/fields/SectionHeading.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { formatCauseNumber, nextCauseNumber } from '#renderer/model/analysis/labels.ts'
import type { Cause, CauseStrength } from '#renderer/model/kinds/cause.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'

import { CauseDraftFields } from '../dialogs/fields/CauseDraftFields.tsx'
import { causeCandidate, causeOptions } from '../dialogs/fields/CausePicker.tsx'
import { type LinkRow, LinkRows } from '../dialogs/fields/LinkRows.tsx'
import { useReader } from '../readers/readerContext.ts'
import type { CauseDraft } from './causeFromDraft.ts'
import { CausesAlike } from './CausesAlike.tsx'

/** A new cause with the links that it is made with. */
export interface LinkedDraft {
  /**
   * Its `strength` belongs to the link with what the cause explains; links to deeper causes carry
   * their own.
   */
  readonly draft: CauseDraft
  /** What lies behind it. Left out while it is a root cause. */
  readonly behind: readonly { readonly id: string; readonly strength: CauseStrength }[]
}

interface LinkedCauseProps {
  readonly value: LinkedDraft
  readonly onChange: (value: LinkedDraft) => void
  /** What the cause is written for. */
  readonly explained: string
  /** The causes that could stand in its place. */
  readonly candidates: readonly Cause[]
  /** Those that could lie behind it. */
  readonly behind: readonly Cause[]
  /**
   * Shown at the draft fields; undefined while there is nothing to report.
   */
  readonly problem: string | undefined
  readonly onUse: (id: string) => void
}

/** Writes a cause of the open scope, with its links. */
export function LinkedCause(props: LinkedCauseProps) {
  // Two lists share a name here: the prop `behind` holds the causes that could be chosen and is
  // renamed `known`, while `behind` from `value` holds the links already chosen.
  const { value, onChange, explained, candidates, behind: known, problem, onUse } = props
  const { t, here, work, nameOfScope } = useReader()
  const { draft, behind } = value
  const { body = '', root, strength } = draft
  // Merges into the draft alone, so the links in `behind` are carried over unchanged.
  const change = (next: Partial<CauseDraft>) => onChange({ ...value, draft: { ...draft, ...next } })
  const deeper = known.map(causeCandidate)
  // The first row is the link to what is explained; it is fixed and has a key of its own that
  // `onStrength` checks for. For a root cause the deeper links are hidden but not removed from
  // `value`, so they reappear when the draft stops being a root cause.
  const rows: LinkRow[] = [
    {
      key: '',
      label: explained,
      root: false,
      strength,
      fixed: true,
      role: t('observation.causeExplainsRow'),
    },
    ...(root ? [] : behind).map(({ id, strength: firmly }) => {
      // A linked cause that is not among the known ones still gets a row, labelled with its bare
      // id and not marked as a root, so its link stays visible and can be removed.
      const { label = id, root: isRoot = false } = deeper.find((cause) => cause.id === id) ?? {}
      return { key: id, label, root: isRoot, strength: firmly, role: t('observation.causeBehind') }
    }),
  ]
  // The announced label is worked out from the causes now in `work` and the root setting, so it
  // can change while the form is open. The picker is told which ids are already linked, and a
  // cause picked there joins at the end with strength `normal`.
  return (
    <>
      <div className="obs-form" data-columns>
        <div className="obs-form__part">
          <CauseDraftFields
            draft={draft}
            onChange={(next) => onChange({ ...value, draft: next })}
            problem={problem}
          >
            <CausesAlike title={draft.title} causes={candidates} onUse={onUse} />
          </CauseDraftFields>
          <FieldText>
            {t('observation.madeAs', {
              scope: nameOfScope(here),
              label: formatCauseNumber(nextCauseNumber(work.causes), root),
            })}
          </FieldText>
        </div>
        <MarkdownEditor
          label={t('observation.formDescription')}
          testId="form-description"
          note={t('observation.formOptional')}
          helper={t('observation.causeBodyExample')}
          minRows={8}
          maxRows={24}
          value={body}
          onChange={(text) => change({ body: text })}
          renderPreview={renderMarkdown}
        />
      </div>
      <section>
        <SectionHeading>{t('observation.causeLinks')}</SectionHeading>
        <LinkRows
          label={t('observation.causeLinks')}
          rows={rows}
          onStrength={(key, firmly) => {
            // The strength of the fixed row lives in the draft, so it takes its own path and
            // returns before `behind` is touched. For another row only the link with that id is
            // replaced: making `b` stronger in a list of `a` and `b` leaves `a` and the order
            // alone.
            if (key === '') return change({ strength: firmly })
            onChange({
              ...value,
              behind: behind.map((link) => (link.id === key ? { id: key, strength: firmly } : link)),
            })
          }}
          onRemove={(key) => onChange({ ...value, behind: behind.filter(({ id }) => id !== key) })}
        />
        {root ? (
          <FieldText>{t('observation.rootNote')}</FieldText>
        ) : (
          known.length > 0 && (
            <PickToAdd
              pickerTestId="cause-picker"
              label={t('observation.causeBehindAdd')}
              tip={t('observation.causeBehindTip')}
              field={t('observation.existingIn', { scope: nameOfScope(here) })}
              nothing={t('observation.causeNoMatch')}
              options={causeOptions(
                deeper,
                t,
                behind.map(({ id }) => id),
              )}
              onPick={(id) => onChange({ ...value, behind: [...behind, { id, strength: 'normal' }] })}
            />
          )
        )}
      </section>
    </>
  )
}
