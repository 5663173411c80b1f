import { useSyncExternalStore } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import {
  ViewBarAct,
  ViewBarCheck,
  ViewBarChoice,
  ViewBarHeading,
} from '#renderer/kit/viewBar/viewBarItems.tsx'
import { ViewBarPanel } from '#renderer/kit/viewBar/ViewBarPanel.tsx'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'

import { useEditor } from '../editorShell/editorContext.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { canCancelElkLayout, cancelElkLayout, followElkLayouts } from '../layout/layoutEngine.ts'

/** Lays the board out and leads its lines. */
export function ArrangeBar() {
  const { t } = useStrings()
  const { kept: board, layout, view: settings } = useEditor()
  const { tidyOptions: options, setTidyOptions } = settings
  const canCancel = useSyncExternalStore(followElkLayouts, canCancelElkLayout)
  const set = (change: Partial<TidyOptions>) => setTidyOptions((held) => ({ ...held, ...change }))
  const isInside = board.kind === 'container'

  return (
    <ViewBarPanel
      label={t('bar.arrange')}
      busy={busyOf(layout.busy, canCancel, t)}
      data-guide="board.arrange"
    >
      {(close) => {
        const act = (label: string, says: string, run: () => Promise<unknown>) => (
          <ViewBarAct
            label={t(label)}
            says={t(says)}
            onClick={() => {
              close()
              // The layout tells of its failures itself.
              run().catch(() => {})
            }}
          />
        )
        return (
          <>
            {act('bar.tidy', 'bar.tidySays', () => layout.handleTidy())}
            {isInside && act('bar.layers', 'bar.layersSays', () => layout.handleLayers())}
            {act('bar.route', 'bar.routeSays', () => layout.handleRouteEdges())}
            {act('bar.routeAll', 'bar.routeAllSays', () => layout.handleRouteEdgesAll())}
            <ViewBarAct
              label={t('bar.autoRoute')}
              says={t(layout.autoRoute ? 'bar.on' : 'bar.off')}
              title={layout.autoRouteNote}
              aria-pressed={layout.autoRoute}
              onClick={layout.handleToggleAutoRoute}
            />
            <ViewBarHeading>{t('bar.direction')}</ViewBarHeading>
            <ViewBarChoice
              label={t('bar.direction')}
              value={options.direction}
              options={[
                { value: 'auto', label: t('tidy.auto') },
                { value: 'horizontal', label: t('tidy.across') },
                { value: 'vertical', label: t('tidy.down') },
                { value: 'hybrid', label: t('tidy.hybrid') },
              ]}
              onChange={(direction) => set({ direction })}
            />
            <ViewBarHeading>{t('tidy.density')}</ViewBarHeading>
            <ViewBarChoice
              label={t('tidy.density')}
              value={options.density}
              options={[
                { value: 'compact', label: t('tidy.compact') },
                { value: 'normal', label: t('tidy.normal') },
                { value: 'spacious', label: t('tidy.spacious') },
              ]}
              onChange={(density) => set({ density })}
            />
            <ViewBarHeading>{t('bar.leaveAlone')}</ViewBarHeading>
            <ViewBarCheck
              label={t('tidy.pinAnchors')}
              checked={options.pinAnchorPoints}
              onChange={(pinAnchorPoints) => set({ pinAnchorPoints })}
            />
            <ViewBarCheck
              label={t(isInside ? 'tidy.pinBoundary' : 'tidy.pinGroups')}
              checked={options.pinGroups}
              onChange={(pinGroups) => set({ pinGroups })}
            />
            <ViewBarCheck
              label={t(isInside ? 'tidy.pinBoundaryContents' : 'tidy.pinGroupContents')}
              checked={options.pinGroupContents}
              onChange={(pinGroupContents) => set({ pinGroupContents })}
            />
          </>
        )
      }}
    </ViewBarPanel>
  )
}

function busyOf(
  run: EditorParts['layout']['busy'],
  canCancel: boolean,
  t: ReturnType<typeof useStrings>['t'],
) {
  if (!run) return undefined
  return run === 'tidy' && canCancel
    ? { label: t('toolbar.cancelTidy'), onPress: cancelElkLayout }
    : { label: t('bar.arranging') }
}
