import type { Abilities } from '#renderer/shell/commands/offered.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'

import { offersExample } from './offersExample.ts'

/** What the app's commands can do on the screen that is up. */
export function abilitiesNow(parts: ShellParts): Abilities {
  const { frame, provider } = parts
  const { open, screen } = frame.get()
  const scope = open !== undefined
  return {
    scope,
    connect: provider.offered.some(({ hostMenu }) => hostMenu),
    picture: screen?.kind === 'workspace' && screen.boardUp === true,
    example: offersExample(parts),
  }
}

/** Whether an example is looked at, and whether the person would lose work of their own in it. */
export function visitNow({ props }: Pick<ShellParts, 'props'>): true | 'copy' | undefined {
  return props.visiting && (props.visiting.holdsWork ? 'copy' : true)
}
