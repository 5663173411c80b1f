import { byId } from '#shared/order.ts'
import type { EarnedBadge, ProgressAnswer } from '#shared/protocol/progressAnswer.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { FAMILIES, familyKey, howKey, isKnown, nameKey, pathBadge, pathOfBadge } from '../paths/badges.ts'
import { KNOWN_PATHS, pathById } from '../paths/pathList.ts'
import { pathKey } from '../paths/pathWords.ts'

/** Every badge that somebody can earn, and those that they have. */
export interface BadgeWall {
  readonly families: readonly BadgeFamily[]
  readonly earned: number
  readonly total: number
  /** The newest first. */
  readonly latest: readonly WallBadge[]
}

interface BadgeFamily {
  readonly family: string
  readonly name: string
  readonly badges: readonly WallBadge[]
}

export interface WallBadge {
  readonly key: string
  readonly name: string
  /** How it is earned. */
  readonly how: string
  /** The name of its drawing. */
  readonly glyph: string
  readonly earned?: EarnedBadge
}

export function wallOf(answer: ProgressAnswer | undefined, s: Translate): BadgeWall {
  const had = new Map(answer?.badges.map((each) => [each.badge, each]))
  const badge = (key: string, name: string, how: string, glyph = key): WallBadge => {
    const earned = had.get(key)
    return { key, name, how, glyph, ...(earned && { earned }) }
  }
  const paths = pathsNamed(answer).map((id) => {
    const how = s('hosted.progress.page.howPath', { name: s(pathKey(id, 'name')) })
    return badge(pathBadge(id), s(pathKey(id, 'badge')), how, 'path')
  })
  const families: readonly BadgeFamily[] = [
    ...FAMILIES.map(({ family, badges }) => ({
      family,
      name: s(familyKey(family)),
      badges: badges.map((each) => badge(each, s(nameKey(each)), s(howKey(each)))),
    })),
    ...(paths.length > 0 ? [{ family: 'paths', name: s('hosted.learn.paths'), badges: paths }] : []),
  ]
  const all = families.flatMap(({ badges }) => badges)
  const latest = all
    .filter(({ earned }) => earned)
    .toSorted((a, b) => b.earned!.at - a.earned!.at || byId(a.key, b.key))
  return { families, earned: latest.length, total: all.length, latest }
}

/** The paths that this person is offered, or has finished on another day, as far as this app knows them. */
function pathsNamed(answer: ProgressAnswer | undefined): readonly string[] {
  const offered = answer?.paths.map(({ path }) => path) ?? []
  const finished = answer?.badges.flatMap(({ badge }) => pathOfBadge(badge) ?? []) ?? []
  return [...new Set([...offered, ...finished])].filter((id) => pathById(KNOWN_PATHS, id))
}

/** What a badge is called; nothing for one that this app does not know. */
export function badgeName(badge: string, s: Translate): string | undefined {
  if (isKnown(badge)) return s(nameKey(badge))
  const path = pathOfBadge(badge)
  return path !== undefined && pathById(KNOWN_PATHS, path) ? s(pathKey(path, 'badge')) : undefined
}
