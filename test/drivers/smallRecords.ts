/** Records with no more than tests of several scopes at once ask of them. An element is an application unless it says otherwise. */
export function element(id: string, more: object = {}) {
  return { id, kind: 'application', name: id, lifecycle: 'live', ...more }
}

export function unit(id: string, more: object = {}) {
  return element(id, { kind: 'actor', unitTypeId: 'team', ...more })
}

export function line(type: string, sourceId: string, targetId: string, more: object = {}) {
  return { id: `${sourceId}-${targetId}`, type, sourceId, targetId, ...more }
}
