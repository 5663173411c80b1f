import { type KeyboardEvent, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { formatCauseNumber, nextCauseNumber } from '#renderer/model/analysis/labels.ts'
import type { Cause, CauseStrength } from '#renderer/model/kinds/cause.ts'
import { STRENGTH_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import type { Landing } from '#renderer/shell/notKept/useLanding.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { stateInSentence } from '#shared/words/labelForms.ts'

import { Fold } from '../dialogs/fields/Fold.tsx'
import { StrengthSelect } from '../dialogs/fields/StrengthSelect.tsx'
import { rootToggleOf } from '../readers/cause/causeBar.ts'
import { useReader } from '../readers/readerContext.ts'
import { BLANK_CAUSE, type CauseDraft, causeFromDraft } from './causeFromDraft.ts'
import { CausesAlike } from './CausesAlike.tsx'
import { formKey } from './formKey.ts'
import { useDiscardAsk } from './useDiscardAsk.ts'
import { answerWhy, type AnswerProps, listsAsked } from './whyAsk.ts'

interface NewAnswerProps extends AnswerProps {
  /** The cause that was asked about. */
  readonly cause: Cause | undefined
  /** Says that nothing lies behind that cause. */
  readonly endHere: (toggle: () => Landing) => void
  /** Goes to the causes that are there, to link one as strongly as was chosen here. */
  readonly onPick: (strength: CauseStrength) => void
  readonly onClose: () => void
}

/** Answers with a new cause, in a line. */
export function NewAnswer(props: NewAnswerProps) {
  const { ask, candidates, working, answer, cause, endHere, onPick, onClose } = props
  const reader = useReader()
  const { t } = reader
  const { makeId } = useParts().props
  const [said, say] = useState(BLANK_CAUSE)
  const [isMissing, setMissing] = useState(false)
  const [isDetailed, setDetailed] = useState(false)
  const [refused, setRefused] = useState<string>()
  const { title, why, root, strength } = said
  const { cancel } = useDiscardAsk(title.trim() !== '' || why.trim() !== '', onClose)
  const leave = useLeaveSurface()
  const { causes } = listsAsked(ask, reader)
  const isDeeper = ask.mode === 'deeper'
  const count = ask.ids.length
  const change = (next: Partial<CauseDraft>) => say({ ...said, ...next })

  function add() {
    const isBlank = title.trim() === ''
    setMissing(isBlank)
    if (isBlank) return
    const id = makeId('ca')
    const draft = { ...said, title: title.trim(), why: why.trim() }
    const withMade = (now: readonly Cause[]) => [
      ...now,
      causeFromDraft(draft, { id, number: nextCauseNumber(now), t }),
    ]
    answer(id, root, answerWhy(ask, id, strength, withMade))
  }

  function use(id: string) {
    const held = candidates.find((each) => each.id === id)
    if (held) answer(id, isRootCause(held), answerWhy(ask, id, strength))
  }

  const { onRoot, rootRefused } =
    cause && !isRootCause(cause)
      ? rootToggleOf(
          { kind: 'cause', record: cause, ...(ask.scope !== undefined && { scope: ask.scope }) },
          reader,
        )
      : {}

  const number = formatCauseNumber(nextCauseNumber(causes), root)
  const firmly = stateInSentence(t(STRENGTH_LABEL[strength]))
  const addKey = count > 1 ? 'observation.ladderAddMany' : 'observation.ladderAdd'
  return (
    <div className="obs-form" onKeyDown={(key) => formKey(key, { record: add, cancel })}>
      <TextField
        label={t('observation.ladderField')}
        hint={t('observation.ladderExample')}
        error={isMissing && t('observation.causeTitleMissing')}
        autoFocus
        autoComplete="off"
        value={title}
        onChange={(text) => {
          change({ title: text })
          setMissing(false)
        }}
        onKeyDown={(key: KeyboardEvent) => {
          if (key.key !== 'Enter') return
          claimKey(key)
          add()
        }}
        data-testid="ladder-title"
      />
      <CausesAlike title={title} causes={candidates} onUse={use} />
      <FieldText>{t('observation.ladderMadeAs', { label: number, strength: firmly })}</FieldText>
      <Fold label={t('observation.ladderMore')} open={isDetailed} onToggle={setDetailed}>
        <TextField
          label={t('observation.causeWhy')}
          hint={t('observation.causeWhyExample')}
          rows={3}
          value={why}
          onChange={(text) => change({ why: text })}
        />
        <StrengthSelect
          label={t('observation.causeStrength')}
          hint={t('observation.causeStrengthExample')}
          value={strength}
          onChange={(next) => change({ strength: next })}
        />
        <Switch
          label={t('observation.causeRoot')}
          checked={root}
          onChange={(isRoot) => change({ root: isRoot })}
        />
      </Fold>
      <div className="obs-form__acts">
        <Button variant="primary" working={working} data-testid="ladder-add" onClick={add}>
          {isDeeper ? t('observation.ladderAddDeeper') : t(addKey, { count })}
        </Button>
        {candidates.length > 0 && (
          <Button onClick={() => onPick(strength)}>{t('observation.linkExistingOne')}</Button>
        )}
        {onRoot && (
          <Button
            disabled={working}
            data-guide="cause.root"
            onClick={() =>
              rootRefused === undefined ? leave(() => endHere(onRoot)) : setRefused(rootRefused)
            }
          >
            {t('observation.thisIsRoot')}
          </Button>
        )}
        <Button variant="quiet" onClick={cancel}>
          {t(isDeeper ? 'observation.ladderStop' : 'common.cancel')}
        </Button>
      </div>
      {refused && (
        <p role="alert" className="obs-hint">
          {refused}
        </p>
      )}
      {isDeeper && <FieldText>{t('observation.ladderRootSaid')}</FieldText>}
      {/* Undo reaches the open scope alone. */}
      {!isDeeper && ask.scope === undefined && <FieldText>{t('observation.ladderOneStep')}</FieldText>}
    </div>
  )
}
