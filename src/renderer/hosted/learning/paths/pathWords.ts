import { LANGUAGES, type Language } from '#shared/words/languages.ts'
import { registerStrings } from '#shared/words/registerStrings.ts'
import { translator } from '#shared/words/translate.ts'

import type { LearningPath, Said, StepWords } from './learningPath.ts'
import { KNOWN_PATHS } from './pathList.ts'

export const pathKey = (path: string, part: 'badge' | 'name'): string => `hosted.learn.${path}.${part}`

export const stepKey = (path: string, index: number, part: keyof StepWords): string =>
  `hosted.learn.${path}.${index}.${part}`

/** Of the sentences that say what somebody can do now. */
export const canKeys = ({ id, can }: LearningPath): readonly string[] =>
  can.map((_, index) => `hosted.learn.${id}.can.${index}`)

/** Adds the words of every path to those of the app, and answers the keys that the app has itself. */
export function registerStepStrings(): readonly string[] {
  const rows = KNOWN_PATHS.flatMap(wordsOf)
  return LANGUAGES.flatMap((language) =>
    registerStrings(
      language,
      new Map(rows.map(([key, said]) => [key, withControls(said[language], language)])),
    ),
  )
}

export function wordsOf(path: LearningPath): readonly (readonly [string, Said])[] {
  return [
    [pathKey(path.id, 'name'), path.name],
    [pathKey(path.id, 'badge'), path.badge],
    ...canKeys(path).map((key, index) => [key, path.can[index]!] as const),
    ...path.steps.flatMap(({ says }, index) =>
      Object.entries(says).map(
        ([part, said]) => [stepKey(path.id, index, part as keyof StepWords), said as Said] as const,
      ),
    ),
  ]
}

/** Names controls as the screen does, also after somebody has reworded them. */
const withControls = (text: string, language: Language) =>
  text.replace(/\{say:([^}]+)\}/g, (_, key: string) => translator(language)(key))
