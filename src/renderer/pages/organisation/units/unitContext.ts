import { createContext, use } from 'react'

import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Organisation } from '#renderer/model/kinds/organisation.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'

import type { Assigning } from '../assignments/assignmentForm.ts'
import type { UnitSectionProps } from './UnitSection.tsx'

/** The unit that the section is about, in the organisation around it. */
export interface UnitShown extends Omit<UnitSectionProps, 'day' | 'element' | 'readOnly'> {
  readonly unit: Element
  readonly here: UnitViews
  readonly organisation: Organisation
  readonly type: UnitType | undefined
  /** On which the organisation is looked at. */
  readonly day: string
  /** It is not today. */
  readonly isLooking: boolean
  readonly editable: boolean
  mayStaff(roleId: string, assignmentId?: string): boolean
  assign(asked: Assigning): void
  /** Answers nothing when the change was refused. */
  update(patch: Patch<Element>): unknown
  roleName(id: string): string
}

export const UnitContext = createContext<UnitShown | undefined>(undefined)

/** For the blocks of the section of a unit. */
export function useUnit(): UnitShown {
  const unit = use(UnitContext)
  if (!unit) throw new Error('no unit is shown around this part of the screen')
  return unit
}
