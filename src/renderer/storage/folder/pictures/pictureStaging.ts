/** The bytes of pictures that wait until a write of their scope names them. */
export class PictureStaging {
  /**
   * By scope, then by content address, so dropping one scope leaves equal bytes of another in
   * place.
   */
  readonly #waiting = new Map<string, Map<string, Uint8Array<ArrayBuffer>>>()

  put(scope: string, contentAddress: string, bytes: Uint8Array): void {
    const ofScope = this.#waiting.get(scope) ?? new Map<string, Uint8Array<ArrayBuffer>>()
    // Copied on the way in, and again by `get`, so no caller can change bytes that no longer match
    // their address.
    ofScope.set(contentAddress, new Uint8Array(bytes))
    this.#waiting.set(scope, ofScope)
  }

  get(scope: string, contentAddress: string): Uint8Array<ArrayBuffer> | undefined {
    return this.#waiting.get(scope)?.get(contentAddress)?.slice()
  }

  has(scope: string, contentAddress: string): boolean {
    return this.#waiting.get(scope)?.has(contentAddress) ?? false
  }

  drop(scopes: readonly string[]): void {
    for (const scope of scopes) this.#waiting.delete(scope)
  }
}
