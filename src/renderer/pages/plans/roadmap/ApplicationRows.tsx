import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import { dayBefore } from '#renderer/model/kinds/storedDays.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'

import { TimeAxisGroup } from '../timeAxis/TimeAxisGroup.tsx'
import { TimeAxisRow } from '../timeAxis/TimeAxisRow.tsx'
import { type BarTone, TimeBar } from '../timeAxis/TimeBar.tsx'
import { pickedAs, useRoadmap } from './roadmapContext.ts'
import type { ElementTrack } from './roadmapOf.ts'
import { RowMark } from './RowMark.tsx'

interface PhaseLook {
  readonly word: string
  readonly tone: BarTone
}

const PHASES: { readonly [phase in LifecyclePhase]: PhaseLook } = {
  planned: { word: 'lifecycle.planned', tone: 'planned' },
  live: { word: 'lifecycle.live', tone: 'live' },
  retiring: { word: 'lifecycle.retiring', tone: 'retiring' },
  retired: { word: 'lifecycle.retired', tone: 'gone' },
}

/** What has days of its own: what runs, and the units of the organisation. */
export function ApplicationRows() {
  const { t } = useStrings()
  const { tracks, held, finds } = useRoadmap()
  const shown = tracks.filter(({ element }) => finds(element.name))
  const units = shown.filter(({ element }) => isUnit(element))
  const running = shown.filter((track) => !units.includes(track))
  const isApplication = ({ kind }: Pick<Element, 'kind'>) => kind === 'application'
  const count = running.filter(({ element }) => isApplication(element)).length
  // Some rows show what only a scope below keeps.
  const all = new Map([...tracks.map(({ element }) => [element.id, element] as const), ...held])
  const total = Array.from(all.values()).filter(isApplication).length
  return (
    <>
      {tracks.some(({ element }) => !isUnit(element)) && (
        <TimeAxisGroup
          label={t('roadmap.applicationsDated')}
          count={t('roadmap.countOf', { count, total })}
        />
      )}
      {running.map((track) => (
        <ApplicationRow key={track.element.id} {...track} />
      ))}
      {units.length > 0 && <TimeAxisGroup label={t('plan.units')} count={`${units.length}`} />}
      {units.map((track) => (
        <ApplicationRow key={track.element.id} {...track} />
      ))}
    </>
  )
}

function ApplicationRow({ element, spans, below }: ElementTrack) {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const roadmap = useRoadmap()
  const { id, name } = element
  const pick = () => roadmap.pick(id)
  return (
    <TimeAxisRow
      label={name}
      title={name}
      aside={
        <>
          <RowMark id={id} />
          {below && t('roadmap.inScope', { scope: nameOfScope(below.scope) })}
        </>
      }
      picked={pickedAs(roadmap, id)}
      onOpen={pick}
    >
      {spans.map(({ phase, from, to }, at) => (
        <TimeBar
          key={phase}
          // What it was in before the roadmap begins, it has been in for longer.
          from={at === 0 ? undefined : from}
          to={to && dayBefore(to)}
          name={t(PHASES[phase].word)}
          tone={PHASES[phase].tone}
          onOpen={pick}
        />
      ))}
    </TimeAxisRow>
  )
}
