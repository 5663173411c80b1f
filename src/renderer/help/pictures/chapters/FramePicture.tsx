/*
 * Shows the whole window with its tree, uncropped, and the home as current tab.
 */
import { CHAPTER_TREE, PLACES, SCOPE, VIEWS } from '../mockNames.tsx'
import { Rows } from '../mockParts.tsx'
import { MockScreen } from '../MockScreen.tsx'

/**
 * Matched to PLACES by position, so each place needs a number here or its row would read
 * "undefined".
 */
const COUNTS = [2, 3, 2]

export const FramePicture = () => (
  <MockScreen trail={SCOPE} tabs={PLACES} tree={CHAPTER_TREE}>
    <div className="mock-title">Warehouse</div>
    <Rows title="org.viewsHere" rows={VIEWS} />
    <Rows title="org.keptHere" rows={PLACES.map((place, at) => [place, ` · ${COUNTS[at]}`])} />
  </MockScreen>
)
