import type { Drawing } from '../kinds/diagram.ts'
import { linksFromXml } from './drawingLinks.ts'
import { isCompressedDrawing } from './drawingProse.ts'

/** What a drawing holds before anything is drawn. */
export const EMPTY_DRAWING_XML =
  '<mxGraphModel><root><mxCell id="0"/><mxCell id="1" parent="0"/></root></mxGraphModel>'

/** The text that a save keeps: as it was asked for, else as its picture was made; never a packed one. */
export function savedXml(exported: string | undefined, saved: string | undefined): string | undefined {
  return [saved, exported].find((xml) => xml && !isCompressedDrawing(xml))
}

export function savedDrawing(xml: string, picture: string): Drawing {
  return { xml, picture, links: linksFromXml(xml) }
}

/** The stored drawing, when it is another than the editor last wrote or was given. */
export function newerDrawing(stored: string | undefined, written: string): string | undefined {
  const xml = stored || EMPTY_DRAWING_XML
  return xml === written ? undefined : xml
}

/** Whether two texts are one drawing; how far its editor was scrolled is no part of it. */
export function drawsSame(one: string | undefined, other: string): boolean {
  return one === other || (one !== undefined && unscrolled(one) === unscrolled(other))
}

const unscrolled = (xml: string) => xml.replaceAll(/(?<=<mxGraphModel)(?: d[xy]="[^"]*")+/g, '')
