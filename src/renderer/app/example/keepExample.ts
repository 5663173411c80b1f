import { readScope } from '#renderer/model/repositories/readScopes.ts'

import { type Examples, type BootState, report, type VisitUnderway } from '../start/bootState.ts'
import { bootWords } from '../start/openedSource.ts'
import { mayLeave } from '../waysIn/mayLeave.ts'
import { returnFromVisit } from './leaveExample.ts'

/** The keeps that are asking or copying: a second press must not make a second copy. */
const keeping = new WeakSet<BootState>()

/** Keeps a copy of the example, after a question where there is work that it would stand beside. */
export function keepExample(page: BootState): Promise<void> {
  return once(page, async (visit, examples) => {
    if (!(await examples.keepAsks(visit.from.shell.repositories.scopes)))
      return copyOver(page, visit, examples)
    if (page.visit?.offer !== visit.offer) return
    page.visit = { ...page.visit, asking: true }
    page.render()
  })
}

export function keepNow(page: BootState): Promise<void> {
  return once(page, (visit, examples) => copyOver(page, visit, examples))
}

export function keepNotNow(page: BootState): void {
  if (!page.visit) return
  const { asking: _asking, ...visit } = page.visit
  page.visit = visit
  page.render()
}

async function once(
  page: BootState,
  keep: (visit: VisitUnderway, examples: Examples) => Promise<void>,
): Promise<void> {
  const { visit, examples } = page
  if (!visit || !examples || keeping.has(page)) return
  keeping.add(page)
  try {
    await keep(visit, examples)
  } catch (cause) {
    report(page, 'error', 'source', 'the example was not kept', cause)
    page.render({}, { cause, key: 'example.notKept' })
  } finally {
    keeping.delete(page)
  }
}

async function copyOver(page: BootState, { offer, from }: VisitUnderway, examples: Examples): Promise<void> {
  if (!(await mayLeave())) return
  const { key, label, path } = offer
  const into = from.shell.repositories
  const reason = bootWords(page)('example.markedBecause')
  const visited = page.shell.repositories
  const { under } = await examples.keepVisit(visited, into, { key, label, path }, reason)
  if (under === undefined) return returnFromVisit(page, 'home', { notice: 'example.kept' })

  const name = (await nameOf(page, into, under)) || label
  return returnFromVisit(page, 'home', { notice: 'example.keptUnder', noticeWith: { name } })
}

async function nameOf(page: BootState, { scopes }: BootState['shell']['repositories'], path: string) {
  try {
    return (await readScope(scopes, path))?.model.name.trim()
  } catch (cause) {
    report(page, 'warn', 'source', 'the kept example could not be read back for its name', cause)
    return undefined
  }
}
