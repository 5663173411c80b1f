/*
 * Draws the acts for keeping work, moving it and looking back at it. Most buttons send a command
 * over the bus and leave the doing to whoever listens there. What is offered depends on the open
 * screen, on the right to write, and on whether the source publishes steps, which also decides
 * where the ways to move stand.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { PropertyRow } from '#renderer/kit/propertyRows/PropertyRow.tsx'
import { PropertyRows } from '#renderer/kit/propertyRows/PropertyRows.tsx'
import { MoreMenu } from '#renderer/kit/surfaces/MoreMenu.tsx'
import { useChoose, useFrame, useFrameStore, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { sourceLabel } from '#renderer/shell/sources/sourceLabel.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { visitNow } from '../bars/abilities.ts'
import { noScopeReason } from '../bars/OverflowMenu.tsx'

/** What a person can do to keep their work, to move it, and to look back at it. */
export function WorkActs() {
  const { t } = useStrings()
  const choose = useChoose()
  const parts = useParts()
  const { kind, publishesSteps, sayings, source } = useShell()
  const screen = useFrame(useFrameStore(), 'screen')
  // Any other kind of screen counts as nothing open: saving is then left out, and exporting keeps
  // its plain look.
  const open = screen?.kind === 'workspace' ? screen : undefined
  // Governs saving and taking a snapshot. Exporting is offered without it, so a person who may not
  // write can still take a file away.
  const mayWrite = parts.writable(useScopeUp())
  const place = sourceLabel(source, t, kind.chip?.(), sayings?.labelKey)
  // One list serves both layouts: a menu beside the other acts where steps are published, and a
  // section of buttons where they are not.
  const moves = useWaysToMove()
  const { send } = parts.commands.bus
  const visiting = visitNow(parts)
  // Holds a text key, not the text; it is translated at the button. Without a visit there is no
  // reason to give.
  const unsavable = visiting && noScopeReason({ scope: true }, visiting)
  return (
    <>
      <PanelSection title={t('frame.keepIt')}>
        <div className="kit-work-acts">
          {open && mayWrite && (
            <Button size="small" reason={unsavable && t(unsavable)} onClick={() => send({ type: 'save' })}>
              {t('menu.save')}
            </Button>
          )}
          <Button
            size="small"
            variant={open?.saveFailed ? 'primary' : 'plain'}
            onClick={() => send({ type: 'export' })}
          >
            {t('menu.exportWorkingFile')}
          </Button>
          {mayWrite && (
            <Button size="small" onClick={() => send({ type: 'snapshot' })}>
              {t('menu.snapshot')}
            </Button>
          )}
          {publishesSteps && <MoreMenu size="small" label={t('frame.moveIt')} items={moves} />}
        </div>
      </PanelSection>
      {!publishesSteps && (
        <PanelSection title={t('frame.moveIt')}>
          {place && (
            <PropertyRows readOnly>
              <PropertyRow label={t('work.keptNow')} value={place} />
            </PropertyRows>
          )}
          <div className="kit-work-acts">
            {moves.map(({ label, onSelect }, at) => (
              <Button key={at} variant="quiet" size="small" onClick={onSelect}>
                {label}
              </Button>
            ))}
          </div>
        </PanelSection>
      )}
      <PanelSection title={t('frame.lookBack')}>
        <div className="kit-work-acts">
          <Button variant="quiet" size="small" onClick={() => choose({ panel: 'activity' })}>
            {t('shell.activity')}
          </Button>
          <Button variant="quiet" size="small" onClick={() => send({ type: 'history' })}>
            {t('menu.history')}
          </Button>
        </div>
      </PanelSection>
    </>
  )
}

/** The ways to work from elsewhere: where work was kept before, a file, another place, and those opened lately. */
function useWaysToMove(): readonly { readonly label: string; onSelect(): void }[] {
  const { t } = useStrings()
  const { commands, props, provider } = useParts()
  const { source } = useShell()
  // Each provider on offer adds one entry to connect and, further down, one for each recent place
  // that can be reopened. All the connecting entries come before the first recent one.
  const { offered } = provider
  const { back } = props
  return [
    ...(back ? [{ label: t('work.goBack'), onSelect: back }] : []),
    { label: t('menu.open'), onSelect: () => commands.bus.send({ type: 'open' }) },
    ...offered.map(({ labelKey, onConnect }) => ({ label: t(labelKey), onSelect: () => onConnect() })),
    ...offered.flatMap(({ recent = [], onReopen }) =>
      recent
        // By its key: folders in different places may bear one name.
        .filter(({ key }) => onReopen && key !== source.key)
        .map(({ key, label }) => ({
          label: t('work.workFrom', { name: label }),
          // The filter has already dropped places that cannot be reopened, but the type checker
          // does not carry that over into this callback, hence the optional call.
          onSelect: () => onReopen?.(key),
        })),
    ),
  ]
}
