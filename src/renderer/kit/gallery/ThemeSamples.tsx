import Alert from '@mui/material/Alert'
import Button from '@mui/material/Button'
import Checkbox from '@mui/material/Checkbox'
import Chip from '@mui/material/Chip'
import FormControlLabel from '@mui/material/FormControlLabel'
import TextField from '@mui/material/TextField'

import { CompactForms } from '../fields/CompactForms.tsx'
import { Row, SampleRows } from './SampleRows.tsx'

const COLOURS = ['primary', 'secondary', 'error', 'warning', 'info', 'success'] as const

export function ReadyMadeControls() {
  return (
    <SampleRows title="Ready-made controls in our theme">
      {(['contained', 'outlined', 'text'] as const).map((variant) => (
        <Row key={variant} of={variant}>
          {COLOURS.map((colour) => (
            <Button key={colour} variant={variant} color={colour}>
              {colour}
            </Button>
          ))}
        </Row>
      ))}
      <Row of="chips">
        {COLOURS.map((colour) => (
          <Chip key={colour} color={colour} label={colour} onDelete={() => {}} />
        ))}
      </Row>
      {(['error', 'warning', 'info', 'success'] as const).map((severity) => (
        <Alert key={severity} variant="filled" severity={severity}>
          The folder cannot be written.
        </Alert>
      ))}
      <CompactForms>
        <Row of="compact">
          <TextField label="Name" defaultValue="Meter register" helperText="As people know it" />
          <TextField label="Name, off" defaultValue="Meter register" disabled />
          <FormControlLabel control={<Checkbox defaultChecked />} label="Ticked" />
        </Row>
      </CompactForms>
    </SampleRows>
  )
}
