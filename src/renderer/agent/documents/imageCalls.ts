import type { Calls } from '../calls/call.ts'
import { listImages } from './listImages.ts'
import { uploadImage } from './uploadImage.ts'

export const imageCalls = {
  'image.upload': { inSession: uploadImage },
  'images.list': { inSession: listImages },
} satisfies Calls
