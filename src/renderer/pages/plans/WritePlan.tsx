import { useState } from 'react'

import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { planBodyTemplate } from '#renderer/model/plans/planBodyTemplate.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { useWritingView } from '#renderer/records/documents/useWritingView.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { useMayWritePlans } from './plansAccess.ts'
import { PlanText } from './PlanText.tsx'
import { usePlanWrites } from './usePlanWrites.ts'

interface WritePlanProps {
  /** As it was when the writing began. */
  readonly begun: Transition
  readonly onClose: () => void
}

/** Writes the text of a plan. What is written stays until it has landed or the person leaves it. */
export function WritePlan({ begun, onClose }: WritePlanProps) {
  const { t } = useStrings()
  const { model } = useScopeSession()
  const writes = usePlanWrites()
  const mayWrite = useMayWritePlans()
  const { view, views } = useWritingView()
  const { draft, changed, round, write, over } = useMergedDraft({ body: begun.body })
  const [hasFailed, fail] = useState(false)
  const now = model.transitions?.find(({ id }) => id === begun.id)

  function refusal(): string | undefined {
    if (!now) return t('command.gone')
    return mayWrite ? undefined : t('shell.readOnlyRefused')
  }

  function save() {
    if (!changed) return onClose()
    const merged = now && over({ body: now.body })
    if (!merged) return
    const stands = writes.updateTransition(begun.id, merged)
    fail(!stands)
    if (stands) onClose()
  }
  return (
    <FocusedWindow
      title={t('plan.editing')}
      number={transitionLabel(begun)}
      views={views}
      changed={changed}
      saveRefused={refusal()}
      error={hasFailed ? t('plan.notWritten') : round > 0 ? t('kit.draft.changedMeanwhile') : undefined}
      onSave={save}
      onCancel={onClose}
      data-guide="plan.writing"
    >
      <MarkdownEditor
        variant="pane"
        autoFocus
        attachable
        takesPictures
        label={t('plan.source')}
        value={draft.body}
        onChange={(body) => write({ body })}
        shownAs={view}
        template={{ label: t('md.fromTemplate'), text: planBodyTemplate(t) }}
        renderPreview={(text) => <PlanText text={text} />}
        onSubmit={save}
      />
    </FocusedWindow>
  )
}
