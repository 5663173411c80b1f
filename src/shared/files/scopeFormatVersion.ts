/** The form of scope folders that this version writes, and the latest that it reads. */
export const SCOPE_FORMAT_VERSION = 19

/** What the header of a scope folder names as its type, which tells it from the files of other tools. */
export const WORKING_FILE_TYPE = 'brackwyn-architecture'
