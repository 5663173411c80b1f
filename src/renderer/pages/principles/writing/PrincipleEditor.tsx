import { useState } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import type { Aspect, Principle } from '#renderer/model/kinds/principle.ts'
import { draftOf, type PrincipleDraft, principleOf } from '#renderer/model/principles/principleDraft.ts'
import { isStanding, sharpens } from '#renderer/model/principles/principleRefusal.ts'
import { printedNumber } from '#renderer/records/citations/printedNumber.ts'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'

import { DraftFields } from './DraftFields.tsx'
import { renumbered } from './renumbered.ts'

/** What is to be written: a principle of the open scope as it was when the writing began, or a new one. */
export interface PrincipleOrder {
  readonly principle?: Principle
  readonly title?: string
}

interface PrincipleEditorProps {
  readonly order: PrincipleOrder
  /** Told the principle once it is saved, and nothing when the person leaves it. */
  readonly onDone: (saved?: string) => void
}

const ENTRIES = {
  aspects: ({ id }: Aspect) => id,
  groups: (id: string) => id,
  newGroups: (name: string) => name,
}

export function PrincipleEditor({ order, onDone }: PrincipleEditorProps) {
  const { t } = useStrings()
  const access = usePrinciples()
  const { here, mayWrite, own, today } = access
  const { principle: begun, title = '' } = order
  const [first] = useState<PrincipleDraft>(() => (begun ? draftOf(begun) : { ...draftOf(), title }))
  const { draft, changed, round, write, over } = useMergedDraft(first, ENTRIES)
  const [refused, refuse] = useState<string>()
  const [asksNote, askNote] = useState(false)
  const standing = () => own(here).principles.find((each) => each.id === begun?.id && isStanding(each))

  function save(note?: string) {
    const now = standing()
    const merged = over(now ? draftOf(now) : first)
    if (!merged) return askNote(false)
    const next = renumbered(merged, begun, now)
    if (now && !note && sharpens(now, principleOf(next, now, now.groups, today))) return askNote(true)
    const saved = access.save(next, now, note)
    if (!('refused' in saved)) return onDone(saved.id)
    refuse(saved.refused)
    askNote(false)
  }

  function refusal(): string | undefined {
    if (!mayWrite(here)) return t('shell.readOnlyRefused')
    if (begun && !standing()) return t('command.gone')
    return isReady(draft) ? undefined : t('principles.saveNeeds')
  }

  const said = refused ?? (round > 0 ? 'kit.draft.changedMeanwhile' : undefined)
  return (
    <FocusedWindow
      title={begun ? t('principles.editWord', { number: printedNumber(begun) }) : t('principles.newTitle')}
      changed={changed}
      saveRefused={refusal()}
      error={said && t(said)}
      onSave={() => save()}
      onCancel={() => onDone()}
    >
      <DraftFields
        draft={draft}
        number={begun?.number}
        onChange={(patch) => {
          refuse(undefined)
          write(patch)
        }}
      />
      {asksNote && <SharpenDialog onSave={save} onClose={() => askNote(false)} />}
    </FocusedWindow>
  )
}

const isReady = ({ title, statement, aspects }: PrincipleDraft) =>
  title.trim() !== '' && statement.trim() !== '' && aspects.some(({ text }) => text.trim() !== '')

interface SharpenDialogProps {
  readonly onSave: (note: string) => void
  readonly onClose: () => void
}

/** Others decide by an accepted principle: they are told what became clearer. */
function SharpenDialog({ onSave, onClose }: SharpenDialogProps) {
  const { t } = useStrings()
  const [note, write] = useState('')
  const isBlank = note.trim() === ''
  return (
    <WritingDialog
      title={t('principles.sharpenTitle')}
      cancelLabel={t('principles.back')}
      onClose={onClose}
      onSubmit={() => !isBlank && onSave(note.trim())}
      outcome={{
        label: t('principles.sharpenSave'),
        type: 'submit',
        reason: isBlank ? t('principles.sharpenNeeds') : undefined,
      }}
    >
      <p>{t('principles.sharpenIntro')}</p>
      <TextField
        autoFocus
        required
        rows={2}
        label={t('principles.sharpenNote')}
        value={note}
        onChange={write}
      />
    </WritingDialog>
  )
}
