import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { ShareLinkDialog, type ShareLinkDialogProps } from './ShareLinkDialog.tsx'

test.each<{ place: string; given: Partial<ShareLinkDialogProps>; says: RegExp; offers: string[] }>([
  {
    place: 'a place with a link',
    given: { answer: { link: 'https://a.example' } },
    says: /comes to this very place/,
    offers: ['Close', 'Copy link'],
  },
  {
    place: 'work kept here only',
    given: { place: 'this browser' },
    says: /kept here: this browser/,
    offers: ['Close', 'Save as Working File…'],
  },
  { place: 'an example', given: { example: true }, says: /an example/, offers: ['Close'] },
])('sharing $place offers $offers', ({ given, says, offers }) => {
  const none = () => {}
  render(
    <ShareLinkDialog
      answer={{ refused: 'share.noAddress' }}
      onCopy={none}
      onClose={none}
      onSaveCopy={none}
      {...given}
    />,
  )
  expect(screen.getByText(says)).toBeTruthy()
  expect(screen.getAllByRole('button').map((button) => button.textContent)).toEqual(offers)
})
