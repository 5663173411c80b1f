import { useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { rootsOfKind } from '#renderer/model/sheets/functionTree.ts'
import { useChoose } from '#renderer/shell/frame/usePlace.ts'
import { useViewPlace } from '#renderer/shell/frame/useViewPlace.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

/** A poster in a narrower window could not be read. */
const POSTER_FROM = '(min-width: 1100px)'

type SheetTab = 'design' | 'names' | 'poster'

/** How the person looks at the sheet. All of it is part of the place, so a reload and a link come back to it. */
export interface SheetPlace {
  readonly tab: SheetTab
  /** The lens asked for; "none" is the wish for no colour. */
  readonly colour: string | undefined
  /** The day as of which the sheet is read. */
  readonly day: string
  /** That day is not the one that the sheet keeps. */
  readonly looking: boolean
  chooseTab(tab: SheetTab): void
  chooseColour(lens: string): void
  /** Without a day it is today. */
  chooseDay(day?: string): void
  leaveLook(): void
}

export function useSheetPlace(sheet: StoredDiagram, { elements }: StoredModel): SheetPlace {
  const { todayDay } = useParts()
  const choose = useChoose()
  // Adding the first area must not turn the page while its name is typed.
  const [first] = useState(() => firstReading(sheet, elements))

  const { tab = first, colour = sheet.colourBy, day } = useViewPlace('sheet', sheet.id)
  const { asOf } = sheet
  return {
    tab: tab === 'names' || tab === 'design' ? tab : 'poster',
    colour,
    day: day ?? asOf ?? todayDay,
    looking: day !== undefined && day !== asOf,
    chooseTab: (next) => choose({ tab: next }),
    chooseColour: (lens) => choose({ colour: lens }),
    chooseDay: (next) => choose({ day: next ?? (asOf === undefined ? undefined : todayDay) }),
    leaveLook: () => choose({ day: undefined }),
  }
}

function firstReading(
  { areas }: Pick<StoredDiagram, 'areas'>,
  elements: StoredModel['elements'],
): 'names' | 'poster' {
  const { length } = areas ?? rootsOfKind(elements, 'function')
  return length > 0 && matchMedia(POSTER_FROM).matches ? 'poster' : 'names'
}
