import './pageHosts.css'
import { useStrings } from '../language/useStrings.ts'
import { PartNotLoaded, type PartNotLoadedProps } from '../lazy/PartNotLoaded.tsx'
import { PageDialog } from './PageDialog.tsx'

/** Stands in the place of a view whose script did not come. */
export function ViewNotLoaded(given: PartNotLoadedProps) {
  return (
    <div className="kit-arriving">
      <PartNotLoaded {...given} />
    </div>
  )
}

/** The same for a page, over what it would have stood over. */
export function PageNotLoaded(given: PartNotLoadedProps) {
  const { t } = useStrings()
  return (
    <PageDialog aria-label={t('common.partNotLoaded')}>
      <ViewNotLoaded {...given} />
    </PageDialog>
  )
}
