/** Where reports of a shared server say that they come from. */
export const HOSTED_REPORTS = 'hosted'
