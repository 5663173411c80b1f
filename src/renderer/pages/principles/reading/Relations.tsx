import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useLeaveSurface } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { Picker } from '#renderer/kit/picker/Picker.tsx'
import type { PrincipleReference, PrincipleRelation } from '#renderer/model/kinds/principle.ts'
import { isStanding } from '#renderer/model/principles/principleRefusal.ts'
import type { FoundPrinciple } from '#renderer/model/principles/suggestPrinciples.ts'
import { printedNumber } from '#renderer/records/citations/printedNumber.ts'
import { usePrinciples } from '#renderer/records/principles/principlesContext.ts'
import { PRINCIPLE_RELATION_KINDS } from '#shared/vocabulary.ts'

import { refOf, rowId } from '../principleSections.ts'

const KIND_WORD: Readonly<Record<PrincipleRelation['kind'], string>> = {
  tension: 'principles.inTensionWith',
  refines: 'principles.refines',
}

interface RelationsProps {
  readonly found: FoundPrinciple
  readonly onPick: (principle: PrincipleReference) => void
}

/** The principles that pull against this one, and those that it makes more exact. */
export function Relations({ found, onPick }: RelationsProps) {
  const { t } = useStrings()
  const access = usePrinciples()
  const leave = useLeaveSurface()
  const [relating, relate] = useState(false)
  const { id, relations = [] } = found.principle
  const isWritable = access.mayWrite(found.scope) && isStanding(found.principle)
  if (relations.length === 0 && !isWritable) return null

  return (
    <Section
      title={t('principles.related')}
      aside={
        isWritable && (
          <Button size="small" onClick={() => relate(true)}>
            {t('principles.relate')}
          </Button>
        )
      }
    >
      <ul className="principles-lines">
        {relations.map((relation) => {
          const other = access.find(relation.to)?.principle
          return (
            <li key={`${relation.kind} ${rowId(relation.to)}`}>
              <small>{t(KIND_WORD[relation.kind])}</small>
              <span>
                {other ? (
                  <PanelLink onPress={() => leave(() => onPick(relation.to))}>
                    {printedNumber(other)} {other.title}
                  </PanelLink>
                ) : (
                  t('principles.citationGone')
                )}
              </span>
              {isWritable && (
                <IconButton
                  size="small"
                  label={t('principles.unrelate')}
                  onClick={() => access.unrelate(id, relation)}
                >
                  <CloseIcon size={12} />
                </IconButton>
              )}
            </li>
          )
        })}
      </ul>
      {relating && <RelateDialog found={found} onClose={() => relate(false)} />}
    </Section>
  )
}

/** Of many principles the one that is meant is found sooner by a word of it. */
const FEW = 8

interface RelateDialogProps extends Omit<RelationsProps, 'onPick'> {
  readonly onClose: () => void
}

function RelateDialog({ found, onClose }: RelateDialogProps) {
  const { t } = useStrings()
  const access = usePrinciples()
  const [kind, setKind] = useState<PrincipleRelation['kind']>('tension')
  const others = access.inForce().filter((other) => rowId(refOf(other)) !== rowId(refOf(found)))
  const options = others.map((other) => ({
    id: rowId(refOf(other)),
    label: `${printedNumber(other.principle)} ${other.principle.title}`,
    detail: other.scope === found.scope ? undefined : access.nameOfScope(other.scope),
  }))
  const pick = (row: string) => {
    const to = others.map(refOf).find((ref) => rowId(ref) === row)
    if (to && access.relate(found.principle.id, { kind, to })) onClose()
  }
  return (
    <Dialog
      open
      size="m"
      title={t('principles.relate')}
      onClose={onClose}
      actions={{ cancel: { label: t('common.cancel'), onClick: onClose } }}
    >
      <SelectField
        label={t('principles.relationKind')}
        value={kind}
        onChange={(next) => setKind(next as PrincipleRelation['kind'])}
        options={PRINCIPLE_RELATION_KINDS.map((value) => ({ value, label: t(KIND_WORD[value]) }))}
      />
      <Picker
        autoFocus
        label={t('principles.principleField')}
        options={options}
        maxShown={FEW}
        onPick={(option) => pick(option.id)}
      />
    </Dialog>
  )
}
