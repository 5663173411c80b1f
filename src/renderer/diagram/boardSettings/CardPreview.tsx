import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Card } from '#renderer/kit/marks/Card.tsx'
import type { AspectColumn } from '#renderer/model/kinds/diagram.ts'

import { AspectBadgeRow } from '../cards/AspectBadgeRow.tsx'

interface CardPreviewProps {
  readonly columns: readonly AspectColumn[]
  /** The cards of the board show their aspects. */
  readonly shown: boolean
}

/** A card as the board will draw it, before anybody has judged its aspects. */
export function CardPreview({ columns, shown }: CardPreviewProps) {
  const { t } = useStrings()
  return (
    <div className="bk-settings__preview">
      <FieldText>{t('diagramSettings.looksLike')}</FieldText>
      <Card
        name={t('diagramSettings.previewName')}
        marks={shown && columns.length > 0 && <AspectBadgeRow columns={columns} />}
      />
      <FieldText>{t('diagramSettings.previewNote')}</FieldText>
    </div>
  )
}
