import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useHome } from './homeContext.ts'
import { NewViewButton } from './NewViewButton.tsx'

/** What can be done from the head of a home; while it holds nothing, its first steps offer what can be made. */
export function HomeActions({ isBare }: { readonly isBare: boolean }) {
  const { t } = useStrings()
  const { publishesSteps } = useShell()
  const { moves, provider } = useParts()
  const { path, dialogs, mayWrite } = useHome()
  const waysIn = path === ROOT_SCOPE ? provider.offered : []
  return (
    <div className="home__actions">
      {!publishesSteps &&
        waysIn.map((way) => (
          <Button key={way.kind} variant="quiet" onClick={() => way.onConnect()}>
            {t(way.labelKey)}
          </Button>
        ))}
      {mayWrite && !isBare && (
        <>
          <NewViewButton label={t('org.newBoard')} />
          <Button data-guide="org.newScope" onClick={() => dialogs.addUnder(path)}>
            {t('picker.newScope')}
          </Button>
        </>
      )}
      {mayWrite && (
        <Button variant="quiet" onClick={() => moves.go({ scope: path, page: 'settings' })}>
          {t('group.open')}
        </Button>
      )}
      {publishesSteps && waysIn.length > 0 && (
        <MenuButton
          variant="quiet"
          label={t('org.workElsewhere')}
          items={waysIn.map((way) => ({ label: t(way.labelKey), onSelect: () => way.onConnect() }))}
        />
      )}
    </div>
  )
}
