const SIGNATURES = [
  { mediaType: 'image/png', text: /^\x89PNG/ },
  { mediaType: 'image/jpeg', text: /^\xff\xd8\xff/ },
  { mediaType: 'image/webp', text: /^RIFF[^]{4}WEBP/ },
  { mediaType: 'image/svg+xml', text: /^(?:\xef\xbb\xbf)?\s*<(?:svg|\?xml|!doctype svg)\b/i },
]

/** What bytes without a name are, by how they begin. */
export function mediaTypeOfBytes(bytes: Uint8Array): string {
  const head = String.fromCharCode(...bytes.subarray(0, 256))
  return SIGNATURES.find(({ text }) => text.test(head))?.mediaType ?? 'application/octet-stream'
}
