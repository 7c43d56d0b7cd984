/** One built file: where it belongs below the pages' asset folder, and what makes its bytes. */
export interface Recipe {
  path: string
  make(): Promise<Uint8Array>
}
