/*
 * Creates an empty map under a name that no other map of the scope has, and returns what
 * `createView` says.
 */
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { DiagramActions } from './useDiagramActions.ts'

/** Makes another map of the scope's functions, and shows it. */
export function useMap(
  { current }: Pick<ModelSession, 'current'>,
  { createView }: Pick<DiagramActions, 'createView'>,
): { create(): boolean } {
  const { props, services } = useParts()
  return {
    create() {
      const maps = current().diagrams.filter(({ kind }) => kind === 'map')
      const names = new Set(maps.map(({ name }) => name))
      const first = services.s('shell.newMap')
      let name = first
      // With two maps, one of them having the plain name, the first try ends in 3, then 4, until a
      // name is free.
      for (let at = maps.length + 1; names.has(name); at += 1) name = `${first} ${at}`
      return createView({ id: props.makeId('mp'), kind: 'map', name, members: [] })
    },
  }
}
