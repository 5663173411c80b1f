import { useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { useIsOpen } from '#renderer/shell/places/useIsOpen.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

import type { ViewportMemory } from '../canvas/viewportMemory.ts'
import type { EditorState } from '../editor/useEditorState.ts'
import type { RunFields } from '../edits/layoutResult.ts'
import { LayoutRefused } from '../layout/layoutRefused.ts'
import type { TidyResult } from '../routing/tidyResult.ts'
import { layoutFailureMessage, type LayoutReports, layoutReports } from './layoutReports.ts'
import { useFrameBoard } from './useFrameBoard.ts'

/** The open board editor, as far as layouts need it. */
export interface LaidOutEditor {
  readonly state: EditorState
  readonly diagram: StoredDiagram | undefined
  readonly readOnly: boolean
  readonly tidyOptions: TidyOptions
  readonly groupTidyOptions: TidyOptions
  readonly viewports: ViewportMemory
  readonly notify?: Notify | undefined
}

export interface LayoutPass {
  readonly kind: 'route' | 'tidy'
  lay(model: StoredModel, board: StoredDiagram): Promise<TidyResult>
  /** The step that it joins, as long as that is the newest. */
  readonly amend?: string | undefined
  readonly meta?: RunFields | undefined
  readonly framesBoard?: boolean
  /** What is said when it fails, and when only the lines fail. */
  readonly failed: string
  readonly routingFailed?: string
}

export interface LayoutPasses extends LayoutReports {
  readonly busy: LayoutPass['kind'] | undefined
  /** Also before the screen has drawn it. */
  isBusy(): boolean
  /** Lays out the open board and writes the answer as one step; does nothing while another pass runs. */
  run(pass: LayoutPass): Promise<void>
  frame(): void
}

export function useLayoutPasses(editor: LaidOutEditor): LayoutPasses {
  const { t } = useStrings()
  const { history } = useScopeSession()
  const latest = useLatest(editor)
  const frame = useFrameBoard()
  const [busy, setBusy] = useState<LayoutPass['kind']>()
  const running = useRef(false)
  const isOpen = useIsOpen()
  const reports = layoutReports(t, (message) => latest.current.notify?.(message, 'error'))

  const land = async ({ lay, amend, meta = {}, framesBoard, routingFailed }: LayoutPass) => {
    const { signal, ...fields } = meta
    const { state } = latest.current
    const begun = state.actions.beginRun()
    if (!begun.board) return
    const result = await lay(state.model, begun.board)
    // A closed editor no longer knows what was drawn since, and would write over it.
    if (!isOpen() || signal?.aborted) throw new LayoutRefused('cancelled')

    // One that nobody asked for goes back with the agent's step before it, and is not in its way as the person's.
    const isAgents = fields.unattended && history().at(-1)?.origin === 'agent'
    const step = isAgents ? { ...fields, origin: 'agent' as const } : fields
    state.actions.applyTidyResult(begun, result, amend, step)
    if (result.routingError === undefined || !routingFailed) reports.reportSkippedTiers(result.skipped)
    else reports.reportLayoutError(t(routingFailed), result.routingError)
    if (!framesBoard) return
    if (latest.current.diagram?.id === begun.board.id) frame()
    else latest.current.viewports.forget(begun.board.id)
  }

  return {
    ...reports,
    busy,
    isBusy: () => running.current,
    frame,
    async run(pass) {
      if (running.current || !latest.current.diagram) return
      running.current = true
      setBusy(pass.kind)
      try {
        await land(pass)
      } catch (cause) {
        const message = layoutFailureMessage(cause, pass.failed, t)
        if (message !== undefined) reports.reportLayoutError(message, cause)
        throw cause
      } finally {
        running.current = false
        setBusy(undefined)
      }
    },
  }
}
