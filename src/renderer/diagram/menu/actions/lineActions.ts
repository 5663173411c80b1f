/*
 * Maps the action ids of a line's menu to changes of its route, its label or the relation itself.
 * onLine lets an action run only when the menu has a connection id. The bend actions read the
 * stored bends, compute a new list and store it whole, while actions on the relation go to the
 * model.
 */
import { isAutoRoute, routeSides } from '#renderer/geometry/lineRoutes.ts'
import { insertWaypointOnDrawn, removeWaypoint } from '#renderer/geometry/waypoints.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'

import { rectOf } from '../../landscape/newDomainGroup.ts'
import { type MenuActions, type MenuCall, onLine } from './menuAction.ts'

export const LINE_ACTIONS: MenuActions = {
  'add-bend': onLine(addBend),
  'remove-bend': onLine(({ host, state: { target } }, id) => {
    // A plain line target has a connection id too, but only a handle carries the index of a bend.
    if (target.kind !== 'edgeHandle') return
    const bends = routeFor(host.diagram, id)?.waypoints ?? []
    host.actions.setEdgeRoute(id, removeWaypoint(bends, target.index))
  }),
  'remove-all-bends': onLine(({ host }, id) => host.actions.setEdgeRoute(id, [])),
  'pin-route': onLine(({ host }, id) => {
    const route = routeFor(host.diagram, id)
    // A toggle: a missing or automatic route becomes manual, and a manual one automatic.
    host.actions.setRouteSource(id, route && !isAutoRoute(route) ? 'auto' : 'manual')
  }),
  'reset-route': onLine(({ host }, id) => host.resetRoute?.(id)),
  'attach-at': onLine(({ host, args: { attachEnd, attachSide } }, id) => {
    // The name of the end makes the key: attachEnd 'source' with attachSide 'top' gives {
    // sourceSide: 'top' }.
    if (attachEnd) host.setRouteSides?.(id, { [`${attachEnd}Side` as const]: attachSide })
  }),
  'set-line-shape': onLine(({ host, args: { routing } }, id) =>
    host.actions.updateConnection(id, { routing }),
  ),
  'set-direction': onLine(({ host, args: { direction } }, id) => {
    if (direction === 'reverse') host.actions.turnConnection(id)
    else if (direction) host.actions.updateConnection(id, { isBidirectional: direction === 'two-way' })
  }),
  'edit-label': onLine(({ host }, id) => host.editLabel(id)),
  'reset-label-position': onLine(({ host }, id) => host.actions.setEdgeLabelPosition(id)),
  'lands-on': onLine(landOn),
  'delete-connection': onLine(({ host }, id) => {
    // The host may ask first; otherwise the line is deleted at once. The function is called
    // detached, so it must not depend on this.
    const deleteLine = host.requestDeleteConnection ?? host.actions.deleteConnection
    deleteLine(id)
  }),
}

/** A new bend where the menu was opened. */
function addBend({ host, state }: MenuCall, id: string): void {
  const line = host.model.relations.find((relation) => relation.id === id)
  const [from, to] = line ? [rectOf(host, line.sourceId), rectOf(host, line.targetId)] : []
  // Nothing is added if the line or the rectangle of either end cannot be found, as the new bend
  // is placed among the drawn points between them.
  if (!from || !to) return
  const route = routeFor(host.diagram, id)
  const bends = insertWaypointOnDrawn(route?.waypoints ?? [], from, to, state.flowPosition, routeSides(route))
  host.actions.setEdgeRoute(id, bends)
}

/** Lands an interface on a container, or the landing of one on another; without a container it lands no more. */
function landOn({ host: { model, actions }, args: { containerId } }: MenuCall, id: string): void {
  const line = model.relations.find((relation) => relation.id === id)
  // A line with refines set is a landing already, so it is moved or removed; any other line gets a
  // new landing.
  const isLanding = line?.refines !== undefined
  if (!line || (containerId === undefined && !isLanding)) return
  if (containerId === undefined) actions.removeLanding(id)
  else if (isLanding) actions.moveLanding(id, containerId)
  else actions.landInterface(id, containerId)
}
