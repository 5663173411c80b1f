import './reports.css'
import type { ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PageDialog } from '#renderer/kit/pages/PageDialog.tsx'
import { PageHead } from '#renderer/kit/pages/PageHead.tsx'
import { PageState } from '#renderer/kit/pages/PageState.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

interface ReportPageProps {
  /** The kind of thing that it is about. */
  readonly kind: string
  readonly missing: string
  /** Absent for what the scope does not hold. */
  readonly told:
    | { readonly heading: string; readonly sentence: string; readonly facts: readonly string[] }
    | undefined
  readonly children: ReactNode
}

/** What would happen if one thing went, in a sentence and in lists. */
export function ReportPage({ kind, missing, told, children }: ReportPageProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  return (
    <PageDialog aria-label={kind} onClose={moves.close}>
      <div className="reports">
        {told ? (
          <>
            <small>{kind}</small>
            <PageHead title={told.heading} meta={told.sentence}>
              <p className="reports__facts">{told.facts.join(' · ')}</p>
            </PageHead>
            {children}
          </>
        ) : (
          <PageState
            state="empty"
            title={missing}
            action={{ label: t('register.emptyGo'), onPress: moves.close }}
          />
        )}
      </div>
    </PageDialog>
  )
}
