import { matchesQuery } from '#renderer/model/lists/searchStems.ts'

export interface FilterOption {
  readonly value: string
  readonly label: string
  /** What the line of filter words says; the label where there is none. */
  readonly word?: string | undefined
  readonly count?: number | undefined
  /** The heading that it stands under. */
  readonly group?: string | undefined
}

export interface FilterField {
  readonly id: string
  readonly label: string
  readonly options: readonly FilterOption[]
  /** Offers a box that narrows the options. */
  readonly narrow?: boolean | undefined
  readonly guide?: string | undefined
}

/** The values chosen in each field, in the order they were chosen. A field without any has no entry. */
export type Filters = Readonly<Record<string, readonly string[]>>

/** One word of what a list is filtered by, and how to take it away. */
export interface FilterWord {
  readonly id: string
  readonly word: string
  /** What it filters. */
  readonly label: string
  readonly onRemove: () => void
}

/** The values with one ticked or unticked. */
export function onOff(values: readonly string[], value: string, on: boolean): string[] {
  return on ? [...values, value] : values.filter((each) => each !== value)
}

export function withField(filters: Filters, field: string, values: readonly string[]): Filters {
  const { [field]: _, ...others } = filters
  return values.length > 0 ? { ...others, [field]: values } : others
}

/** A word for each chosen value, one that no option carries as it is written. */
export function chosenWords(
  fields: readonly FilterField[],
  filters: Filters,
  onFilters: (filters: Filters) => void,
): FilterWord[] {
  return fields.flatMap(({ id, label, options }) => {
    const chosen = filters[id] ?? []
    return chosen.map((value) => {
      const option = options.find((each) => each.value === value)
      return {
        id: `${id}:${value}`,
        word: option?.word ?? option?.label ?? value,
        label,
        onRemove: () => onFilters(withField(filters, id, onOff(chosen, value, false))),
      }
    })
  })
}

/** The options whose label holds the text, each under its group's heading where a run of that group begins. */
export function narrowed(options: readonly FilterOption[], text: string) {
  const left = options.filter(({ label }) => matchesQuery(text, [label]))
  return left.map((option, at) => ({
    ...option,
    heading: option.group === left[at - 1]?.group ? undefined : option.group,
  }))
}
