import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { listed } from '#shared/words/listed.ts'

/** More names than this nobody listens to. */
const NAMES_AT_MOST = 5

type Names = ReadonlyMap<string, string>

/** What came onto a board and what went since, in words; nothing where only places or properties changed. */
export function boardNews(before: StoredModel, after: StoredModel, boardId: string, t: Translate): string {
  if (holdsSame(before, after, boardId)) return ''
  const [was, now] = [cardsOn(before, boardId), cardsOn(after, boardId)]
  const lineNames = (these: StoredModel, those: StoredModel, cards: Names) => {
    const known = new Set(those.relations.map(({ id }) => id))
    return these.relations.flatMap(({ id, sourceId, targetId }) => {
      const [source, target] = [cards.get(sourceId), cards.get(targetId)]
      if (known.has(id) || source === undefined || target === undefined) return []
      return [t('canvas.edgeName', { source, target })]
    })
  }
  // Lines go with their cards, and need no word of their own then.
  return (
    newsOf(namesBeyond(now, was), namesBeyond(was, now), t) ||
    newsOf(lineNames(after, before, now), lineNames(before, after, was), t)
  )
}

/** Most steps only move cards. */
function holdsSame(before: StoredModel, after: StoredModel, boardId: string): boolean {
  const boardIn = ({ diagrams }: StoredModel) => diagrams.find(({ id }) => id === boardId)
  const [was, now] = [boardIn(before), boardIn(after)]
  return (
    before.elements === after.elements &&
    before.relations === after.relations &&
    was?.members === now?.members &&
    was?.groups === now?.groups
  )
}

function cardsOn({ elements, diagrams }: StoredModel, boardId: string): Names {
  const { members, groups = [] } = diagrams.find(({ id }) => id === boardId) ?? { members: [] }
  const drawn = new Set(members.map(({ id }) => id))
  const cards = elements.filter(({ id }) => drawn.has(id))
  return new Map([...cards, ...groups].map(({ id, name }) => [id, name]))
}

function namesBeyond(these: Names, those: Names): readonly string[] {
  return [...these].flatMap(([id, name]) => (those.has(id) ? [] : [name]))
}

function newsOf(came: readonly string[], went: readonly string[], t: Translate): string {
  const few = (names: readonly string[]) =>
    names.length > NAMES_AT_MOST ? `${names.slice(0, NAMES_AT_MOST).join(', ')}…` : listed(names, t)
  return [
    came.length > 0 && t('canvas.cameOn', { names: few(came) }),
    went.length > 0 && t('canvas.wentOff', { names: few(went) }),
  ]
    .filter((words) => words !== false)
    .join(' ')
}
