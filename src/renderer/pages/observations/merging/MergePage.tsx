import './merging.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FocusedWindow } from '#renderer/kit/pages/FocusedWindow.tsx'
import type { RecordAddress } from '#renderer/model/analysis/analysisWork.ts'

import type { MergeKind } from './mergeCandidates.ts'
import { MergedLinks } from './MergedLinks.tsx'
import { useMerge } from './useMerge.ts'
import { WhatItSays } from './WhatItSays.tsx'
import { WhatToMerge } from './WhatToMerge.tsx'

interface MergePageProps {
  readonly kind: MergeKind
  /** The first is to stay. */
  readonly records: readonly RecordAddress[]
  readonly onMerged: (survivor: RecordAddress) => void
  readonly onClose: () => void
}

/** Lets several records become one, and shows beforehand what changes. */
export function MergePage({ kind, records, onMerged, onClose }: MergePageProps) {
  const { t } = useStrings()
  const merging = useMerge(kind, records, onMerged)
  const { survivor, blocked } = merging
  return (
    <FocusedWindow
      title={t(kind === 'cause' ? 'observation.mergeTitleCauses' : 'observation.mergeTitleObservations')}
      middle={<p role="status">{blocked}</p>}
      changed={merging.isChanged}
      saveLabel={
        survivor
          ? t('observation.mergeConfirm', { label: merging.codeOf(survivor) })
          : t('observation.actMerge')
      }
      saveRefused={blocked}
      saveGuide="merge.confirm"
      working={merging.working}
      onSave={merging.run}
      onCancel={onClose}
      data-guide="merge"
    >
      <div className="obs-merging">
        <p>{t('observation.mergeIntro')}</p>
        <WhatToMerge merging={merging} />
        <WhatItSays merging={merging} />
        <MergedLinks merging={merging} />
      </div>
    </FocusedWindow>
  )
}
