import type { Arrival, OpenedWorkingFile, ShortScope } from '#renderer/model/repositories/interchange.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { listed } from '#shared/words/listed.ts'
import { plural } from '#shared/words/translate.ts'

/** Says whether all of a file arrived, and else what did not. */
export function landingSentence(name: string, arrival: Arrival, s: Translate): string {
  const { accounted, totals, short } = arrival
  if (!short) {
    const values = { name, files: totals.parts, ...countsInWords(totals, s) }
    return s(accounted ? 'shell.workingFileArrived' : 'shell.workingFileArrivedOwn', values)
  }
  const names = new Map(arrival.scopes.map((scope) => [scope.address, scope.name]))
  const what = [
    ...short.scopes.flatMap((scope) => shortScopeInWords(scope, s)),
    ...short.omitted.map(({ address, parts: count }) =>
      s('shell.shortOmitted', { count, scope: names.get(address) ?? address }),
    ),
    ...(short.people ? [s('shell.shortPeople')] : []),
  ]
  return s(accounted ? 'shell.workingFileShort' : 'shell.workingFileShortOwn', {
    name,
    what: listed(what, s),
  })
}

function shortScopeInWords(
  { address, name: scope, absent, views, missing, changed }: ShortScope,
  s: Translate,
): string[] {
  if (absent) return [s('shell.shortScope', { name: scope, path: address || '/' })]
  return [
    ...views.map((view) => s('shell.shortView', { view: view.name, scope })),
    ...(missing > 0 ? [s('shell.shortFiles', { count: missing, scope })] : []),
    ...(changed > 0 ? [s('shell.changedFiles', { count: changed, scope })] : []),
  ]
}

/** What a file holds, before it lands. */
export function holdsInWords({ top, rest }: Pick<OpenedWorkingFile, 'rest' | 'top'>, s: Translate): string {
  const scopes = [top, ...rest]
  const views = scopes.reduce((total, { model }) => total + model.diagrams.length, 0)
  return s('openInto.holds', countsInWords({ scopes: scopes.length, views }, s))
}

function countsInWords(counts: { readonly scopes: number; readonly views: number }, s: Translate) {
  return {
    scopes: plural(s, { one: 'org.scopesOne', other: 'org.scopesOther' }, counts.scopes),
    views: plural(s, { one: 'seal.viewsOne', other: 'seal.viewsOther' }, counts.views),
  }
}
