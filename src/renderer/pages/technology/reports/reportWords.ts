import type { PlatformReport, StandingEnd } from '#renderer/model/technology/platformReport.ts'
import type { Named, ReportEnd } from '#renderer/model/technology/reportEnds.ts'
import type { ServiceReport } from '#renderer/model/technology/serviceReport.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

export const namesOf = (ends: readonly Named[]) => ends.map(({ name }) => name).join(', ')

export const endText = ({ name, known }: ReportEnd, unknown: string) =>
  known ? name : `${name} (${unknown})`

/** Nobody can say it of what nobody knows. */
export const keptIn = ({ where, known }: ReportEnd, t: Translate) =>
  where ?? (known ? t('service.thisScope') : undefined)

/** What would fall with the platform, and what would stay. */
export function platformSentence({ counts, standing, standsOn }: PlatformReport, t: Translate): string {
  if (counts.applications === 0) return t('technology.sentenceNone')

  const by = (...hows: readonly StandingEnd['how'][]) =>
    new Set(standing.flatMap(({ end, how }) => (hows.includes(how) ? [end.application?.id ?? end.id] : [])))
      .size
  const how = [
    { key: 'technology.sentenceRuns', count: by('runs', 'container') },
    { key: 'technology.sentenceBinds', count: by('binds') },
    { key: 'technology.sentenceThrough', count: by('through') },
  ].flatMap(({ key, count }) => (count > 0 ? [t(key, { count })] : []))
  const applications = plural(
    t,
    { one: 'technology.sentenceApplicationsOne', other: 'technology.sentenceApplicationsOther' },
    counts.applications,
  )
  const fall = t('technology.sentence', { applications, how: how.join(', ') })
  return standsOn.length === 0 ? fall : `${fall} ${t('technology.stays', { names: namesOf(standsOn) })}`
}

export function standingHow({ how, end }: StandingEnd, t: Translate): string {
  switch (how) {
    case 'runs':
      return t('technology.howRuns')
    case 'container':
      return t('technology.howContainer', { name: end.application?.name ?? '' })
    case 'binds':
      return t('technology.howBinds')
    case 'through':
      return t('technology.howThrough')
  }
}

/** Who would be left without the service, and who is gone before it. */
export function serviceSentence({ counts }: ServiceReport, t: Translate): string {
  const { consumers, stranded, comesWithHosting: hosting } = counts
  if (consumers === 0) {
    return hosting === 0 ? t('service.sentenceNone') : t('service.sentenceOnlyHosting', { count: hosting })
  }
  const gone = consumers - stranded
  const told = t('service.sentence', {
    stranded: plural(t, { one: 'service.applicationsOne', other: 'service.applicationsOther' }, stranded),
    inTime: gone === 0 ? t('service.inTimeNobody') : t('service.inTimeSome', { count: gone }),
  })
  return hosting === 0 ? told : `${told} ${t('service.sentenceHosting', { count: hosting })}`
}
