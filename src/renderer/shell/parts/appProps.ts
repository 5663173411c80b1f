import type { CarriedPeople, CarriedScope } from '#renderer/model/repositories/interchange.ts'

import type { Landing } from '../places/landing.ts'
import type { StoredPreferences } from '../preferences/storedPreferences.ts'
import type { SourceDescriptor } from '../sources/providerParts.ts'
import type {
  ChosenDestination,
  RecentSource,
  registeredChrome,
  registeredMenus,
} from '../sources/sourceProvider.ts'
import type { OpenShell } from '../sources/useShell.ts'

/** What the start of the page hands to the root of the app, anew whenever the source changes. */
export interface AppProps extends OpenShell {
  readonly boot: Boot
  /** What each registered kind of place draws among the app's notices, whichever is open. */
  readonly chromes: ReturnType<typeof registeredChrome>
  readonly menus: ReturnType<typeof registeredMenus>
  readonly waysIn: readonly WayIn[]
  /** The person has yet to say where work is to be kept. */
  readonly sourceNeeded: boolean
  /** Goes back to where work was kept before. */
  back?(): void
  /** Asks for another place to put a copy in. */
  destination?(): Promise<ChosenDestination | undefined>
  readonly closing: ClosingTold
  readonly examples: readonly ExampleOffer[]
  onVisitExample(example: ExampleOffer): void
  readonly offersFirstRun: boolean
  /** Only while an example is looked at. */
  readonly visiting?: Visit
  /** An id that this page has not given before. */
  makeId(prefix: string): string
}

/** Hears what closing the window would lose. */
export interface ClosingTold {
  onUnsavedWork(holds: boolean): void
  onRefusedWork(count: number): void
}

/** Read once, as the app is mounted. */
export interface Boot extends Landing {
  readonly initialPreferences?: StoredPreferences
  readonly browserLanguages?: readonly string[] | string
  /** Why the source that was asked for did not open. */
  readonly sourceFailure?: unknown
  readonly sourceFailureKey?: string
}

/** One way to a place that keeps work, as screens offer it. */
export interface WayIn {
  readonly kind: string
  readonly labelKey: string
  readonly firstLabelKey?: string
  readonly introKey?: string
  onConnect(): void
  /** Another label for what is open now, or null for no offer. */
  offer?(source: SourceDescriptor): { readonly labelKey: string } | null | undefined
  readonly hostMenu?: true
  readonly required?: true
  readonly recent?: readonly RecentSource[]
  onReopen?(key: string): void
}

/** An organisation to look around in, which comes with the app. */
export interface ExampleOffer {
  /** As the address of a visit names it. */
  readonly key: string
  /** Where it is filed when it is kept beside other work. */
  readonly path: string
  readonly label: string
  /** A sentence on what is to be seen in it. */
  readonly descriptionKey: string
  load(): Promise<ExampleWork>
}

export interface ExampleWork extends CarriedPeople {
  /** The example's own top scope first, then those below it. */
  readonly scopes: readonly CarriedScope[]
}

export interface Visit {
  readonly name: string
  /** The organisation that was left for the example holds work of its own. */
  readonly holdsWork?: true
  /** This page alone keeps that work. */
  readonly isOverUnkept?: true
  onKeep(): void
  onLeave(): void
  readonly asking?: { onKeep(): void; onCancel(): void }
}
