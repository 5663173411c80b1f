/*
 * Shows the empty topics tab inside its frame, with navigation and the action doing nothing.
 */
import { GuidanceEmpty } from '../guidance/GuidanceEmpty.tsx'
import { GuidanceFrame } from '../guidance/GuidanceFrame.tsx'

export function GuidancePage() {
  return (
    <GuidanceFrame tab="topics" onGo={() => {}}>
      <GuidanceEmpty tab="topics" action={{ label: 'New topic', onPress: () => {} }} />
    </GuidanceFrame>
  )
}
