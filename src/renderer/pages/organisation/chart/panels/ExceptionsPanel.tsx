import './chartPanels.css'
import { PANEL_HELP } from '#renderer/kit/guide/helpTopics.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { type ChartException, chartExceptions } from '#renderer/model/organisation/chartLines.ts'
import type { OrgChart } from '#renderer/model/organisation/chartReading.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { useChartDrawing } from '../chartDrawing.ts'

interface ExceptionsPanelProps {
  readonly chart: OrgChart
  readonly onGoTo: (unitId: string) => void
  readonly onClose: () => void
}

/** Where units and people depart from the operating model. */
export function ExceptionsPanel({ chart, onGoTo, onClose }: ExceptionsPanelProps) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { here, day, mayArrange } = useChartDrawing()
  const { organisation } = here.at
  const exceptions = chartExceptions(organisation, chart, day)
  const section = (kind: ChartException['kind'], title: string) => {
    const listed = exceptions.filter((exception) => exception.kind === kind)
    return (
      listed.length > 0 && (
        <PanelSection title={title}>
          <ul className="chart-exceptions">
            {listed.map((exception) => (
              <li key={exception.key}>
                <button type="button" onClick={() => onGoTo(exception.unitId)}>
                  <ExceptionWords exception={exception} />
                </button>
              </li>
            ))}
          </ul>
        </PanelSection>
      )
    )
  }
  return (
    <Panel
      kind={t('chart.exceptionsKind')}
      name={t('chart.exceptionsTitle')}
      helpAt={PANEL_HELP.exceptions}
      dataGuide="chart.exceptions"
      facts={t('chart.exceptionsLead', { count: exceptions.length })}
      onClose={onClose}
    >
      {exceptions.length === 0 && <p>{t('chart.exceptionsNone')}</p>}
      {section('line', t('chart.exceptionsLines'))}
      {section('placement', t('chart.exceptionsPlacements'))}
      {exceptions.length > 0 && mayArrange && (
        <PanelSection title={t('chart.exceptionsMany')}>
          <p>{t('chart.exceptionsManyLead')}</p>
          <PanelLink onPress={() => moves.go({ scope: ROOT_SCOPE, page: 'operating' })}>
            {t('chart.addOpenOperating')}
          </PanelLink>
        </PanelSection>
      )}
    </Panel>
  )
}

function ExceptionWords({ exception }: { readonly exception: ChartException }) {
  const { t } = useStrings()
  const { organisation } = useChartDrawing().here.at
  const names = usePersonNames()
  const roleName = (id: string) => recordsById(organisation.roles).get(id)?.name ?? id
  const unitName = (id: string) => recordsById(organisation.units).get(id)?.name ?? id
  const unit = unitName(exception.unitId)
  if (exception.kind === 'placement') {
    const { assignment } = exception
    const role = roleName(assignment.roleId)
    return (
      <>
        {t('chart.exceptionPlacement', { person: names.text(assignment.person), role, unit })}
        <small>{t('unit.exceptionPlacement', { role, unit })}</small>
      </>
    )
  }
  const { roleId, to, source, kind } = exception.line
  const own = t(source === 'person' ? 'chart.lineOwnPerson' : 'chart.lineOwnUnitPlain')
  const words = {
    fromRole: roleName(roleId),
    from: unit,
    toRole: roleName(to.roleId),
    to: unitName(to.unitId),
  }
  return (
    <>
      {t('chart.exceptionLine', words)}
      <small>{kind === 'dotted' ? `${own} · ${t('chart.exceptionDotted')}` : own}</small>
    </>
  )
}
