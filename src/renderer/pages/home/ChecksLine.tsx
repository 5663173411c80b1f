import '#renderer/kit/buttons/link.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { CHECK_WEIGHTS } from '#renderer/model/checks/checkCatalogue.ts'
import { type HomeChecks, useHomeChecks } from '#renderer/records/findings/useHomeChecks.ts'
import { weightCount } from '#renderer/records/recordWords/findingWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { inSentence } from '#shared/words/labelForms.ts'
import type { Language } from '#shared/words/languages.ts'

import { useHome } from './homeContext.ts'

/** How much the checks find in the home's scope and below, each weight leading to its first check. */
export function ChecksLine() {
  const { t, language } = useStrings()
  const { moves } = useParts()
  const { path } = useHome()
  const { publishesSteps = false } = useShell()
  // A server would have to hand out all of its scopes to everybody who comes home.
  const checks = useHomeChecks(path, { whole: !publishesSteps })
  if (!checks) return null
  const { categories, counts, shown } = checks
  const rows = categories.flatMap((category) => category.rows)
  const open = (id?: string) => moves.go({ scope: path, page: 'checks', ...(id !== undefined && { id }) })
  return (
    <dl className="kit-rows">
      <div className="kit-row">
        <dt>
          <button type="button" className="kit-link" onClick={() => open()}>
            {t('checks.title')}
          </button>
        </dt>
        <dd className="home__chips">
          {shown.length === 0 && t('org.checksNone')}
          {CHECK_WEIGHTS.filter((weight) => counts[weight] > 0).map((weight) => (
            <button
              key={weight}
              type="button"
              className="home__weight"
              onClick={() =>
                open(rows.find((row) => row.entry.weight === weight && row.shown.length > 0)?.key)
              }
            >
              <Mark kind={weight} />
              {weightCount(weight, counts[weight], t)}
            </button>
          ))}
          <small>{mostlySaid(checks, t, language)}</small>
          {rows.some(({ partly }) => partly) && <small>{t('org.checksPartly')}</small>}
        </dd>
      </div>
    </dl>
  )
}

const WORTH_SAYING = 10

/** Which two checks hold half of the findings or more; nothing where none do. */
function mostlySaid(
  { categories, shown }: Pick<HomeChecks, 'categories' | 'shown'>,
  t: Translate,
  language: Language,
): string | undefined {
  if (shown.length < WORTH_SAYING) return undefined
  const most = categories
    .flatMap(({ rows }) => rows)
    .filter((row) => row.shown.length > 0)
    .toSorted((one, other) => other.shown.length - one.shown.length)
    .slice(0, 2)
  const held = most.reduce((sum, row) => sum + row.shown.length, 0)
  if (held * 2 < shown.length) return undefined
  const what = most
    .map(({ entry, shown: found }) =>
      t('org.checksMostlyItem', { count: found.length, name: inSentence(t(entry.name), language) }),
    )
    .join(', ')
  return t('org.checksMostly', { what })
}
