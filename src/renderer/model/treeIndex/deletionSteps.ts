import type { Command } from '../commands/command.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { Actor, DeletionWorld, OwnedElement } from './deletionWorld.ts'

interface Deciding {
  /** All that is deleted in the open scope anyway. */
  readonly deleted: ReadonlySet<string>
  /** The units that go, with whatever goes along. */
  readonly going: readonly Actor[]
  /** Those that the open scope does not delete by itself, the highest first. */
  readonly leaving: readonly Actor[]
  /** Those that stay, and stand inside a unit that goes. */
  readonly moving: readonly Actor[]
  /** The unit into which they move; up, without one. */
  readonly into: string | undefined
}

/** What each scope has to change, and the applications that lose their owner by it. */
export function deletionSteps(
  world: DeletionWorld,
  { deleted, going, leaving, moving, into }: Deciding,
): {
  readonly steps: ReadonlyMap<string, readonly Command[]>
  readonly applications: readonly OwnedElement[]
} {
  const { actors } = world
  const steps = new Steps()
  for (const { id, scope } of leaving.toReversed()) {
    steps.add(scope, `delete:${id}`, { type: 'element.delete', id })
  }

  const gone = new Set([...deleted, ...going.map(({ id }) => id)])
  const move = (actor: Actor, parentId: string | undefined) =>
    steps.add(actor.scope, `move:${actor.id}`, {
      type: 'element.update',
      id: actor.id,
      patch: { parentId },
    })
  for (const actor of moving) move(actor, into ?? survivingParent(actors, actor, gone))
  // A plan has moved these out already, but their records still name what goes.
  for (const actor of actors) {
    const { id, storedIn } = actor
    if (storedIn === undefined || !gone.has(storedIn) || gone.has(id)) continue
    move(actor, survivingParent(actors, { id, parentId: storedIn }, gone))
  }
  return { applications: cleanUp(world, going, deleted, steps), steps: steps.byScope() }
}

/** The nearest unit above that stays; nothing for the top, and where the way up leads back. */
export function survivingParent(
  actors: readonly Actor[],
  { id, parentId }: Pick<Actor, 'id' | 'parentId'>,
  gone: ReadonlySet<string>,
): string | undefined {
  const byActor = recordsById(actors)
  const met = new Set([id])
  let above = parentId
  while (above !== undefined && gone.has(above) && !met.has(above)) {
    met.add(above)
    above = byActor.get(above)?.parentId
  }
  return above !== undefined && byActor.has(above) && !met.has(above) ? above : undefined
}

/** Takes away what would point at nothing, where no deletion takes it along. */
function cleanUp(
  world: DeletionWorld,
  going: readonly Actor[],
  deleted: ReadonlySet<string>,
  steps: Steps,
): OwnedElement[] {
  const keptBy = new Map(going.map(({ id, scope }) => [id, scope]))
  const goesIn = (scope: string, id: string) =>
    keptBy.get(id) === scope || (scope === world.scope && deleted.has(id))
  const applications = new Map<string, OwnedElement>()
  for (const { id } of going) {
    for (const { scope, relation } of world.rows(id)) {
      if (goesIn(scope, relation.sourceId) || goesIn(scope, relation.targetId)) continue
      steps.add(scope, `relation:${relation.id}`, { type: 'relation.delete', id: relation.id })
    }
    for (const owned of world.owned(id)) {
      if (goesIn(owned.scope, owned.id)) continue
      const patch = { partyId: undefined }
      steps.add(owned.scope, `party:${owned.id}`, { type: 'element.update', id: owned.id, patch })
      if (owned.kind === 'application') applications.set(owned.id, owned)
    }
  }
  return [...applications.values()]
}

/** Collects commands by scope; what is asked for twice is done once. */
class Steps {
  readonly #scopes = new Map<string, Map<string, Command>>()

  add(scope: string, key: string, command: Command): void {
    const commands = this.#scopes.get(scope) ?? new Map<string, Command>()
    if (!commands.has(key)) commands.set(key, command)
    this.#scopes.set(scope, commands)
  }

  byScope(): ReadonlyMap<string, readonly Command[]> {
    return new Map(Array.from(this.#scopes, ([scope, commands]) => [scope, [...commands.values()]]))
  }
}
