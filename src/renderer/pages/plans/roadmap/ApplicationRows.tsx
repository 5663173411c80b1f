import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { LifecyclePhase } from '#renderer/model/kinds/lifecycle.ts'
import { dayBefore } from '#renderer/model/kinds/storedDays.ts'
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

/** What has days of its own. */
export function ApplicationRows() {
  const { t } = useStrings()
  const { tracks, held, finds } = useRoadmap()
  if (tracks.length === 0) return null
  const shown = tracks.filter(({ element }) => finds(element.name))
  const total = Array.from(held.values()).filter(({ kind }) => kind === 'application').length
  return (
    <>
      <TimeAxisGroup
        label={t('roadmap.applicationsDated')}
        count={t('roadmap.countOf', { count: shown.length, total })}
      />
      {shown.map((track) => (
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
