/** Before this there is no work that anybody would find again. */
export const NO_SOURCE =
  'the person has yet to choose where their work is kept; ask them to do so in the app, then call again'
