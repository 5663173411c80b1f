import type { ComponentProps } from 'react'
import type { ExtraProps } from 'react-markdown'

import { imageNameOfSource } from '#renderer/model/pictures/pictureNames.ts'
import { LibraryPicture } from '#renderer/records/pictures/LibraryPicture.tsx'
import { usePictureEntry } from '#renderer/records/pictures/picturesContext.ts'

import { viewOfSource } from './addressFilter.ts'
import { ViewEmbed } from './ViewEmbed.tsx'

/** A picture of the library, or a view. No other is fetched: reading a text is to tell nobody. */
export function TextPicture({ src, alt = '' }: ComponentProps<'img'> & ExtraProps) {
  const source = typeof src === 'string' ? src : ''
  const view = viewOfSource(source)
  if (view) return <ViewEmbed source={view} caption={alt} />

  const name = imageNameOfSource(source)
  if (name !== undefined) return <NamedPicture name={name} caption={alt} />
  return <MissingPicture caption={alt} />
}

function NamedPicture({ name, caption }: { name: string; caption: string }) {
  const entry = usePictureEntry(name)
  if (!entry) return <MissingPicture caption={caption} />
  return <LibraryPicture key={`${entry.name} ${entry.contentAddress}`} entry={entry} alt={caption} />
}

const MissingPicture = ({ caption }: { caption: string }) => <span className="md-missing">{caption}</span>
