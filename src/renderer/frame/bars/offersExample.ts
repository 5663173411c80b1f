import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'

/** Whether there is an example to look around in, and the person is not in it already. */
export function offersExample({ props }: Pick<ShellParts, 'props'>): boolean {
  return props.visiting === undefined && props.examples.length > 0
}
