import '#renderer/kit/buttons/link.css'
import type { ReactNode } from 'react'

import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { AttachIcon } from '#renderer/kit/icons/MarkdownIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useAttachments } from '#renderer/records/documents/AttachmentsProvider.ts'

/** Leads to a file that the open source keeps; elsewhere it is only named. */
export function AttachmentLink({ id, children }: { id: string; children: ReactNode }) {
  const { t } = useStrings()
  const attachments = useAttachments()
  const words = (
    <>
      <AttachIcon size={13} /> {children}
    </>
  )
  if (!attachments) {
    return (
      <Tooltip title={t('md.attachmentNotHere')}>
        <span tabIndex={0}>{words}</span>
      </Tooltip>
    )
  }
  return (
    <a
      className="kit-link"
      href={attachments.href(id)}
      target="_blank"
      rel="noopener noreferrer"
      data-attachment={id}
    >
      {words}
    </a>
  )
}
