/*
 * Shows a folded and a full panel side by side, and a progress bar with and without a known value.
 * The panels' handlers do nothing, so the tab, the undo line and the folding stay as the props set
 * them. The help provider around both panels is given the same empty handler.
 */
import { Button } from '../buttons/Button.tsx'
import { IconButton } from '../buttons/IconButton.tsx'
import { MoreIcon } from '../icons/ActIcons.tsx'
import { ScopeIcon } from '../icons/RecordIcons.tsx'
import { Panel, type PanelProps } from '../panels/Panel.tsx'
import { PanelLink } from '../panels/PanelLink.tsx'
import { PanelSection } from '../panels/PanelSection.tsx'
import { Progress } from '../panels/Progress.tsx'
import { HelpPlaceProvider } from '../tabs/helpPlace.ts'
import { Row, SampleRows } from './SampleRows.tsx'

const ignore = () => {}

/**
 * `tab` refers to one of these by `value`; with `onTab` ignoring a press, `properties` remains the
 * chosen one.
 */
const TABS = [
  { value: 'properties', label: 'Properties' },
  { value: 'appearance', label: 'Appearance' },
  { value: 'comments', label: 'Comments', count: 2 },
]

/**
 * Shared by both panels. It is spread first, so a prop written after it wins: the folded one
 * replaces `Meter register` by `Folded`. Moving the spread to the end would bring the old name
 * back.
 */
const METER: PanelProps = {
  kind: 'Application',
  kindIcon: <ScopeIcon size={14} />,
  name: 'Meter register',
  onCollapse: ignore,
}

export function Panels() {
  return (
    <HelpPlaceProvider value={ignore}>
      <div style={{ display: 'flex', height: '100vh', justifyContent: 'flex-end' }}>
        <Panel {...METER} name="Folded" collapsed />
        <Panel
          {...METER}
          onRename={() => {}}
          onClose={ignore}
          facts="Live · Confirmed · 7 lines · 1 plan"
          status={
            <>
              <Button size="small" variant="primary">
                Open containers
              </Button>
              5 containers
            </>
          }
          actions={
            <IconButton size="small" label="More">
              <MoreIcon />
            </IconButton>
          }
          helpAt="applications"
          tabs={TABS}
          tab="properties"
          onTab={ignore}
          undo={{ word: 'Owner taken away.', onUndo: ignore }}
          helpLink={{ label: 'About applications', onPress: ignore }}
        >
          <PanelSection>
            <p>Every meter, where it hangs, who fitted it and when it must be changed.</p>
          </PanelSection>
          <PanelSection title="Operational aspects" aside="3 of 3">
            <p>Managed</p>
          </PanelSection>
          <PanelSection title="Decisions about it" aside="2">
            <PanelLink onPress={ignore}>ADR-0012 One register for all meters</PanelLink>
          </PanelSection>
        </Panel>
      </div>
    </HelpPlaceProvider>
  )
}

/**
 * Leaving out `value` and `max` is what sets the unknown bar apart; the known one stands at 62 of
 * 100.
 */
export function ProgressBars() {
  return (
    <SampleRows title="Progress">
      <Row of="known">
        <Progress value={62} max={100} label="Reading the folder" />
      </Row>
      <Row of="unknown">
        <Progress label="Reading the folder" />
      </Row>
    </SampleRows>
  )
}
