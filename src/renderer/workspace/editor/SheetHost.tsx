/** The functions of the scope on a sheet, with its poster. */
export function SheetHost() {
  return null
}
