import type { PlatformTree } from '../elements/hosting.ts'
import type { Element } from '../kinds/element.ts'
import type { LifecyclePhase } from '../kinds/lifecycle.ts'
import type { PersonReference } from '../kinds/personReference.ts'
import type { PlatformArchetype, Relation } from '../kinds/relation.ts'

/** Which applications use which services, and which platforms deliver these and run the applications. */
export interface TechnologyLandscape {
  readonly diagramId: string
  readonly name: string
  readonly groups: readonly ApplicationGroup[]
  readonly services: readonly ServiceNode[]
  readonly platforms: readonly PlatformNode[]
  readonly counts: { readonly [of in 'applications' | 'platforms' | 'services' | 'shared']: number }
}

export interface ApplicationGroup {
  /** Empty for the applications of this scope, or of no category. */
  readonly key: string
  readonly label?: string
  readonly applications: readonly LandscapeApplication[]
}

export interface RecordFacts {
  readonly category?: string
  readonly owner?: PersonReference
  readonly assumed?: true
}

export interface LandscapeApplication extends RecordFacts {
  readonly id: string
  readonly name: string
  /** This scope holds it, or the organisation knows it. */
  readonly known: boolean
  /** The scope that keeps it, when that is another one. */
  readonly where?: string
  /** The path of that scope: several may have one name. */
  readonly keeper?: string
  readonly uses: readonly string[]
  /** Services that come with the platforms on which it runs. */
  readonly implied: readonly string[]
  readonly binds: readonly string[]
  readonly hostedOn: readonly string[]
  /** What it uses itself, not through a container. */
  readonly saysUses: readonly string[]
  readonly saysHosted?: string
  readonly lifecycle: LifecyclePhase
}

export interface ServiceNode extends RecordFacts {
  readonly id: string
  readonly name: string
  readonly summary?: string
  readonly lifecycle: LifecyclePhase
  readonly shared?: true
  /** The scope that keeps it, when that is another one. */
  readonly where?: string
  /** This scope holds a stand-in of it. */
  readonly standIn?: true
  readonly consumers: number
  readonly realisedBy: readonly string[]
  readonly children: readonly ServiceNode[]
}

export interface PlatformNode extends RecordFacts {
  readonly id: string
  readonly name: string
  readonly archetype: PlatformArchetype
  readonly outside?: true
  readonly lifecycle: LifecyclePhase
  readonly realises: readonly string[]
  /** How many stand on it or on a platform below it. */
  readonly applications: number
  readonly standing: readonly PlatformUse[]
  readonly children: readonly PlatformNode[]
}

/** How an application stands on a platform: "through" is by a service that the platform delivers. */
export interface PlatformUse {
  readonly applicationId: string
  readonly how: 'binds' | 'runs' | 'through'
  readonly on: string
  readonly via?: string
}

/** What the organisation knows of an element that another scope keeps. */
export type ElsewhereDescription = Partial<
  Pick<
    Element,
    | 'category'
    | 'kind'
    | 'lifecycle'
    | 'lifecycleDates'
    | 'name'
    | 'owner'
    | 'parentId'
    | 'partyId'
    | 'platformArchetype'
  >
> & { readonly where?: string; readonly master?: string | undefined; readonly retired?: string }

export interface SharedService {
  readonly id: string
  readonly name: string
  readonly where: string
  readonly realisedBy: readonly string[]
}

export interface LandscapeOptions {
  /** The relations of other scopes that reach this one. */
  readonly elsewhere?: readonly Relation[] | undefined
  readonly sharedElsewhere?: readonly SharedService[] | undefined
  readonly tree?: PlatformTree | undefined
  /** Absent is as recorded, with all that was and will be. */
  readonly day?: string | undefined
  readonly describe?: ((id: string) => ElsewhereDescription | undefined) | undefined
  /** How the unit is called that owns an application. */
  readonly unitName?: ((id: string) => string | undefined) | undefined
}
