import type { ReactNode } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import { type TechnologyKind, useLandscape } from '../landscapeParts.ts'
import { PHASE_WORD } from '../lens/lensValues.ts'

/** Names under a heading, with what explains them. */
export function Names({ title, names, none, note }: NamesProps) {
  return (
    <PanelSection title={title}>
      <p>{names.length > 0 ? names.join(', ') : none}</p>
      {note && <p className="landscape-note">{note}</p>}
    </PanelSection>
  )
}

interface NamesProps {
  readonly title: string
  readonly names: readonly string[]
  /** Said where there are none. */
  readonly none?: string
  readonly note?: ReactNode
}

/** Who looks after a service or a platform, and how far it is in its life. */
export function CareAndPhase({ id, phase }: { readonly id: string; readonly phase: LifecyclePhase }) {
  const { t } = useStrings()
  const { nameOf } = useLandscape().writing
  const { elements, relations } = useScopeSession().model
  const names = relations
    .filter(({ type, targetId }) => type === 'assigned' && targetId === id)
    .map(({ sourceId }) => recordsById(elements).get(sourceId)?.name ?? nameOf(sourceId))
  return (
    <>
      {names.length > 0 && <Names title={t('landscape.maintainedBy')} names={[...new Set(names)]} />}
      <Names title={t('landscape.lifecycle')} names={[t(PHASE_WORD[phase])]} />
    </>
  )
}

/** Asks what to add below a service or a platform. */
export function AddBelow({ kind, parentId, children }: AddBelowProps) {
  const { ask } = useLandscape()
  return (
    ask && (
      <Button
        size="small"
        onClick={({ currentTarget }) => {
          const { left, bottom } = currentTarget.getBoundingClientRect()
          ask({ kind, parentId, at: { x: left, y: bottom } })
        }}
      >
        {children}
      </Button>
    )
  )
}

interface AddBelowProps {
  readonly kind: TechnologyKind
  readonly parentId: string
  readonly children: ReactNode
}
