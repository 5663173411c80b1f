import { Button } from '#renderer/kit/buttons/Button.tsx'
import { PencilIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import { CHECK_CATALOGUE, findingKind } from '#renderer/model/checks/checkCatalogue.ts'
import { CHECK_WEIGHT_LABEL } from '#renderer/model/checks/checkLabels.ts'
import type { CheckInstance } from '#renderer/model/findings/checkInstances.ts'
import type { RegisterRecord } from '#renderer/model/registers/registerRecords.ts'
import { FindingActions } from '#renderer/records/findings/FindingActions.tsx'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePlaceListView } from '#renderer/shell/places/usePlaceListView.ts'

import type { RegisterTab } from './tabs/registerTab.ts'

interface RegisterPreviewProps<Row extends RegisterRecord> {
  readonly tab: RegisterTab<Row>
  /** The rows as the list shows them. */
  readonly shown: readonly Row[]
}

/** Reads the picked row over the list: what is known of it, and what is found about it. */
export function RegisterPreview<Row extends RegisterRecord>({ tab, shown }: RegisterPreviewProps<Row>) {
  const { t } = useStrings()
  const { moves, writable } = useParts()
  const [view, setView] = usePlaceListView()
  const row = tab.rows.find(({ id }) => id === view.select)
  if (!row) return null

  const { id, master: scope } = row
  const { report } = tab
  return (
    <Preview
      ids={shown.map((each) => each.id)}
      currentId={id}
      onSelect={(select) => setView({ ...view, select: select ?? null })}
      title={row.name}
      listWord={tab.listWord}
      openFull={
        scope !== undefined ? { onPress: () => moves.go({ scope, page: 'document', id }) } : undefined
      }
      actions={
        scope !== undefined &&
        writable(scope) && (
          <Button
            icon={<PencilIcon size={14} />}
            onClick={() => moves.go({ scope, page: 'document', id, edit: true })}
          >
            {t('kit.record.edit')}
          </Button>
        )
      }
      next={
        scope !== undefined && (
          <div className="registers__ways">
            <Button data-guide={tab.openRowGuide} onClick={() => moves.go({ scope, page: 'element', id })}>
              {t('register.openOnBoard')}
            </Button>
            {report && (
              <Button onClick={() => moves.go({ scope, page: report.page, id })}>{report.label}</Button>
            )}
          </div>
        )
      }
      facts={tab
        .factsOf(row)
        .filter(([, value]) => value !== undefined && value !== false && value !== '')
        .map(([label, value]) => (
          <PreviewFact key={label} label={label}>
            {value}
          </PreviewFact>
        ))}
    >
      <RecordFindings instances={tab.instancesOf(id)} />
    </Preview>
  )
}

function RecordFindings({ instances }: { readonly instances: readonly CheckInstance[] }) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { scope: home } = usePlace()
  if (instances.length === 0) return <p className="registers__quiet">{t('register.noFindings')}</p>
  return instances.map((instance) => {
    const { why, weight } = CHECK_CATALOGUE[instance.key]
    return (
      <section key={instance.id} className="registers__finding" data-finding={findingKind(instance.key)}>
        <h3>
          <Mark kind={weight} label={t(CHECK_WEIGHT_LABEL[weight].name)} /> {instance.text}
        </h3>
        <p className="registers__quiet">{t(why)}</p>
        <div className="registers__ways">
          <FindingActions instance={instance} />
          <Button
            onClick={() => moves.go({ scope: home, page: 'checks', id: instance.key, select: instance.id })}
          >
            {t('register.seeInChecks')}
          </Button>
        </div>
      </section>
    )
  })
}
