import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** The way from a record to the history, and at the far end what takes it away from where it is read. */
export function ReaderFoot({ away }: { readonly away?: ReactNode }) {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <span className="operating-foot">
      <PanelLink onPress={() => moves.go({ page: 'history' })}>{t('operating.history')}</PanelLink>
      {away}
    </span>
  )
}
