import type { ComponentType } from 'react'

import { AgentPicture } from './chapters/AgentPicture.tsx'
import { BoardPicture } from './chapters/BoardPicture.tsx'
import { ChartPicture } from './chapters/ChartPicture.tsx'
import { DecisionsPicture } from './chapters/DecisionsPicture.tsx'
import { DrawingPicture } from './chapters/DrawingPicture.tsx'
import { FramePicture } from './chapters/FramePicture.tsx'
import { GuidancePicture } from './chapters/GuidancePicture.tsx'
import { ObservationsPicture } from './chapters/ObservationsPicture.tsx'
import { OperatingPicture } from './chapters/OperatingPicture.tsx'
import { PanelPicture } from './chapters/PanelPicture.tsx'
import { PeoplePicture } from './chapters/PeoplePicture.tsx'
import { PosterPicture } from './chapters/PosterPicture.tsx'
import { RegistersPicture } from './chapters/RegistersPicture.tsx'
import { RoadmapPicture } from './chapters/RoadmapPicture.tsx'
import { SheetPicture } from './chapters/SheetPicture.tsx'
import { StartPicture } from './chapters/StartPicture.tsx'
import { TechnologyPicture } from './chapters/TechnologyPicture.tsx'
import { WorkPicture } from './chapters/WorkPicture.tsx'

/** The picture of each chapter that has one. */
export const PICTURES: ReadonlyMap<string, ComponentType> = new Map([
  ['start', StartPicture],
  ['frame', FramePicture],
  ['work', WorkPicture],
  ['board', BoardPicture],
  ['panel', PanelPicture],
  ['technology', TechnologyPicture],
  ['sheet', SheetPicture],
  ['poster', PosterPicture],
  ['chart', ChartPicture],
  ['drawing', DrawingPicture],
  ['decisions', DecisionsPicture],
  ['observations', ObservationsPicture],
  ['roadmap', RoadmapPicture],
  ['registers', RegistersPicture],
  ['operating', OperatingPicture],
  ['people', PeoplePicture],
  ['guidance', GuidancePicture],
  ['agent', AgentPicture],
])
