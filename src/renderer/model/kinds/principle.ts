import {
  ASPECT_NATURES,
  PRINCIPLE_REGIMES,
  PRINCIPLE_RELATION_KINDS,
  PRINCIPLE_STATUSES,
} from '#shared/vocabulary.ts'

type AspectNature = (typeof ASPECT_NATURES)[number]
type PrincipleRegime = (typeof PRINCIPLE_REGIMES)[number]
type PrincipleStatus = (typeof PRINCIPLE_STATUSES)[number]
type PrincipleRelationKind = (typeof PRINCIPLE_RELATION_KINDS)[number]

export interface Principle {
  readonly id: string
  readonly number: number
  readonly title: string
  /** Markdown, as are the rationale and the implications. */
  readonly statement: string
  readonly rationale?: string
  readonly implications?: string
  readonly keywords?: readonly string[]
  readonly aspects: readonly Aspect[]
  /** The highest aspect number ever given; none is given twice. */
  readonly lastAspect: number
  /** The groups of its scope under which it is filed. */
  readonly groups: readonly string[]
  /** Only from a flexible principle may a record deviate. */
  readonly regime: PrincipleRegime
  readonly status: PrincipleStatus
  /** What a candidate asks. */
  readonly question?: string
  readonly acceptedOn?: string
  readonly relations?: readonly PrincipleRelation[]
  /** One note for each time that the words of an accepted principle were sharpened. */
  readonly sharpened?: readonly Sharpening[]
  /** The principle that absorbed this one, which stays as history. */
  readonly mergedInto?: string
}

/** One claim of a principle. */
export interface Aspect {
  readonly id: string
  readonly number: number
  readonly text: string
  /** About what is built, or about how people work. */
  readonly nature: AspectNature
  /** What would show that it holds. */
  readonly signal?: string
  /** Who or what keeps it true. */
  readonly steering?: string
}

export interface PrincipleRelation {
  readonly kind: PrincipleRelationKind
  readonly to: PrincipleReference
}

export interface PrincipleReference {
  /** The scope that keeps it; the empty text is the organisation. */
  readonly scope: string
  readonly id: string
}

export interface Sharpening {
  readonly on: string
  readonly note: string
}

export interface PrincipleGroup {
  readonly id: string
  readonly name: string
  readonly description?: string
}
