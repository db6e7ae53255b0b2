/** Bytes as shares from 0 to 1. (`Float32Array.from` with a function takes fifty times as long.) */
export const toShares = (bytes: Uint8Array): Float32Array => new Float32Array(bytes).map(value => value / 255)
