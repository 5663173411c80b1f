import './interactions.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { NameLink } from '#renderer/kit/buttons/NameLink.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { AddIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { INTERACTION_MODE_LABEL, type Relation } from '#renderer/model/kinds/relation.ts'

export interface InteractionLine {
  readonly row: Relation
  /** The name of the unit at the other end. */
  readonly other: string
  /** The name of the scope that keeps it, where that is not the open one. */
  readonly keptIn?: string | undefined
  readonly editable: boolean
}

interface InteractionsSectionProps {
  readonly lines: readonly InteractionLine[]
  readonly onDeclare?: (() => void) | undefined
  readonly onEdit: (row: Relation) => void
}

const NO_DAY = '…'

/** With whom a unit works, and how. */
export function InteractionsSection({ lines, onDeclare, onEdit }: InteractionsSectionProps) {
  const { t, language } = useStrings()
  const shown = (day?: string) => (day === undefined ? NO_DAY : formatDay(day, language))
  const said = ({ row, other, keptIn }: InteractionLine) => {
    const { mode, validFrom, validUntil } = row
    return [
      other,
      mode && t(INTERACTION_MODE_LABEL[mode]),
      (validFrom ?? validUntil) && `${shown(validFrom)} – ${shown(validUntil)}`,
      keptIn !== undefined && t('interacts.keptIn', { scope: keptIn }),
    ]
      .filter(Boolean)
      .join(' · ')
  }
  return (
    <PanelSection title={t('interacts.title')}>
      <div className="interactions" data-testid="unit-interactions">
        {lines.length === 0 && <FieldText>{t('interacts.none')}</FieldText>}
        {lines.map((line) => (
          <p key={`${line.keptIn ?? ''} ${line.row.id}`} data-testid="unit-interaction">
            {line.editable ? <NameLink name={said(line)} onPress={() => onEdit(line.row)} /> : said(line)}
          </p>
        ))}
        {onDeclare && (
          <Button
            variant="quiet"
            size="small"
            icon={<AddIcon size={14} />}
            data-testid="unit-interaction-add"
            onClick={onDeclare}
          >
            {t('interacts.add')}
          </Button>
        )}
      </div>
    </PanelSection>
  )
}
