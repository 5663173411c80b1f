/*
 * Offers a list of questions to colour a view by, and words the button after the current choice.
 * The chosen id is held by the caller: a pick only calls back, and the tick and the label follow
 * from the value that returns. Further questions go into a submenu, which is left out when it
 * would be empty.
 */
import { useStrings } from '../language/useStrings.ts'
import type { MenuEntry } from '../surfaces/menuEntries.ts'
import { ViewBarMenu } from './ViewBarMenu.tsx'

export interface ColourQuestion {
  readonly id: string
  readonly label: string
  /** The heading under which it is listed. */
  readonly group?: string
}

interface ColourMenuProps {
  readonly questions: readonly ColourQuestion[]
  readonly more?: { readonly label: string; readonly questions: readonly ColourQuestion[] }
  readonly value?: string | undefined
  /** Names the answer where none of the questions has it. */
  readonly upLabel?: string | undefined
  /** Without an id there is no colour. */
  readonly onChange: (id?: string) => void
  readonly 'data-guide'?: string
}

/** What the things of a view are coloured by. */
export function ColourMenu({ questions, more, value, upLabel, onChange, ...given }: ColourMenuProps) {
  const { t } = useStrings()
  const all = [...questions, ...(more?.questions ?? [])]
  // Looks through the submenu's questions too; an id found in neither list is shown under upLabel.
  const shown = value === undefined ? undefined : (all.find(({ id }) => id === value)?.label ?? upLabel)
  const act = ({ id, label }: ColourQuestion): MenuEntry => ({
    label,
    checked: id === value,
    onSelect: () => onChange(id),
  })
  const items: readonly MenuEntry[] = [
    { label: t('kit.colour.none'), checked: value === undefined, onSelect: () => onChange() },
    { line: true },
    ...questions.flatMap((question, index) => {
      const { group } = question
      // A heading is drawn where the group differs from that of the question before. Groups A, A,
      // B give headings at the first and third; A, B, A would repeat A, so members of a group must
      // stand together.
      const isFirst = group !== undefined && group !== questions[index - 1]?.group
      return isFirst ? [{ heading: group }, act(question)] : [act(question)]
    }),
    ...(more && more.questions.length > 0
      ? [{ line: true } as const, { label: more.label, items: more.questions.map(act) }]
      : []),
  ]
  return (
    <ViewBarMenu
      {...given}
      label={shown === undefined ? t('kit.colour') : t('kit.colour.on', { question: shown })}
      menuLabel={t('kit.colour')}
      on={shown !== undefined}
      items={items}
    />
  )
}
