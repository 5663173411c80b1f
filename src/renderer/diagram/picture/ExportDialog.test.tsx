import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { ExportDialog, type ExportDialogProps } from './ExportDialog.tsx'
import type { ExportOptions } from './useExportDialog.ts'

const OPTIONS: ExportOptions = { theme: 'light', showLabels: true, titleBlock: true, legend: true }

function open(more: Partial<ExportDialogProps>, megapixels = 1) {
  const chosen: ExportOptions[] = []
  render(
    <ExportDialog
      open
      name="Today"
      offersLineList={false}
      options={OPTIONS}
      onChange={(options) => chosen.push(options)}
      previewBusy
      size={{ width: 10, height: 10, megapixels, pixelRatio: 1 }}
      exporting={false}
      outOfSight={false}
      onExport={async () => {}}
      onClose={() => {}}
      {...more}
    />,
  )
  return chosen
}

test.each([
  { megapixels: 36, outOfSight: false, warns: [], save: 'Save PNG' },
  {
    megapixels: 37,
    outOfSight: false,
    warns: ['This picture is very large. Some programs cannot open it.'],
    save: 'Save anyway',
  },
  {
    megapixels: 37,
    outOfSight: true,
    warns: ['The picture waits: keep this window in sight until it is saved.'],
    save: 'Save anyway',
  },
])(
  'a picture of $megapixels megapixels, out of sight $outOfSight, warns $warns',
  ({ megapixels, outOfSight, warns, save }) => {
    open({ outOfSight }, megapixels)
    expect(screen.getByRole('button', { name: save })).toBeTruthy()
    const said = screen.getAllByRole('status').map(({ textContent }) => textContent)
    expect(said).toEqual([...warns, 'Drawing the picture…'])
  },
)

test('what stands in the title block is off without it, and is asked for as it was when it comes back', async () => {
  const chosen = open({ offersLineList: true, options: { ...OPTIONS, titleBlock: false } })
  const key = screen.getByRole<HTMLInputElement>('switch', { name: 'Key' })
  expect([key.checked, key.disabled]).toEqual([false, true])
  await userEvent.click(screen.getByRole('checkbox', { name: 'Title block' }))
  expect(chosen).toEqual([OPTIONS])
})

test('a preview that failed is no longer said to be on its way', () => {
  open({ previewBusy: false })
  expect(screen.queryByText('Drawing the picture…')).toBeNull()
})
