import { Button } from '../buttons/Button.tsx'
import { IconButton } from '../buttons/IconButton.tsx'
import { PencilIcon, RedoIcon, UndoIcon } from '../icons/ActIcons.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

export function Buttons() {
  return (
    <SampleRows title="Buttons">
      {(['plain', 'quiet', 'primary', 'danger'] as const).map((variant) => (
        <Row key={variant} of={variant}>
          <Button variant={variant}>Rest</Button>
          <Button variant={variant} icon={<PencilIcon />}>
            With a drawing
          </Button>
          <Button variant={variant} working>
            Working
          </Button>
          <Button variant={variant} reason="Two points are still open.">
            Refused
          </Button>
          <Button variant={variant} disabled>
            Off
          </Button>
          <Button variant={variant} size="small">
            Small
          </Button>
        </Row>
      ))}
      <Row of="toggle">
        <Button aria-pressed>On</Button>
        <Button aria-pressed={false}>Off</Button>
        <IconButton label="Undo">
          <UndoIcon />
        </IconButton>
        <IconButton label="Redo" reason="nothing to redo">
          <RedoIcon />
        </IconButton>
        <IconButton label="Write" pressed>
          <PencilIcon />
        </IconButton>
        <IconButton label="Write" size="small" pressed={false}>
          <PencilIcon size={14} />
        </IconButton>
      </Row>
      <Row of="beside">
        <Button variant="primary" reason="Two points are still open." reasonAt="beside">
          Sign
        </Button>
      </Row>
      <Row of="focus">
        <Button autoFocus>Focus</Button>
        <div className="kit-tooltip">Two points are still open.</div>
      </Row>
    </SampleRows>
  )
}
