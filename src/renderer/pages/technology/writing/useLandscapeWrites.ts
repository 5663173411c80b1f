import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { TechnologyLandscape } from '#renderer/model/technology/landscape.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { cardAt, cardRecords, isPlace } from '../cards.ts'
import type { LandscapeInputs } from '../landscapeParts.ts'
import { type LineWritten, useLineWrites } from './useLineWrites.ts'

type Inputs = Pick<LandscapeInputs, 'readOnly' | 'view'>

export type LandscapeWrites = ReturnType<typeof useLandscapeWrites>

/** Says what applications use and run on, and offers to take back what was said last. */
export function useLandscapeWrites(landscape: TechnologyLandscape, inputs: Inputs) {
  const { readOnly, view } = inputs
  const lines = useLineWrites(view)
  const { t } = useStrings()
  const { services, tree } = useParts()
  const [undo, offer] = useState<{ readonly word: string; readonly onUndo: () => void }>()
  const [ticking, edit] = useState<string>()
  const records = cardRecords(landscape)

  const nameOf = (id: string) =>
    (records.services.get(id) ?? records.platforms.get(id) ?? records.applications.get(id))?.name ??
    tree.index.lookup(id)?.name ??
    id

  async function land(write: Promise<LineWritten>, word: string): Promise<void> {
    const written = await write
    if (written.refused !== undefined) {
      services.toasts.notify(t('landscape.notWritten', { reason: written.refused }), 'warning')
    }
    if (!written.undo) return
    offer({
      word,
      onUndo() {
        offer(undefined)
        written.undo?.()
      },
    })
  }

  const setUse = (application: string, target: string, on: boolean) =>
    void land(
      lines.setUse(application, target, on),
      t(on ? 'landscape.nowUses' : 'landscape.noLongerUses', {
        app: nameOf(application),
        name: nameOf(target),
      }),
    )
  const setHost = (application: string, platform?: string) =>
    void land(
      lines.setHost(application, platform),
      t('landscape.nowRuns', {
        app: nameOf(application),
        name: platform === undefined ? t('landscape.runsNowhere') : nameOf(platform),
      }),
    )

  return {
    mayWrite: !readOnly,
    nameOf,
    setUse,
    setHost,
    /** Says that an application uses a card or runs on it, or no longer. */
    toggle(applicationId: string, card: string) {
      const application = records.applications.get(applicationId)
      if (!application || readOnly) return
      const { id } = cardAt(card)
      if (!isPlace(landscape, card)) setUse(applicationId, id, !application.saysUses.includes(id))
      else setHost(applicationId, application.saysHosted === id ? undefined : id)
    },
    undo,
    /** The application of which presses on rows say what it uses. */
    ticking: readOnly ? undefined : ticking,
    edit,
  }
}
