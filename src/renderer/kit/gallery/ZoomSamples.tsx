/*
 * Shows the dock for zooming with few controls, with many, and in a box only 20rem wide. The
 * handlers do nothing, so each zoom stays as given.
 */
import { CanvasDock } from '../zoom/CanvasDock.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

const ignore = () => {}
const ACTS = { onZoomIn: ignore, onZoomOut: ignore, onFit: ignore, onHome: ignore, corner: false }
/**
 * An on state with its toggle; the narrow board uses it for the grid as well.
 */
const MAP = { on: true, onToggle: ignore }

export function ZoomDocks() {
  return (
    <SampleRows title="Zoom">
      <Row of="a canvas">
        <CanvasDock zoom={0.6} {...ACTS} />
      </Row>
      <Row of="a board">
        <CanvasDock
          zoom={0.784}
          {...ACTS}
          gridItems={[{ label: 'Show the grid', checked: true, onSelect: ignore }]}
          map={MAP}
          note="2 lines run through cards"
        />
      </Row>
      <Row of="a narrow board">
        <div style={{ containerType: 'inline-size', width: '20rem' }}>
          <CanvasDock zoom={2} {...ACTS} grid={MAP} map={MAP} />
        </div>
      </Row>
    </SampleRows>
  )
}
