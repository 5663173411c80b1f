import { type HelpText, joinedChapters } from '../helpText.ts'
import { agent } from './agent.ts'
import { board } from './board.ts'
import { chart } from './chart.ts'
import { checks } from './checks.ts'
import { decisions } from './decisions.ts'
import { documents } from './documents.ts'
import { drawing } from './drawing.ts'
import { frame } from './frame.ts'
import { gettingStarted } from './gettingStarted.ts'
import { guidance } from './guidance.ts'
import { observations } from './observations.ts'
import { operating } from './operating.ts'
import { panel } from './panel.ts'
import { people } from './people.ts'
import { poster } from './poster.ts'
import { registers } from './registers.ts'
import { roadmap } from './roadmap.ts'
import { sheet } from './sheet.ts'
import { start } from './start.ts'
import { technology } from './technology.ts'
import { work } from './work.ts'

export const TEXT: HelpText = {
  start: gettingStarted,
  ...joinedChapters({
    agent,
    board,
    chart,
    checks,
    decisions,
    documents,
    drawing,
    frame,
    guidance,
    observations,
    operating,
    panel,
    people,
    poster,
    registers,
    roadmap,
    sheet,
    start,
    technology,
    work,
  }),
}
