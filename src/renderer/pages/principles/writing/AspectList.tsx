import { Button } from '#renderer/kit/buttons/Button.tsx'
import { IconButton } from '#renderer/kit/buttons/IconButton.tsx'
import { Select } from '#renderer/kit/fields/Select.tsx'
import { TextArea } from '#renderer/kit/fields/TextArea.tsx'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'
import type { Aspect } from '#renderer/model/kinds/principle.ts'
import { formatAspectNumber } from '#renderer/model/principles/aspects.ts'
import type { PrincipleDraft } from '#renderer/model/principles/principleDraft.ts'
import { NATURE_WORD } from '#renderer/records/principles/principleWords.ts'
import { given } from '#shared/given.ts'
import { ASPECT_NATURES } from '#shared/vocabulary.ts'

interface AspectListProps {
  readonly makeId: (prefix: string) => string
  /** Of the principle; a new one has none yet. */
  readonly number: number | undefined
  readonly draft: Pick<PrincipleDraft, 'aspects' | 'lastAspect'>
  readonly onChange: (draft: Partial<PrincipleDraft>) => void
}

/** Writes the claims of a principle, each of which can be cited by itself. */
export function AspectList({ makeId, number, draft, onChange }: AspectListProps) {
  const { t } = useStrings()
  const { aspects, lastAspect } = draft
  const add = () => {
    const aspect: Aspect = { id: makeId('as'), number: lastAspect + 1, text: '', nature: 'design' }
    onChange({ aspects: [...aspects, aspect], lastAspect: aspect.number })
  }
  return (
    <Section
      title={t('principles.aspects')}
      aside={
        <Button size="small" onClick={add}>
          {t('principles.addAspect')}
        </Button>
      }
    >
      {aspects.length === 0 && <p>{t('principles.aspectsHelp')}</p>}
      <ul className="principles-aspects">
        {aspects.map((aspect, at) => (
          <AspectRow
            key={aspect.id}
            aspect={aspect}
            printed={number === undefined ? `.${aspect.number}` : formatAspectNumber(number, aspect.number)}
            onChange={(next) => onChange({ aspects: aspects.with(at, next) })}
            onRemove={() => onChange({ aspects: aspects.toSpliced(at, 1) })}
          />
        ))}
      </ul>
    </Section>
  )
}

interface AspectRowProps {
  readonly aspect: Aspect
  readonly printed: string
  readonly onChange: (aspect: Aspect) => void
  readonly onRemove: () => void
}

function AspectRow({ aspect, printed, onChange, onRemove }: AspectRowProps) {
  const { t } = useStrings()
  const { text, nature, signal = '' } = aspect
  return (
    <li>
      <code>{printed}</code>
      <TextArea
        rows={2}
        autoFocus={text === ''}
        aria-label={`${t('principles.aspectText')} ${printed}`}
        placeholder={t('principles.aspectText')}
        value={text}
        onChange={({ target }) => onChange({ ...aspect, text: target.value })}
      />
      <IconButton label={t('principles.removeAspect', { number: printed })} onClick={onRemove}>
        <CloseIcon size={12} />
      </IconButton>
      <div>
        <Select
          aria-label={t('principles.natureField')}
          value={nature}
          options={ASPECT_NATURES.map((value) => ({ value, label: t(NATURE_WORD[value]) }))}
          onChange={(next) => onChange({ ...aspect, nature: next as Aspect['nature'] })}
        />
        <TextInput
          aria-label={t('principles.signalField')}
          placeholder={t('principles.signalField')}
          value={signal}
          onChange={({ target }) => onChange(given({ ...aspect, signal: target.value || undefined }))}
        />
      </div>
    </li>
  )
}
