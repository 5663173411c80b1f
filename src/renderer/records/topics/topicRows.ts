import { isScopeBelow, parentScope } from '#renderer/model/kinds/scopePaths.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import { byName } from '#shared/order.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Topic, TopicsAccess } from './topicsAccess.ts'

export interface TopicRow {
  readonly topic: Topic
  /** How many topics it lies in. */
  readonly depth: number
}

/** The topics as a tree: each followed by those in it, by name. */
export function nested(topics: readonly Topic[], parent?: string, depth = 0): readonly TopicRow[] {
  return topics
    .filter((topic) => topic.parent === parent)
    .toSorted((one, other) => byName(one.name, other.name))
    .flatMap((topic) => [{ topic, depth }, ...nested(topics, topic.path, depth + 1)])
}

export const topicMatches = ({ name, description }: Topic, query: string) =>
  matchesQuery(query, [name, description])

/**
 * How a topic stands to a scope for which topics are chosen. “with”: it lies in one that is relevant there, or has just
 * been picked.
 */
type ChoiceState = 'free' | 'here' | 'readOnly' | 'with'

export interface TopicChoice extends TopicRow {
  readonly state: ChoiceState
  /** The topic with which it comes. */
  readonly withName?: string
  /** It is not only shown for the sake of one that lies in it. */
  readonly matched: boolean
}

interface Choosing {
  /** The path of the scope. */
  readonly at: string
  readonly query: string
  /** Paths, in the order in which they were picked. */
  readonly picked: readonly string[]
}

export function topicChoices(access: TopicsAccess, { at, query, picked }: Choosing): readonly TopicChoice[] {
  const relevant = access.relevantAt(at)
  const coming = [...relevant, ...picked.flatMap((path) => access.get(path) ?? [])]
  const choices = nested(access.list).map(({ topic, depth }): TopicChoice => {
    const row = { topic, depth, matched: topicMatches(topic, query) }
    const outer = coming.find(({ path }) => isScopeBelow(topic.path, path))
    if (outer) return { ...row, state: 'with', withName: outer.name }
    if (relevant.includes(topic)) return { ...row, state: 'here' }
    return { ...row, state: access.mayWrite(topic.path) ? 'free' : 'readOnly' }
  })
  return choices.filter(({ topic }) =>
    choices.some(
      (other) => other.matched && (other.topic === topic || isScopeBelow(other.topic.path, topic.path)),
    ),
  )
}

const PLACES_NAMED = 3

/** Where a topic is relevant and what it keeps, in one line. */
export function placesLine({ nameOfScope, keeps }: TopicsAccess, topic: Topic, t: Translate): string {
  const names = topic.relevantTo.map(nameOfScope)
  const more = names.length > PLACES_NAMED ? ` +${names.length - PLACES_NAMED}` : ''
  const places = `${names.slice(0, PLACES_NAMED).join(', ')}${more}`
  const where = names.length > 0 ? t('topics.chooseRelevantTo', { places }) : t('topics.chooseNowhere')
  const { principles, blocks } = keeps(topic.path)
  return principles + blocks > 0 ? `${where} · ${t('topics.chooseKeeps', { principles, blocks })}` : where
}

/** The scopes to which a topic can be relevant, each told apart from its namesakes by where it lies. */
export function placeOptions({ places, nameOfScope }: TopicsAccess, t: Translate) {
  return places.map(({ path, name }) => {
    const above = parentScope(path)
    const detail = above ? scopeTrail(above, nameOfScope) : undefined
    return { id: path, label: name, detail, group: t('topics.placeScopes') }
  })
}

/** Under which topic one can be filed: never under itself, nor under one that lies in it. */
export function underChoices({ list }: TopicsAccess, t: Translate, topic?: string) {
  const offered = list.filter(
    ({ path }) => path !== topic && !(topic !== undefined && isScopeBelow(path, topic)),
  )
  return [
    { value: '', label: t('topics.underNone') },
    ...offered.map(({ path, name }) => ({ value: path, label: name })),
  ]
}
