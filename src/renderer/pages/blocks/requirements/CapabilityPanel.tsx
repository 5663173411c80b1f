import { isTypedOverNewer } from '#renderer/kit/drafts/writeTyped.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { RecordActions } from '#renderer/kit/recordPage/RecordActions.tsx'
import { COVER_WORD, NEED_WORD } from '#renderer/model/buildingBlocks/blockWords.ts'
import { withCapability } from '#renderer/model/buildingBlocks/capabilityEdits.ts'
import { chapterBody, requirementHeading } from '#renderer/model/buildingBlocks/documentChapters.ts'
import { readComparison } from '#renderer/model/evaluations/readComparison.ts'
import { useBlocks } from '#renderer/records/buildingBlocks/blocksContext.ts'
import { LevelBall } from '#renderer/records/buildingBlocks/LevelBall.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { useBlock } from '../blockContext.ts'
import { BlockText } from '../document/BlockText.tsx'
import { capabilityRemoved } from './requirementEdits.ts'
import { useRequirementsPart } from './useRequirementsPart.ts'

interface CapabilityPanelProps {
  readonly id: string
  /** The scope whose comparison is up. */
  readonly comparedAt: string | undefined
  readonly onEdit: () => void
  readonly onClose: () => void
}

/** One capability beside the grid: what it means, who needs it, and how the options cover it. */
export function CapabilityPanel({ id, comparedAt, onEdit, onClose }: CapabilityPanelProps) {
  const { t } = useStrings()
  const { aspectLabel } = useBlocks()
  const { document, refusal, row, writeAhead } = useBlock()
  const parts = useRequirementsPart()
  const { notify } = useParts().services.toasts
  const { capabilities = [], contexts = [] } = row.block
  const capability = capabilities.find((each) => each.id === id)
  if (!capability) return null

  const { text: name, must = false, aspect } = capability
  const isWritable = refusal === undefined
  const chapter = document && (chapterBody(document.text, requirementHeading(capability)) ?? '')
  const served = aspect && aspectLabel(aspect)
  const named = (text: string) =>
    writeAhead((block) => {
      const held = block.capabilities?.find((each) => each.id === id)
      return held && withCapability(block, id, { ...held, must: held.must === true, text }, parts)
    })
  function rename(text: string) {
    if (text.trim() === '') return t('blocks.capabilityNeedsWords')
    named(text)
    if (isTypedOverNewer()) {
      notify(t('common.namedMeanwhile', { name }), 'info', { undo: { onPress: () => named(name) } })
    }
    return undefined
  }

  return (
    <Panel
      kind={t('blocks.capability')}
      name={name}
      nameOf={id}
      onRename={isWritable ? rename : undefined}
      facts={must && t('blocks.mustLabel')}
      actions={
        isWritable && (
          <RecordActions
            edit={{ onPress: onEdit }}
            moreLabel={t('blocks.moreOf', { name })}
            more={[
              {
                label: t('blocks.remove'),
                final: true,
                onSelect() {
                  writeAhead(capabilityRemoved(id))
                  onClose()
                },
              },
            ]}
          />
        )
      }
      onClose={onClose}
    >
      <PanelSection title={t('blocks.description')}>
        <BlockText document={document} part={chapter} empty={t('blocks.capabilityEmpty')} />
        {isWritable && chapter === '' && (
          <PanelLink onPress={onEdit}>{t('blocks.capabilityWrite')}</PanelLink>
        )}
      </PanelSection>
      {served && (
        <PanelSection title={t('blocks.aspectField')}>
          <p title={served.title}>{served.label}</p>
        </PanelSection>
      )}
      {contexts.length > 0 && (
        <PanelSection title={t('blocks.capabilityNeeds')}>
          <ul className="blocks-levels">
            {contexts.map((context) => {
              const need = new Map(Object.entries(context.needs)).get(id) ?? 0
              return (
                <li key={context.id}>
                  <span>{context.name}</span>
                  <LevelBall level={need} quiet />
                  {t(NEED_WORD[need])}
                </li>
              )
            })}
          </ul>
        </PanelSection>
      )}
      {comparedAt !== undefined && <Covered id={id} scope={comparedAt} />}
    </Panel>
  )
}

function Covered({ id, scope }: { readonly id: string; readonly scope: string }) {
  const { t } = useStrings()
  const { evaluationsOf, nameOfScope } = useBlocks()
  const { block } = useBlock().row
  const evaluation = evaluationsOf(block.id).find((each) => each.scope === scope)?.evaluation
  const reading = evaluation && readComparison(block, evaluation)
  const cells = reading?.capabilities.find(({ capability }) => capability.id === id)?.cells
  if (!cells?.size) return null
  return (
    <PanelSection title={t('blocks.capabilityCovers', { scope: nameOfScope(scope) })}>
      <ul className="blocks-levels">
        {reading?.options.map(({ sbb }) => {
          const { level, short, how } = cells.get(sbb.id)!
          return (
            <li key={sbb.id}>
              <span>{sbb.name}</span>
              <LevelBall level={level} />
              {[t(COVER_WORD[level]), short > 0 && t('blocks.shortBy', { count: short })]
                .filter(Boolean)
                .join(', ')}
              {how && <small>{how}</small>}
            </li>
          )
        })}
      </ul>
    </PanelSection>
  )
}
