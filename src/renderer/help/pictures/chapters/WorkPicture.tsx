import { CHAPTER_TREE, ORGANISATION, VIEWS } from '../mockNames.tsx'
import { MockPanel } from '../MockPanel.tsx'
import { Rows, Split } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

const ACTS = ['menu.exportWorkingFile', 'menu.snapshot', 'menu.history', 'menu.open']

export const WorkPicture = () => (
  <MockScreen trail={ORGANISATION} tree={CHAPTER_TREE} crop>
    <Split>
      <div className="mock-home">
        <div className="mock-title">Acme Logistics</div>
        <Rows title="org.viewsHere" rows={VIEWS} />
      </div>
      <MockPanel
        kind="frame.yourWork"
        name="~/Documents/acme"
        facts={['folder.where']}
        rows={ACTS.map((act) => [act, ''])}
      />
    </Split>
  </MockScreen>
)
