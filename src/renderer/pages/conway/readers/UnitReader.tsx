import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { findingText } from '#renderer/model/findings/findingWords.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import { InteractionRows } from '../actions/InteractionRows.tsx'
import { useConway } from '../conwayParts.ts'
import { unitOnMap } from '../onMap.ts'
import { ReaderPanel } from './ReaderPanel.tsx'

/** What a unit owns, and with whom it works. */
export function UnitReader({ id }: { readonly id: string }) {
  const { t } = useStrings()
  const { actions, choose, choosePair, here, map, nameOf, onOpen, pairs, shown, you } = useConway()
  const { units, unitTypes } = here.at.organisation
  const { owns, worksWith, openPairs } = unitOnMap(map, pairs, id)
  const type = recordsById(unitTypes).get(recordsById(units).get(id)?.unitTypeId ?? '')
  const overLimit = shown.find((found) => found.kind === 'overLimit' && found.unitId === id)
  const sayHow = actions?.sayHow(id)
  return (
    <ReaderPanel
      kind={type?.name ?? t('conway.party')}
      name={nameOf(id)}
      facts={you.has(id) && t('unit.you')}
    >
      {overLimit && (
        <p>
          <Mark kind="review" /> {findingText(overLimit, here, t)}
        </p>
      )}
      <PanelSection title={t('conway.owns')} aside={owns.length}>
        <div className="conway__list">
          <List
            density="compact"
            label={t('conway.owns')}
            groups={[{ id: 'owns', label: '', rows: owns.map((each) => ({ id: each.id, text: each.name })) }]}
            onOpen={choose}
            empty={<p>{t('conway.ownsNone')}</p>}
          />
        </div>
      </PanelSection>
      <PanelSection title={t('conway.worksWith')}>
        {worksWith.length === 0 && <p>{t('conway.worksWithNone')}</p>}
        <InteractionRows interactions={worksWith} />
        {sayHow && (
          <Button size="small" variant="quiet" data-guide="conway.addInteraction" onClick={sayHow}>
            {t('conway.sayHowUnit')}
          </Button>
        )}
      </PanelSection>
      {openPairs.length > 0 && (
        <PanelSection title={t('conway.group.undeclared')}>
          <div className="conway__list">
            <List
              density="compact"
              label={t('conway.group.undeclared')}
              groups={[
                {
                  id: 'open',
                  label: '',
                  rows: openPairs.map(({ a, b, open }) => {
                    const other = a === id ? b : a
                    return {
                      id: other ?? '',
                      text: nameOf(other),
                      mark: <Mark kind="review" />,
                      note: open.length,
                    }
                  }),
                },
              ]}
              onOpen={(other) => choosePair(id, other || undefined)}
            />
          </div>
        </PanelSection>
      )}
      <PanelSection>
        <PanelLink onPress={() => onOpen(id)}>{t('conway.openUnit')}</PanelLink>
        <FieldText>{t('conway.unitPageSays')}</FieldText>
      </PanelSection>
    </ReaderPanel>
  )
}
