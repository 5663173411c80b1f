import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { FolderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'

import { remoteLine } from './syncWords.ts'
import { type SyncProps, useSyncResolve } from './useSyncResolve.ts'

/** What the panel about one's work says of a folder: how it stands to its remote. */
export function FolderYourWork({ own: given, ...asked }: SourceScreenProps) {
  const own = given as FolderOwn | undefined
  return own?.sync ? <RemoteSection own={own} {...asked} /> : null
}

function RemoteSection(props: SyncProps) {
  const { t } = useStrings()
  const { isParted, isWorking, resolve } = useSyncResolve(props)
  const line = remoteLine(props.own.pulled, isParted, t)
  if (line === undefined) return null

  return (
    <PanelSection title={t('sync.remote')}>
      <p data-testid="work-remote">{line}</p>
      {isParted && (
        <>
          <p>{t('sync.outcomes')}</p>
          <div className="kit-work-acts">
            <Button
              size="small"
              working={isWorking}
              data-testid="work-take-theirs-remote"
              onClick={() => resolve('theirs')}
            >
              {t('sync.takeTheirs')}
            </Button>
            <Button
              size="small"
              working={isWorking}
              data-testid="work-keep-ours-remote"
              onClick={() => resolve('ours')}
            >
              {t('sync.keepOurs')}
            </Button>
          </div>
        </>
      )}
    </PanelSection>
  )
}
