import '#renderer/kit/buttons/link.css'
import { type ComponentProps, type MouseEvent, use } from 'react'
import type { ExtraProps } from 'react-markdown'

import { leaveWithDrafts } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { attachmentOfHref } from '#renderer/model/documents/attachmentText.ts'
import { headingId } from '#renderer/model/documents/headings.ts'
import { ELEMENT_LINK_SCHEME } from '#renderer/model/documents/linkElementRefs.ts'
import { decoded } from '#shared/decoded.ts'

import { AttachmentLink } from './AttachmentLink.tsx'
import { ElementLinkContext } from './elementLinks.ts'

export function TextLink({ node, href, children, ...given }: ComponentProps<'a'> & ExtraProps) {
  // The filter emptied an address that could do harm.
  if (!href) return <span>{children}</span>
  if (href.startsWith(ELEMENT_LINK_SCHEME)) return <ElementLink address={href}>{children}</ElementLink>

  const attachment = attachmentOfHref(href)
  if (attachment !== undefined) return <AttachmentLink id={attachment}>{children}</AttachmentLink>
  return (
    <a
      {...given}
      className="kit-link"
      href={href}
      target="_blank"
      rel="noopener noreferrer"
      onClick={href.startsWith('#') ? goWithin : undefined}
    >
      {children}
    </a>
  )
}

function ElementLink({ address, children }: { address: string; children: ComponentProps<'a'>['children'] }) {
  const onElementLink = use(ElementLinkContext)
  const written = address.slice(ELEMENT_LINK_SCHEME.length)
  const id = decoded(written) ?? written
  if (!onElementLink) {
    // Whoever writes sees by its looks that the name was found.
    return (
      <span className="kit-link" data-element={id}>
        {children}
      </span>
    )
  }
  const open = (press: MouseEvent) => {
    press.preventDefault()
    leaveWithDrafts(() => onElementLink(id))
  }
  return (
    <a className="kit-link" href={address} data-element={id} onClick={open} onAuxClick={open}>
      {children}
    </a>
  )
}

/** A link to a place of the same text leads there, and not to another window. */
function goWithin(press: MouseEvent<HTMLAnchorElement>): void {
  const link = press.currentTarget
  const anchor = link.hash.slice(1)
  const name = decoded(anchor) ?? anchor
  const text = link.closest('.md-text')
  const place =
    text?.querySelector(`[id="${CSS.escape(name)}"]`) ??
    [...(text?.querySelectorAll('h1, h2, h3, h4, h5, h6') ?? [])].find(
      ({ textContent }) => headingId(textContent) === name,
    )
  if (!place) return
  press.preventDefault()
  place.scrollIntoView({ block: 'nearest' })
}
