import { agentWords } from './agent.ts'
import { boardWords } from './board.ts'
import { buildingBlockWords } from './buildingBlocks.ts'
import { checksWords } from './checks.ts'
import { commonWords } from './common.ts'
import { conwayWords } from './conway.ts'
import { decisionsWords } from './decisions.ts'
import { documentsWords } from './documents.ts'
import { filesWords } from './files.ts'
import { frameWords } from './frame.ts'
import { helpWords } from './help.ts'
import { historyWords } from './history.ts'
import { homeWords } from './home.ts'
import { hostWords } from './host.ts'
import { inspectorWords } from './inspector.ts'
import { kitWords } from './kit.ts'
import { landscapeWords } from './landscape.ts'
import { librariesWords } from './libraries.ts'
import { mapsWords } from './maps.ts'
import { modelWords } from './model.ts'
import { observationsWords } from './observations.ts'
import { operatingWords } from './operating.ts'
import { organisationWords } from './organisation.ts'
import { peopleWords } from './people.ts'
import { peoplePageWords } from './peoplePage.ts'
import { plansWords } from './plans.ts'
import { preferencesWords } from './preferences.ts'
import { principlesWords } from './principles.ts'
import { sheetsWords } from './sheets.ts'
import { shellWords } from './shell.ts'
import { technologyWords } from './technology.ts'
import { unitsWords } from './units.ts'
import type { WordRows } from './wordRows.ts'

/** Every area of the app that says words of its own. A key stands in one of them only. */
export const WORD_AREAS: Readonly<Record<string, WordRows>> = {
  agent: agentWords,
  board: boardWords,
  buildingBlocks: buildingBlockWords,
  checks: checksWords,
  common: commonWords,
  conway: conwayWords,
  decisions: decisionsWords,
  documents: documentsWords,
  files: filesWords,
  frame: frameWords,
  help: helpWords,
  history: historyWords,
  home: homeWords,
  host: hostWords,
  inspector: inspectorWords,
  kit: kitWords,
  landscape: landscapeWords,
  libraries: librariesWords,
  maps: mapsWords,
  model: modelWords,
  observations: observationsWords,
  operating: operatingWords,
  organisation: organisationWords,
  people: peopleWords,
  peoplePage: peoplePageWords,
  plans: plansWords,
  preferences: preferencesWords,
  principles: principlesWords,
  sheets: sheetsWords,
  shell: shellWords,
  technology: technologyWords,
  units: unitsWords,
}

/** Every text of the app. The first screen waits until this is filled, so it is one table for all languages. */
export const WORDS: ReadonlyMap<string, WordRows[string]> = new Map(
  Object.values(WORD_AREAS).flatMap((rows) => Object.entries(rows)),
)
