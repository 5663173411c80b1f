import { type Command, partsOf } from '../commands/command.ts'
import { type PlainList, plainCommands } from '../commands/plainFamily.ts'
import type { CauseLink } from '../kinds/cause.ts'
import type { RecordListName } from '../kinds/recordLists.ts'
import { type Model, recordsIn } from '../kinds/workingModel.ts'
import { isText, textsIn } from '../lists/plainData.ts'

/** Which records of an analysis name which others of their scope, and where. */
const LINKS = [
  { list: 'causes', field: 'explains', to: ['observations', 'causes'] },
  { list: 'solutions', field: 'addresses', to: ['causes'] },
  { list: 'experiments', field: 'tests', to: ['solutions'] },
] as const satisfies readonly { list: PlainList; field: string; to: readonly RecordListName[] }[]

type Link = string | Pick<CauseLink, 'id' | 'scope'>

/**
 * Takes out the links to what is gone where the commands name it: one person may have removed a record while another one
 * linked it.
 */
export function linksToGone(now: Model, commands: readonly Command[]): readonly Command[] {
  const named = new Set(
    commands.flatMap(partsOf).flatMap((command) => (isAnalysis(command) ? textsIn(command) : [])),
  )
  if (named.size === 0) return []
  return LINKS.flatMap(({ list, field, to }) => {
    const isGone = (link: Link) => {
      const { id, scope } = isText(link) ? { id: link, scope: undefined } : link
      return scope === undefined && named.has(id) && !to.some((held) => recordsIn(now, held).by.has(id))
    }
    return [...recordsIn(now, list).by.values()].flatMap((record) => {
      const links = new Map<string, unknown>(Object.entries(record)).get(field) as readonly Link[]
      const left = links.filter((link) => !isGone(link))
      if (left.length === links.length) return []
      return [{ ...plainCommands(list).update(record.id, { [field]: left }), put: true }]
    })
  })
}

const isAnalysis = ({ type }: Command) => /^(cause|experiment|observation|solution)\./.test(type)
