/*
 * Gathers the layout and routing handlers of the open board into one object for the editor. The
 * handlers defined here describe a pass, with its function and failure texts, and give it to the
 * shared runner, which refuses a second pass, writes the result and reports failures. The
 * automatic first layout goes the same way, so it cannot overlap with one that a person started.
 */
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import type { RunFields } from '../edits/layoutResult.ts'
import { tidyBoard } from '../layout/tidyBoard.ts'
import { layersByCategory } from '../layout/tidyContainer.ts'
import { tidyGroup } from '../layout/tidyGroup.ts'
import { useAutoLayout } from '../routing/useAutoLayout.ts'
import { type LaidOutEditor, useLayoutPasses } from './useLayoutPasses.ts'
import { useReadingLayout } from './useReadingLayout.ts'
import { useRouteActions } from './useRouteActions.ts'

/** Everything by which the open board is laid out or routed. One pass runs at a time, and others are not kept waiting. */
export function useLayoutActions(editor: LaidOutEditor) {
  const { diagram, readOnly, tidyOptions, groupTidyOptions } = editor
  const { onLayoutSettled } = useScopeSession()
  const passes = useLayoutPasses(editor)
  const routes = useRouteActions(editor, passes)
  const reading = useReadingLayout(editor, passes)

  /** Fails when the board could not be tidied, which the person has then been told. */
  const handleTidy = (options: TidyOptions = tidyOptions, unattended = false, meta?: RunFields) =>
    passes.run({
      kind: 'tidy',
      // The board comes from the runner as the run begins, not from the last draw.
      lay: (model, board) => tidyBoard(model, board, options),
      meta,
      framesBoard: true,
      ...(unattended
        ? { failed: 'error.tidyUnattended', routingFailed: 'error.tidyRoutingUnattended' }
        : { failed: 'error.tidy', routingFailed: 'error.tidyRouting' }),
    })

  useAutoLayout({
    diagram,
    readOnly,
    busy: passes.busy !== undefined,
    options: tidyOptions,
    // Said twice for two purposes: the flag picks the failure texts, the field marks the step in
    // the history.
    run: (options) => handleTidy(options, true, { unattended: true }),
    onSettled: onLayoutSettled,
  })

  return {
    ...routes,
    ...reading,
    busy: passes.busy,
    reportLayoutError: passes.reportLayoutError,
    reportSkippedTiers: passes.reportSkippedTiers,
    handleTidy,
    // Does not frame the board afterwards, unlike the other two. A failure ends here because the
    // runner has already reported it; handleTidy lets it through to its caller.
    async handleTidyGroup(groupId: string) {
      if (diagram?.kind !== 'layer7') return
      await passes
        .run({
          kind: 'tidy',
          lay: (model, board) => tidyGroup(model, board, groupId, groupTidyOptions),
          failed: 'error.tidyGroupFailed',
          routingFailed: 'error.tidyGroup',
        })
        .catch(() => {})
    },
    handleLayers: () =>
      passes
        .run({
          kind: 'tidy',
          lay: layersByCategory,
          framesBoard: true,
          failed: 'error.tidy',
          routingFailed: 'error.tidyRouting',
        })
        .catch(() => {}),
  }
}
