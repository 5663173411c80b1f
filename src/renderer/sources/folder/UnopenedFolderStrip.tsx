import { useSyncExternalStore } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { Strip } from '../browser/Strip.tsx'
import { unopenedFolder } from './unopenedFolder.ts'

/** Without it the person would take what this browser keeps, or an empty start, for all that is left of their work. */
export function UnopenedFolderStrip() {
  const name = useSyncExternalStore(unopenedFolder.on, unopenedFolder.now)
  return name !== undefined && <Unopened name={name} />
}

function Unopened({ name }: { readonly name: string }) {
  const { t } = useStrings()
  const { source } = useShell()
  const way = useParts().provider.offered.find(({ kind }) => kind === 'folder')
  if (source.provider !== 'browserStorage' || !way) return null
  return (
    <Strip
      tone="warning"
      text={t('folder.unopened', { name })}
      action={
        <>
          <Button size="small" onClick={() => way.onConnect()}>
            {t('folder.choose')}
          </Button>
          <IconButton size="small" label={t('common.close')} onClick={() => unopenedFolder.say(undefined)}>
            <CloseIcon />
          </IconButton>
        </>
      }
    />
  )
}
