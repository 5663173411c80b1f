import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingNotKept } from '#renderer/kit/settings/SettingNotKept.tsx'

import type { NotLanded } from './useFieldLanding.ts'

/** Stands under a field whose change the store refused, or that others changed while somebody wrote. */
export function NotKept({ notLanded }: { readonly notLanded: NotLanded | undefined }) {
  const { t } = useStrings()
  if (!notLanded) return null
  const { hasMoved } = notLanded
  return (
    <SettingNotKept
      said={t(hasMoved ? 'kit.property.changedMeanwhile' : 'settings.notKept')}
      tryAgain={t(hasMoved ? 'shell.keepMine' : 'common.tryAgain')}
      putBack={t(hasMoved ? 'shell.takeTheirs' : 'work.putBack')}
      busy={notLanded.busy}
      onTryAgain={notLanded.tryAgain}
      onPutBack={notLanded.putBack}
    />
  )
}
