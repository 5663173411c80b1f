import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { MenuButton } from '#renderer/kit/surfaces/MenuButton.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { stateInSentence } from '#shared/words/labelForms.ts'
import { plural } from '#shared/words/translate.ts'

import { InteractionRows } from '../actions/InteractionRows.tsx'
import { MarkPair } from '../actions/MarkPair.tsx'
import { OwnerRows } from '../actions/OwnerRows.tsx'
import { pairHeld } from '../actions/pairHeld.ts'
import { PairHeldBack } from '../actions/PairHeldBack.tsx'
import { useConway } from '../conwayParts.ts'
import { unitOnMap } from '../onMap.ts'
import { type PairEnds, pairId, readPairId } from '../pairId.ts'
import { STANDING_WORD, StandingMark } from '../standings.tsx'
import { ReaderPanel } from './ReaderPanel.tsx'
import { type PairFacts, pairSentence, readPair } from './readPair.ts'

const WHY = {
  attention: 'conway.why.attention',
  agree: 'conway.why.agree',
  unused: 'conway.why.unused',
  unowned: 'conway.why.unowned',
} as const

/** How two units stand, why, and what can be done about it. */
export function PairReader({ a, b }: PairEnds) {
  const { t, language } = useStrings()
  const conway = useConway()
  const { actions, day, here, nameOf } = conway
  const facts = readPair(conway, a, b)
  const { lines, said, standing, under, withoutOwner } = facts
  const name = t('conway.pairName', {
    a: nameOf(a),
    b: b === undefined ? stateInSentence(nameOf(b)) : nameOf(b),
  })

  const unjudged =
    lines.length > 0
      ? plural(t, { one: 'conway.interfaces.one', other: 'conway.interfaces.other' }, lines.length)
      : t('conway.state.nothing')

  const isUnsettled = standing === undefined || standing === 'attention'
  const ends = isUnsettled && a !== undefined && b !== undefined ? ([a, b] as const) : undefined
  const held = ends && pairHeld(ends, here)
  const declare = ends && !held ? actions?.sayHow(...ends) : undefined
  return (
    <ReaderPanel
      kind={standing ? t(STANDING_WORD[standing]) : unjudged}
      kindIcon={standing && <StandingMark standing={standing} />}
      name={name}
      facts={pairSentence(facts, t)}
      status={t('conway.onDay', { day: formatDay(day, language) })}
    >
      {under.length > 0 && <OwnersUnder pairs={under} />}
      {held && (
        <PanelSection>
          <PairHeldBack held={held} />
        </PanelSection>
      )}
      <Answers facts={facts} name={name} declare={declare} />
      {standing === 'unused' && actions && <ModelInterface ends={[a, b]} />}
      {said.length > 0 && (
        <PanelSection title={t('conway.worksWith')}>
          <InteractionRows interactions={said} />
        </PanelSection>
      )}
      {standing === 'unowned' && (
        <PanelSection title={t('conway.giveOwners')}>
          <OwnerRows applications={withoutOwner} />
        </PanelSection>
      )}
      {standing && standing !== 'accepted' && (
        <PanelSection title={t('conway.whyTitle')}>
          <p>{t(WHY[standing])}</p>
        </PanelSection>
      )}
      <WaysOn facts={facts} ends={[a, b]} />
    </ReaderPanel>
  )
}

/** The owners that exchange data under the columns of a grouped map. */
function OwnersUnder({ pairs }: { readonly pairs: PairFacts['under'] }) {
  const { t } = useStrings()
  const { choosePair, nameOf } = useConway()
  const rows = pairs.map(({ a, b, lines, open }) => ({
    id: pairId(a, b),
    text: t('conway.pairName', { a: nameOf(a), b: nameOf(b) }),
    mark: <Mark kind={open.length > 0 ? 'review' : 'agree'} />,
    note: lines.length,
  }))
  return (
    <PanelSection title={t('conway.underLabel')}>
      <div className="conway__list">
        <List
          wrap
          density="compact"
          label={t('conway.underLabel')}
          groups={[{ id: 'under', label: '', rows }]}
          onOpen={(row) => {
            const ends = readPairId(row)
            choosePair(ends?.a, ends?.b)
          }}
        />
      </div>
      <FieldText>{t('conway.underHelp')}</FieldText>
    </PanelSection>
  )
}

interface AnswersProps {
  readonly facts: PairFacts
  readonly name: string
  readonly declare: (() => void) | undefined
}

/** What the pair asks, with the answers that would land. */
function Answers({ facts, name, declare }: AnswersProps) {
  const { t } = useStrings()
  const { actions } = useConway()
  const { ends, findings, standing } = facts
  const planAway = standing === 'attention' ? actions?.planAway(ends) : undefined
  // What units above said may be in use elsewhere.
  const unused = findings.flatMap((found) => (found.kind === 'unused' ? [found.interaction] : []))
  const remove =
    standing === 'unused' ? unused.map((row) => actions?.remove(row)).find((press) => press) : undefined
  const question =
    standing === 'attention' ? 'conway.q.attention' : standing === 'unused' ? 'conway.q.unused' : undefined
  if (!question && !declare) return null
  return (
    <section className="kit-panel-section conway__ask">
      {question && <strong>{t(question)}</strong>}
      <div>
        {declare && (
          <Button variant="primary" data-guide="conway.sayHow" onClick={declare}>
            {t('conway.sayHow')}
          </Button>
        )}
        {planAway && (
          <Button data-guide="conway.planAway" onClick={planAway}>
            {t('conway.planAway')}
          </Button>
        )}
        {remove && (
          <Button data-guide="conway.removeSaid" onClick={remove}>
            {t('conway.removeSaid')}
          </Button>
        )}
        <MarkPair findings={findings} name={name} />
      </div>
    </section>
  )
}

/** Where an interaction is right and only its interface is missing, the way to the applications between which it runs. */
function ModelInterface({ ends }: { readonly ends: readonly (string | undefined)[] }) {
  const { t } = useStrings()
  const { map, nameOf, onOpen, pairs } = useConway()
  const items = ends.flatMap((unitId) => {
    const { owns } = unitId === undefined ? { owns: [] } : unitOnMap(map, pairs, unitId)
    const applications = owns.map(({ id, name }) => ({ label: name, onSelect: () => onOpen(id) }))
    return applications.length > 0 ? [{ heading: nameOf(unitId) }, ...applications] : []
  })
  if (items.length === 0) return null
  return (
    <PanelSection>
      <MenuButton label={t('conway.modelInterface')} data-guide="conway.modelInterface" items={items} />
    </PanelSection>
  )
}

const FIRST_LINES = 12

function WaysOn({
  facts,
  ends,
}: {
  readonly facts: PairFacts
  readonly ends: readonly (string | undefined)[]
}) {
  const { t } = useStrings()
  const { choose, here, onOpen } = useConway()
  const [shown, show] = useState(FIRST_LINES)
  const more = facts.lines.length - shown
  return (
    <PanelSection title={t('conway.openTitle')}>
      <ul className="conway__rows">
        {facts.lines.slice(0, shown).map(({ flow: { id, sourceId, targetId } }) => (
          <li key={id}>
            <PanelLink onPress={() => onOpen(sourceId)}>
              {t('conway.openInterface', { source: here.name(sourceId), target: here.name(targetId) })}
            </PanelLink>
          </li>
        ))}
        {more > 0 && (
          <li>
            <PanelLink onPress={() => show(Infinity)}>{t('conway.moreLines', { count: more })}</PanelLink>
          </li>
        )}
        {ends.map(
          (unitId) =>
            unitId !== undefined && (
              <li key={unitId}>
                <PanelLink onPress={() => choose(unitId)}>{here.name(unitId)}</PanelLink>
              </li>
            ),
        )}
      </ul>
    </PanelSection>
  )
}
