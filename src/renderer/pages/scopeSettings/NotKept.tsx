import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingNotKept } from '#renderer/kit/settings/SettingNotKept.tsx'

import type { NotLanded } from './useFieldLanding.ts'

/** Stands under a field whose change the store refused. */
export function NotKept({ notLanded }: { readonly notLanded: NotLanded | undefined }) {
  const { t } = useStrings()
  if (!notLanded) return null
  return (
    <SettingNotKept
      said={t('settings.notKept')}
      tryAgain={t('common.tryAgain')}
      putBack={t('work.putBack')}
      busy={notLanded.busy}
      onTryAgain={notLanded.tryAgain}
      onPutBack={notLanded.putBack}
    />
  )
}
