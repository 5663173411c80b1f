import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { SettingsSection } from '#renderer/kit/settings/SettingsPage.tsx'
import { focusLeaves } from '#renderer/kit/surfaces/focusLeaves.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { DEFAULT_ASPECT_CONFIG } from '#renderer/model/technology/aspectColumns.ts'
import { settledAspectKeys } from '#renderer/model/technology/settledAspectKeys.ts'
import { AspectColumnsEditor } from '#renderer/records/aspects/AspectColumnsEditor.tsx'

import { NotKept } from './NotKept.tsx'
import { useSettings } from './settingsContext.ts'
import { useFieldLanding } from './useFieldLanding.ts'

export function LandscapesTab() {
  const { t } = useStrings()
  const { model } = useSettings()
  return (
    <SettingsSection title={t('settings.landscapes')} note={t('settings.defaultColumns')}>
      {model && <DefaultColumns held={model.defaultAspectConfig ?? DEFAULT_ASPECT_CONFIG} />}
    </SettingsSection>
  )
}

type Columns = NonNullable<StoredModel['defaultAspectConfig']>

interface Edited {
  readonly columns: Columns
  /** The keys of the columns that were added here, which get lasting ones as they are written. */
  readonly fresh: ReadonlySet<string>
}

const NONE: ReadonlySet<string> = new Set()

const settled = ({ columns, fresh }: Edited): Columns =>
  settledAspectKeys(columns, fresh).filter(({ label }) => label.trim() !== '')

/** The columns with which a new landscape of the scope begins. */
function DefaultColumns({ held }: { readonly held: Columns }) {
  const { t } = useStrings()
  const { readOnly } = useSettings()
  const { value, change, commit, notLanded } = useFieldLanding<Edited>({
    field: 'defaultAspectConfig',
    held: { columns: held, fresh: NONE },
    said: settled,
    undo: t('settings.undoAspects'),
  })
  if (readOnly) {
    return (
      <ul>
        {held.map(({ key, label }) => (
          <li key={key}>{label}</li>
        ))}
      </ul>
    )
  }
  return (
    <div onBlur={(event) => focusLeaves(event) && commit()}>
      <AspectColumnsEditor {...value} onChange={(columns, fresh) => change({ columns, fresh })} />
      <NotKept notLanded={notLanded} />
    </div>
  )
}
