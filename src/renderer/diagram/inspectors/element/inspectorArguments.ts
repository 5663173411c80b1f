import type { ReactNode } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { PersonReference } from '#renderer/model/kinds/personReference.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { DescribedLeverage } from '#renderer/model/technology/leverage.ts'
import type { DefiningScope } from '#renderer/records/scopeFields/DefinedElsewhere.tsx'

import type { EditorActions } from '../../editor/boardActions.ts'
import type { RenameRequest } from '../../requests/useCanvasRequests.ts'

/** What an element's inspector is handed. A door that is absent leaves out the control that would need it. */
export interface ElementInspectorProps {
  readonly element: Element
  readonly model: StoredModel
  /** The view beside which the inspector stands; one with an empty id means none. */
  readonly diagram: StoredDiagram
  readonly readOnly: boolean
  readonly actions: EditorActions
  readonly onRequestDelete?: (() => void) | undefined
  readonly renameRequest?: RenameRequest | undefined
  readonly onRequestLogoUpload?: (() => void) | undefined
  readonly onOpenDocumentation?: ((elementId: string) => void) | undefined
  /** Begins to replace the element in a plan. */
  readonly onReplace?: ((elementId: string) => void) | undefined
  readonly owned?: OwnerAnswer | undefined
  readonly move?: MoveOffer | undefined
  /** Who uses a platform service outside its own team. */
  readonly offeredBeyond?: readonly string[] | undefined
  readonly leverage?: DescribedLeverage | undefined
  /** The ids of what a copy runs on and uses, as other scopes have it. */
  readonly saidElsewhere?:
    | { readonly hostedOn: readonly string[]; readonly uses: readonly string[] }
    | undefined
  readonly technology?: TechnologyAnswers | undefined
  /** The actors that the scopes above keep. */
  readonly parties?: readonly Party[] | undefined
  readonly unitSection?: UnitSlot | undefined
  readonly answeredBy?: AnsweredBy | undefined
  readonly showOnTechnology?: ShowOnDoor | undefined
  readonly onCreateContainer?: ((applicationId: string) => void) | undefined
  readonly onCreateDrawing?: ((elementId: string) => void) | undefined
  readonly onOpenDrawing?: ((diagramId: string) => void) | undefined
  readonly onOpenView?: ((diagramId: string) => void) | undefined
  readonly plans?: PlansDoor | undefined
  readonly records?: RecordsDoor | undefined
  /** The day of which it tells; absent is as recorded. */
  readonly day?: string | undefined
  /** The day on which the board is looked at, when that is not its own. */
  readonly dayShown?: string | undefined
  readonly onOpenViewSettings?: (() => void) | undefined
}

/** What is said of an element that the open scope does not wholly define. */
export interface OwnerAnswer extends DefiningScope {
  /** What only that scope writes. */
  readonly fields: readonly (keyof Element)[]
  readonly description?: string | undefined
  readonly onShow?: (() => void) | undefined
}

interface MoveOffer {
  readonly label: string
  readonly tip: string
  readonly onMove: () => void
}

interface Named {
  readonly id: string
  readonly name: string
}

/** Platforms and services that other scopes define. */
export interface TechnologyAnswers {
  readonly elsewhere: readonly TechnologyElsewhere[]
  /** This scope's own record of one of them, to be brought into the model. */
  readonly standInFor: (id: string) => Element | undefined
  /** By id, the words of what a building block chose for this scope. */
  readonly chosen: ReadonlyMap<string, string>
}

interface TechnologyElsewhere extends Named {
  readonly kind: 'platform' | 'platformService'
  /** A platform that is a place, such as a data centre. */
  readonly place?: boolean
  readonly where: string
  readonly shared?: boolean
}

export interface Party extends Named {
  /** The name of its scope. */
  readonly where: string
}

interface UnitSlot {
  readonly section: ReactNode
  /** The element is a unit, and its section comes first. */
  readonly leads: boolean
  /** The name of its type. */
  readonly type?: string | undefined
}

/** Who answers for an element beyond what it says itself. */
export interface AnsweredBy {
  /** The owner that its defining scope names. */
  readonly owner?: PersonReference
  /** Found by the operating rules for the unit that it belongs to. */
  readonly workedOut?: {
    readonly people: readonly PersonReference[]
    readonly role: string
    readonly unit: string
  }
}

/** The technology landscapes that can show an element. */
export interface ShowOnDoor {
  /** Reads the scopes that may show it. */
  want(elementId: string): void
  places(elementId: string): readonly {
    readonly key: string
    readonly view: string
    readonly scope: string
  }[]
  open(elementId: string, key: string): void
}

interface PlansDoor {
  readonly list: readonly Transition[]
  onOpen(planId: string): void
}

/** The decisions and observations about an element. */
export interface RecordsDoor {
  about(elementId: string): RecordsAbout
  onOpen(record: RecordAbout): void
}

export interface RecordsAbout {
  readonly decisions: readonly RecordAbout[]
  readonly observations: readonly RecordAbout[]
  /** The observations of other scopes were read too. */
  readonly observationsAcross: boolean
}

export interface RecordAbout {
  readonly kind: 'decision' | 'observation'
  readonly id: string
  readonly label: string
  readonly title: string
  /** A word. */
  readonly status: string
  readonly tone?: string | undefined
  readonly scope?: string | undefined
  /** The name of another scope that it comes from. */
  readonly where?: string | undefined
}
