/** Reads today's folders; those of earlier versions are to be folded forward first. */
export { scopeFromFolder as openScopeFolder } from '../../folderFormat/scopeFromFolder.ts'
