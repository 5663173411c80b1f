import './inspectors.css'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'

/** A stored colour as it was written, with a swatch of it when it is a colour. */
export function ColourWords({ colour }: { readonly colour: string }) {
  return (
    <>
      {isHexColour(colour) && <i className="bk-swatch" style={{ background: colour }} aria-hidden />}
      {colour}
    </>
  )
}
