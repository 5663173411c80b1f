import type { CanvasMenuHost, CanvasMenuState, MenuArgs } from '../canvasMenu.ts'

/** What an action is told of the item that was picked. */
export interface MenuCall {
  readonly host: CanvasMenuHost
  readonly state: CanvasMenuState
  readonly args: MenuArgs
  /** What the menu is about, or else what is selected. */
  readonly elementIds: readonly string[]
  readonly elementId: string | undefined
  readonly connectionId: string | undefined
}

/** An item whose answer lies with the canvas that shows the menu, or with the menu of a tab. */
interface AnsweredElsewhere {
  readonly answeredBy: 'canvas' | 'tabMenu'
}

export interface MenuActions {
  readonly [id: string]: AnsweredElsewhere | ((call: MenuCall) => void)
}

/** An action on the element of the menu. */
export function onElement(act: (call: MenuCall, elementId: string) => void) {
  return (call: MenuCall): void => {
    if (call.elementId !== undefined) act(call, call.elementId)
  }
}

/** An action on the line of the menu. */
export function onLine(act: (call: MenuCall, connectionId: string) => void) {
  return (call: MenuCall): void => {
    if (call.connectionId !== undefined) act(call, call.connectionId)
  }
}
