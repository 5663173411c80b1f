import { fold } from '#renderer/model/lists/searchStems.ts'

/** One entry to choose; its id is what the picker hands back. */
export interface PickerOption {
  readonly id: string
  readonly label: string
  /** What it is called, where the label also says what tells it from others of that name. */
  readonly name?: string | undefined
  /** Of another kind than what can be made here, which may have the same name. */
  readonly isOther?: boolean
  /** A second text beside the name, found last. */
  readonly detail?: string | undefined
  /** The heading under which the entry stands. */
  readonly group?: string | undefined
  /** Why the entry cannot be chosen; it stands in place of the detail. */
  readonly refused?: string | undefined
}

export type PickerRow =
  | { readonly kind: 'heading'; readonly words: string }
  | { readonly kind: 'heading'; readonly key: 'kit.picker.recent' }
  | { readonly kind: 'option'; readonly option: PickerOption }
  | { readonly kind: 'create' }

export type PickableRow = Exclude<PickerRow, { readonly kind: 'heading' }>

type NoteKey = 'kit.picker.none' | 'kit.picker.nothing' | 'kit.picker.typeToSearch'

export interface PickerList {
  readonly rows: readonly PickerRow[]
  /** How many entries more there would be. */
  readonly more: number
  readonly note?: NoteKey
}

interface PickerAsked {
  readonly options: readonly PickerOption[]
  /** Shown until something is typed. */
  readonly recent?: readonly PickerOption[] | undefined
  readonly typed: string
  readonly mayCreate: boolean
  readonly maxShown: number
}

const CREATE: PickerRow = { kind: 'create' }

/** What a picker lists for what has been typed so far. */
export function pickerRows({ options, recent, typed, mayCreate, maxShown }: PickerAsked): PickerList {
  if (typed === '' && recent) {
    if (recent.length === 0) return { rows: [], more: 0, note: 'kit.picker.typeToSearch' }
    return {
      rows: [{ kind: 'heading', key: 'kit.picker.recent' }, ...listed(recent, maxShown)],
      more: beyond(recent, maxShown),
    }
  }
  if (options.length === 0 && typed === '' && !mayCreate)
    return { rows: [], more: 0, note: 'kit.picker.none' }
  const found = matching(options, typed)
  const isHeld = found.some(({ label, name = label, isOther }) => !isOther && fold(name) === fold(typed))
  const create = mayCreate && typed !== '' && !isHeld ? [CREATE] : []
  if (found.length > 0 || typed === '') {
    return { rows: [...listed(found, maxShown), ...create], more: beyond(found, maxShown) }
  }

  return create.length > 0 ? { rows: create, more: 0 } : { rows: [], more: 0, note: 'kit.picker.nothing' }
}

/** The options that hold the words, the closest first. */
function matching(options: readonly PickerOption[], query: string): readonly PickerOption[] {
  const sought = fold(query.trim())
  if (sought === '') return options
  const ranked = options.map((option) => ({ option, rank: rankOf(option, sought) }))
  return ranked
    .filter(({ rank }) => rank >= 0)
    .toSorted((one, other) => one.rank - other.rank)
    .map(({ option }) => option)
}

function rankOf({ label, name = label, detail = '' }: PickerOption, sought: string): number {
  const said = fold(label)
  if (fold(name) === sought) return 0
  if (said.startsWith(sought)) return 1
  if (said.includes(sought)) return 2
  return fold(detail).includes(sought) ? 3 : -1
}

function listed(options: readonly PickerOption[], maxShown: number): readonly PickerRow[] {
  const shown = inGroups(options).slice(0, maxShown)
  return shown.flatMap((option, at) => [
    ...(option.group && option.group !== shown[at - 1]?.group
      ? [{ kind: 'heading', words: option.group } as const]
      : []),
    { kind: 'option', option } as const,
  ])
}

/** Each group in one piece, where its first entry stands. */
function inGroups(options: readonly PickerOption[]): readonly PickerOption[] {
  const groups = new Set(options.map(({ group }) => group))
  return groups.size > 1
    ? [...groups].flatMap((group) => options.filter((option) => option.group === group))
    : options
}

function beyond({ length }: readonly PickerOption[], maxShown: number): number {
  return Math.max(0, length - maxShown)
}
