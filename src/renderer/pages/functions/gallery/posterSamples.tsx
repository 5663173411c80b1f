import { useMemo, useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { readSheet } from '#renderer/model/sheets/readSheet.ts'
import { scopeOnDay } from '#renderer/model/sheets/scopeOnDay.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { vennmarkWater } from '#renderer/sources/examples/vennmarkWater.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { sheetDomains } from '../answers/sheetDomains.ts'
import { sheetResponsible } from '../answers/sheetResponsible.ts'
import { whoOf } from '../answers/whoReading.ts'
import { lensValue, type SheetLens } from '../lenses/lensValue.ts'
import type { PosterDesign, SheetReading } from '../poster/posterTypes.ts'
import { SheetPoster } from '../poster/SheetPoster.tsx'
import { EmptySheet } from '../start/EmptySheet.tsx'
import { wallModel } from './wallModel.ts'

const DAY = '2026-06-12'
const SCALES = [{ key: 'maturity', label: 'Maturity', min: 1, max: 5 }]
const ignore = () => {}

const DESIGN: PosterDesign = {
  keptOnRail: new Set(),
  onPress: () => false,
  addUnder: ignore,
  addStep: ignore,
  addPhase: ignore,
  addLane: ignore,
  addStakeholder: ignore,
  addGroup: ignore,
  chooseIcon: ignore,
  nameOf: (id) => id,
  place: () => false,
  cell: () => false,
  refusal: () => undefined,
  moveTile: () => false,
  pickTiles: ignore,
  pickAt: ignore,
  writeNote: ignore,
  takeOff: ignore,
}

interface Scope {
  readonly path: string
  readonly model: StoredModel
}

interface SampleProps {
  readonly models: readonly Scope[]
  readonly lens?: SheetLens
  readonly sheet?: Partial<StoredDiagram>
  readonly design?: PosterDesign
  readonly selectedId?: string
}

/** The first sheet of the topmost scope. */
function Poster({ models, lens = 'coveredBy', sheet: more, design, selectedId }: SampleProps) {
  const [selected, select] = useState(selectedId)
  const [sheet, laidOut, reading] = useMemo(() => {
    const index = indexScopes(models)
    const { model } = models.find(({ path }) => path === '')!
    const drawn = { ...model.diagrams.find(({ kind }) => kind === 'sheet')!, ...more }
    const on = scopeOnDay({ index, scope: '', model, day: DAY })
    return [drawn, readSheet(drawn, on), readingOf(models, on, lens)] as const
  }, [models, lens, more])
  return (
    <div style={{ display: 'flex', height: '100vh' }}>
      <SheetPoster
        sheet={sheet}
        laidOut={laidOut}
        reading={reading}
        design={design}
        selectedId={selected}
        onSelect={select}
      />
    </div>
  )
}

function readingOf(
  models: readonly Scope[],
  on: ReturnType<typeof scopeOnDay>,
  lens: SheetLens,
): SheetReading {
  const { index, scope } = on
  const nameOfScope = (path: string) => models.find((each) => each.path === path)?.model.name ?? path
  const { model } = models.find(({ path }) => path === scope)!
  const responsible = sheetResponsible({ index, scope, model, day: DAY, s: DEFAULT_TRANSLATE, nameOfScope })
  const nameOf = (id: string) => recordsById(model.elements).get(id)?.name ?? index.lookup(id)?.name ?? id
  const retiring = (id: string) => recordsById(model.elements).get(id)?.lifecycle === 'retiring'
  return {
    lens,
    day: DAY,
    on,
    nameOf,
    valueOf: (element) => lensValue(element, lens, { on, day: DAY, retiring, scales: SCALES }),
    who: whoOf({ on, responsible, asked: lens === 'who', go: ignore }),
    ownerLabel: () => undefined,
    domains: sheetDomains(index, scope, nameOfScope),
  }
}

const EXAMPLE = vennmarkWater('').scopes
const WALL = [{ path: '', model: wallModel() }]
const CROWDED = [{ path: '', model: wallModel(2) }]
const WALL_SHEET = { poster: { tile: 'l' } } as const

export const ExampleSheet = () => <Poster models={EXAMPLE} />
export const Wall = () => <Poster models={WALL} sheet={WALL_SHEET} />
export const WallRated = () => <Poster models={WALL} sheet={WALL_SHEET} lens="aspect:maturity" />
export const WallDesigned = () => <Poster models={WALL} sheet={WALL_SHEET} lens="who" design={DESIGN} />
export const Crowded = () => <Poster models={CROWDED} />

const AUTHOR = { addArea: () => undefined, addJourney: () => undefined, made: ignore }
const CLAIMS = { choices: [{ id: 'sell', label: 'Serve customers' }], claim: ignore }

export const NothingYet = () => <EmptySheet author={AUTHOR} claims={CLAIMS} />
