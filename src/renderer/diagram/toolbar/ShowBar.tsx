/*
 * Draws the controls for what boards show: a panel of checks with one choice, and two toggle
 * buttons for the inside of an application. Nothing is stored here. Values and setters are read
 * from the editor context, so a change goes out through a setter and comes back as a new value
 * when the context renders again.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import {
  ViewBarButton,
  ViewBarCheck,
  ViewBarChoice,
  ViewBarHeading,
} from '#renderer/kit/viewBar/viewBarItems.tsx'
import { ViewBarPanel } from '#renderer/kit/viewBar/ViewBarPanel.tsx'

import { useEditor } from '../editorShell/editorContext.ts'

/** How much a person wants to see on boards; nothing of it is kept with the scope. */
export function ShowBar() {
  const { t } = useStrings()
  const { kept: board, view: settings } = useEditor()
  // The inside of an application has a status setting of its own. The same check reads and writes
  // `containerStatus` there and `showStatus` elsewhere, so value and setter must switch together.
  // The choice for line labels is left out there, because `ContainerWords` has a button for them.
  const isInside = board.kind === 'container'
  // The setting is a boolean but is offered as two words: true reads as 'always' and false as
  // 'onHover'. The handler below turns the word back by comparing it with 'always', so both places
  // must use the same words.
  const labels = settings.showEdgeLabels ? 'always' : 'onHover'
  return (
    <ViewBarPanel label={t('bar.show')} data-guide="board.show">
      {() => (
        <>
          <ViewBarHeading>{t('bar.onCards')}</ViewBarHeading>
          <ViewBarCheck
            label={t('bar.statusDots')}
            checked={isInside ? settings.containerStatus : settings.showStatus}
            onChange={isInside ? settings.setContainerStatus : settings.setShowStatus}
          />
          <ViewBarCheck
            label={t('bar.lifecycleWord')}
            checked={settings.showLifecycle}
            onChange={settings.setShowLifecycle}
          />
          <ViewBarCheck
            label={t('bar.descriptions')}
            checked={settings.cardDescriptions}
            onChange={settings.setShowDescriptions}
          />
          {!isInside && (
            <>
              <ViewBarHeading>{t('bar.lineLabels')}</ViewBarHeading>
              <ViewBarChoice
                label={t('bar.lineLabels')}
                value={labels}
                options={[
                  { value: 'onHover', label: t('bar.onHover') },
                  { value: 'always', label: t('bar.always') },
                ]}
                onChange={(chosen) => settings.setShowEdgeLabels(chosen === 'always')}
              />
            </>
          )}
          <ViewBarHeading>{t('bar.onCanvas')}</ViewBarHeading>
          <ViewBarCheck label={t('bar.key')} checked={settings.showKey} onChange={settings.setShowKey} />
          <ViewBarCheck
            label={t('bar.map')}
            checked={settings.showMinimap}
            onChange={settings.setShowMinimap}
          />
        </>
      )}
    </ViewBarPanel>
  )
}

/** What the inside of an application can show besides. */
export function ContainerWords() {
  const { t } = useStrings()
  const { view: settings, board } = useEditor()
  const { containerLabels, setContainerLabels } = settings
  // Deployment belongs to the board, not to the view settings, and the board works out the next
  // value itself. The labels differ: their button passes a function that flips the value held.
  const { showDeployment, toggleDeployment } = board
  return (
    <>
      <ViewBarButton
        on={containerLabels}
        aria-pressed={containerLabels}
        data-guide="board.labels"
        onClick={() => setContainerLabels((on) => !on)}
      >
        {t('bar.lineLabels')}
      </ViewBarButton>
      <ViewBarButton
        on={showDeployment}
        aria-pressed={showDeployment}
        data-guide="board.deployment"
        onClick={toggleDeployment}
      >
        {t('toolbar.deployment')}
      </ViewBarButton>
    </>
  )
}
