import { CHAPTER_TREE, ORGANISATION, VIEWS } from '../mockNames.tsx'
import { MockPanel } from '../MockPanel.tsx'
import { Rows, Say, Split } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const ACTS = ['menu.exportWorkingFile', 'menu.snapshot', 'menu.history', 'menu.open']

export const WorkPicture = () => (
  <MockScreen trail={ORGANISATION} tree={CHAPTER_TREE} height="auto" crop>
    <Split>
      <div className="mock-home">
        <div className="mock-title">Acme Logistics</div>
        <Rows title={<Say k="org.viewsHere" />} rows={VIEWS} />
      </div>
      <MockPanel
        kind={<Say k="frame.yourWork" />}
        name="~/Documents/acme"
        facts={<Say k="shell.sourceFolder" />}
        rows={ACTS.map((key) => [<Say k={key} />, ''])}
      />
    </Split>
  </MockScreen>
)
