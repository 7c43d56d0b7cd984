/** A game page's plain paths with the names that its files had when it was built. */
declare module 'virtual:file-names/*' {
  const names: Readonly<Record<string, string>>
  export default names
}
