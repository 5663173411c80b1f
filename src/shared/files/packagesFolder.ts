/** The packages of a code repository can be a hundred thousand folders, and no scope can be named like theirs. */
export const PACKAGES_FOLDER = 'node_modules'
