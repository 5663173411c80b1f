import { useMemo } from 'react'

import type { Rect } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { tileInto } from '#renderer/model/boards/boardCommands.ts'
import { besideItems } from '#renderer/model/boards/itemCommands.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { PosterItem, SheetCell } from '#renderer/model/kinds/diagram.ts'
import { placeBlocks } from '#renderer/model/sheets/poster/placeBlocks.ts'
import type { PosterLayout } from '#renderer/model/sheets/poster/posterPlaces.ts'
import { landStep } from '#renderer/session/landStep.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { linked, newElement, openSheet, type SheetGiven } from './sheetActions.ts'

interface PosterGiven extends SheetGiven {
  readonly session: SheetGiven['session'] & Pick<ModelSession, 'redo' | 'undo'>
  readonly makeId: (prefix: string) => string
}

export type PosterActions = ReturnType<typeof posterActions>

export function usePosterActions(sheetId: string): PosterActions {
  const { t: s } = useStrings()
  const { makeId } = useParts().props
  const { current, dispatch, ids, indexed, redo, undo } = useScopeSession()
  return useMemo(
    () => posterActions({ session: { current, dispatch, ids, indexed, redo, undo }, s, sheetId, makeId }),
    [current, dispatch, ids, indexed, redo, undo, s, sheetId, makeId],
  )
}

/** What people lay out and say on the poster of a sheet; each call is one step of undo. */
export function posterActions(at: PosterGiven) {
  const { session, sheetId: diagramId, makeId } = at
  const land = (commands: readonly Command[]) => openSheet(at) !== undefined && landStep(session, commands)
  const remove = (type: string, ids: string, rows: readonly { readonly id: string }[] = []) =>
    rows.length > 0 ? [{ type, diagramId, [ids]: rows.map(({ id }) => id) }] : []
  const cellsGone = () => remove('cell.remove', 'elementIds', openSheet(at)?.geometry?.cells)
  const labelled = (ids: readonly string[], on: boolean): readonly Command[] => {
    const held = openSheet(at)?.labels ?? []
    const others = held.filter((id) => !ids.includes(id))
    const labels = on ? [...new Set([...held, ...ids])] : others
    if (labels.length === held.length) return []
    const patch = { labels: labels.length > 0 ? labels : undefined }
    return [{ type: 'diagram.update', id: diagramId, patch }]
  }

  return {
    /** Puts blocks and free items at new places. The first block that is moved takes all others into theirs. */
    place(layout: PosterLayout, moved: ReadonlyMap<string, Rect>): boolean {
      const sheet = openSheet(at)
      return sheet !== undefined && land(placeBlocks(sheet, layout, moved))
    },
    /** Takes back every place that was chosen by hand. */
    firstLayout(): void {
      const { nodes, groups } = openSheet(at)?.geometry ?? {}
      land([
        ...remove('node.remove', 'elementIds', nodes),
        ...remove('box.remove', 'groupIds', groups),
        ...cellsGone(),
      ])
    },
    resetTiles: () => void land(cellsGone()),
    /** Puts a tile into a cell, or back into the flow. */
    cell(id: string, cell: Omit<SheetCell, 'id'> | undefined): boolean {
      return land(
        cell
          ? tileInto(session.indexed(), diagramId ?? '', { ...cell, id })
          : [{ type: 'cell.remove', diagramId, elementIds: [id] }],
      )
    },
    /** Has a team, which may be new, answer for functions or steps. Answers its id, unless that was refused. */
    team(
      ids: readonly string[],
      team: { readonly id: string } | { readonly name: string },
      day?: string,
    ): string | undefined {
      if (!openSheet(at)) return undefined
      const { elements } = session.current()
      const called = 'name' in team ? team.name.trim() : ''
      const known =
        'id' in team ? team.id : elements.find(({ kind, name }) => kind === 'actor' && name === called)?.id
      const fresh =
        known === undefined ? newElement(at, { kind: 'actor', name: called }, { isNamed: true }) : undefined
      const sourceId = known ?? fresh!.id
      const functions = ids.filter((id) => session.indexed().elements.get(id)?.kind === 'function')
      const hasLanded = land([
        ...(fresh ? [{ type: 'element.create', element: fresh }] : []),
        ...ids.flatMap((functionId) => linked(at, { type: 'assigned', sourceId, functionId, day })),
        ...labelled(functions, true),
      ])
      return hasLanded ? sourceId : undefined
    },
    /** Says on the tile of a function who answers for it, or no longer. */
    showLabel: (functionId: string, on: boolean) => void land(labelled([functionId], on)),
    cover(functionIds: readonly string[], sourceId: string, day?: string): boolean {
      const commands = functionIds.flatMap((functionId) =>
        linked(at, { type: 'supports', sourceId, functionId, day }),
      )
      return landStep(session, commands)
    },
    /** Hands functions to a scope below. */
    hand(functionIds: readonly string[], scope: string): boolean {
      const commands = functionIds.flatMap((id): readonly Command[] => {
        const { scopes = [] } = session.indexed().elements.get(id) ?? {}
        return scopes.includes(scope)
          ? []
          : [{ type: 'element.update', id, patch: { scopes: [...scopes, scope] } }]
      })
      return landStep(session, commands)
    },
    /** Answers the id of the new item, unless it was refused. */
    addItem(item: Omit<PosterItem, 'id'>, place: Rect): string | undefined {
      const id = makeId('item')
      const free = besideItems(session.indexed().diagrams.get(diagramId ?? ''), { ...place, id })
      const added = { type: 'poster.item.add', diagramId, item: { ...item, id }, place: free }
      return land([added]) ? id : undefined
    },
    updateItem: (id: string, patch: Patch<PosterItem>) =>
      void land([{ type: 'poster.item.update', diagramId, id, patch }]),
    removeItem: (id: string) => void land([{ type: 'poster.item.remove', diagramId, id }]),
    undo: session.undo,
    redo: session.redo,
  }
}
