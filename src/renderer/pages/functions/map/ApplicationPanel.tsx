import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { MapRow } from '#renderer/model/sheets/readMap.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useMapParts } from './mapParts.ts'

interface ApplicationPanelProps {
  readonly id: string
  readonly width: number
}

/** What an application does for the functions of a map, and what only it does. */
export function ApplicationPanel({ id, width }: ApplicationPanelProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { functions, pick, scope, nameOfScope } = useMapParts()
  const { columns, rows } = functions.reading
  const { name = id, known = false, where = scope } = columns.find((column) => column.id === id) ?? {}
  const supported = rows.filter((row) => row.leaf && row.supportedBy.includes(id))
  const alone = supported.filter((row) => row.supportedBy.length === 1)
  return (
    <Panel
      key={id}
      kind={t('map.system')}
      name={name}
      facts={known ? t('map.keptIn', { scope: nameOfScope(where) }) : undefined}
      status={known ? undefined : t('map.unknownApplication')}
      width={width}
      onClose={() => pick(undefined)}
    >
      {known && (
        <p className="map-open">
          <Button
            size="small"
            aria-label={t('sheet.open', { name })}
            onClick={() => moves.go({ scope: where, page: 'element', id })}
          >
            {t('map.openApplication')}
          </Button>
        </p>
      )}
      <Functions title={t('map.supports')} rows={supported} />
      {alone.length > 0 && <Functions title={t('map.onlySystem')} rows={alone} />}
    </Panel>
  )
}

function Functions({ title, rows }: { readonly title: string; readonly rows: readonly MapRow[] }) {
  const { bringOn } = useMapParts()
  return (
    <PanelSection title={title} aside={`${rows.length}`}>
      <ul className="map-functions">
        {rows.map(({ element: { id, name } }) => (
          <li key={id}>
            <PanelLink onPress={() => bringOn(id)}>{name}</PanelLink>
          </li>
        ))}
      </ul>
    </PanelSection>
  )
}
