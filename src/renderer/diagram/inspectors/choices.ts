import type { Option } from '#renderer/kit/fields/optionKeys.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** One of a few values of a field; the empty one stands for a field that is absent. */
interface Choice<Value extends string> {
  readonly value: Value
  /** Of its words. */
  readonly key: string
}

export function choicesIn(choices: readonly Choice<string>[], t: Translate): readonly Option[] {
  return choices.map(({ value, key }) => ({ value, label: t(key) }))
}

export function wordFor(choices: readonly Choice<string>[], value: string, t: Translate): string | undefined {
  const choice = choices.find((each) => each.value === value)
  return choice && t(choice.key)
}

/** What is written for a value that was chosen. */
export function choiceOf<Value extends string>(
  choices: readonly Choice<Value>[],
  chosen: string,
): Exclude<Value, ''> | undefined {
  const value = choices.find((each) => each.value === chosen)?.value
  return value ? (value as Exclude<Value, ''>) : undefined
}
