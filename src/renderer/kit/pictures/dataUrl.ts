/** Bytes as an address that a picture can carry in itself. */
export function dataUrl(blob: Blob, unread: string): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(typeof reader.result === 'string' ? reader.result : '')
    reader.onerror = () => reject(reader.error ?? new Error(unread))
    reader.readAsDataURL(blob)
  })
}
