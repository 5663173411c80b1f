import type { FrameGiven } from '../frameParts.ts'

/** Whether there is an example to look around in, and the person is not in it already. */
export function offersExample({ props }: Pick<FrameGiven, 'props'>): boolean {
  return props.visiting === undefined && props.examples.length > 0
}
