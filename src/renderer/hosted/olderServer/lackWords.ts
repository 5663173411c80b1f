import type { Command } from '#renderer/model/commands/command.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { carriedAnywhere, lacksOf } from './lacksOf.ts'
import type { LackName } from './servedBefore.ts'
import type { SpokenLanguage } from './speakingTo.ts'

/** The text keys that tell people of a lack. */
interface Told {
  /** In the sentence about the server. */
  readonly line: string
  /** Why a field is not offered. */
  readonly cannotKeep?: string
  /** Why nothing was written. */
  readonly notSent?: string
  /** Why a change waits here. */
  readonly heldBack?: string
}

const OLDER = 'hosted.older.title'

const ROLES = 'hosted.older.lacks.roles'
const DUTY = {
  line: ROLES,
  notSent: 'hosted.older.notSent.duty',
  heldBack: 'hosted.conflict.heldBack.duty',
}

const TOLD: Readonly<Record<LackName, Told>> = {
  'agent.operatingModel': { line: 'hosted.older.lacks.agent.operatingModel' },
  'agent.scripts': { line: 'hosted.older.lacks.agent.scripts' },
  'duty.alsoResponsible': { ...DUTY, cannotKeep: 'hosted.older.cannotKeep.alsoResponsible' },
  'duty.certainty': { ...DUTY, cannotKeep: 'hosted.older.cannotKeep.dutyCertainty' },
  'duty.source': { ...DUTY, cannotKeep: 'hosted.older.cannotKeep.dutySource' },
  'observation.about': {
    line: 'hosted.older.lacks.observation.about',
    cannotKeep: 'hosted.older.cannotKeep.about',
    notSent: 'hosted.older.notSent.about',
    heldBack: 'hosted.conflict.heldBack',
  },
  'role.description': {
    line: ROLES,
    cannotKeep: 'hosted.older.cannotKeep.roleDescription',
    notSent: 'hosted.older.notSent.roleDescription',
    heldBack: 'hosted.conflict.heldBack.roleDescription',
  },
}

/** Tells what an older server lacks; nothing where there is nothing to tell. */
export function olderLine(language: SpokenLanguage | undefined, s: Translate): string | undefined {
  const lacks = language ? lacksOf(language) : []
  if (lacks.length === 0) return undefined
  return [OLDER, ...new Set(lacks.map((lack) => TOLD[lack].line))].map((key) => s(key)).join(' ')
}

/** Answers for a field why the server cannot keep it, or nothing where it can. */
export function cannotKeepOf(language: () => SpokenLanguage) {
  return (part: string): string | undefined => {
    const lack = lacksOf(language()).find((name) => name === part)
    return lack && TOLD[lack].cannotKeep
  }
}

export function notSentKey(lack: LackName): string {
  return TOLD[lack].notSent ?? OLDER
}

export function heldBackKey(command: Command): string {
  const lack = carriedAnywhere(command)
  return (lack && TOLD[lack].heldBack) ?? OLDER
}
