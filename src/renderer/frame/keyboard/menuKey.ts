import { acceleratorMatches } from '#renderer/kit/keys/accelerator.ts'
import { commandKey } from '#renderer/kit/keys/keyClaims.ts'
import { type Abilities, offered } from '#renderer/shell/commands/offered.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'
import { FILE_MENU, type MenuCommand, PREFERENCES_ITEM } from '#shared/appCommands/menuTables.ts'

type Press = Pick<KeyboardEvent, 'altKey' | 'ctrlKey' | 'key' | 'metaKey' | 'shiftKey'>

export function undoKey(press: Press): 'redo' | 'undo' | undefined {
  if (!commandKey(press) || press.altKey) return undefined
  const key = press.key.toLowerCase()
  if (key === 'z') return press.shiftKey ? 'redo' : 'undo'
  return key === 'y' && !press.shiftKey ? 'redo' : undefined
}

const ALL: Abilities = { scope: true, connect: true, picture: true, example: true }

/** What a page answers by chord where no menu of the host does. */
const WEB_KEYED: readonly MenuCommand[] = [...offered(FILE_MENU, 'web', ALL), PREFERENCES_ITEM].filter(
  (item): item is MenuCommand => item.kind === 'item' && item.accelerator !== undefined,
)

interface Now {
  readonly boardUp: boolean
  readonly modal: boolean
  readonly visiting: boolean
}

/** What a chord of the menus does now: a command, a refusal, or nothing more than keeping the browser from it. */
export type MenuKeyAnswer = { readonly run?: AppCommand; readonly refused?: string }

export function menuKey(
  press: Press,
  can: Abilities,
  { boardUp, modal, visiting }: Now,
  mac?: boolean,
): MenuKeyAnswer | undefined {
  const item = WEB_KEYED.find(({ accelerator }) => acceleratorMatches(accelerator ?? '', press, mac))
  if (!item) return undefined

  const isSave = item.command.type === 'save'
  const isUnmet = (item.needs ?? []).some((need) => !can[need])
  // A board saves by the same chord itself.
  if (isSave && boardUp && !modal && !isUnmet && !visiting) return undefined
  if (modal) return {}
  if (isSave && visiting) return { refused: 'menu.saveExample' }
  if (!isUnmet) return { run: item.command }
  return { refused: item.needs?.includes('scope') && !can.scope ? 'menu.saveNothingOpen' : 'menu.notNow' }
}

/** In an example the reason is always the example, and what becomes of the person's own work in it. */
export function exampleWord(refused: string, visiting: true | 'copy' | undefined): string {
  const isOfSaving = refused === 'menu.saveNothingOpen' || refused === 'menu.saveExample'
  if (!visiting || !isOfSaving) return refused
  return visiting === 'copy' ? 'menu.saveExampleCopy' : 'menu.saveExample'
}
