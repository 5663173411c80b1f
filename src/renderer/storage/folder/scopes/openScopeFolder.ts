export { openScopeFolder } from '../../folderFormat/openScopeFolder.ts'
