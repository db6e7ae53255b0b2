import { cbc } from '@noble/ciphers/aes.js'
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/ciphers/utils.js'
import { settings } from '#/foundation/config/settings'
import { parseJson } from '#/foundation/util/parseJson'
import { SECOND_MS } from '#/foundation/util/spans'

const FLAG_STORE_KEY = 'VGTToken'
const DEFAULT_FLAG_TTL = 86400

type StoredValue = { value: unknown; time: number; expire?: number }

const key = utf8ToBytes(settings.storageKey)
const vector = utf8ToBytes(settings.storageVector)

function encipher(value: unknown): string {
  try {
    const text = typeof value === 'string' ? value : JSON.stringify(value)
    return bytesToHex(cbc(key, vector).encrypt(utf8ToBytes(text)))
  } catch (error) {
    throw new Error(`encrypt error: ${error}`)
  }
}

/** Nothing for text that was written in another form, with another key, or is damaged. */
function decipher<Value>(text: string | null): Value | undefined {
  if (!text) return undefined
  try {
    const bytes = cbc(key, vector).decrypt(hexToBytes(text))
    return parseJson<Value>(new TextDecoder().decode(bytes)) || undefined
  } catch {
    return undefined
  }
}

const isExpired = ({ expire }: StoredValue) => expire !== undefined && Date.now() >= expire

/** Keeps values enciphered, for a time or for good, and flags that are free again after a while. */
export class EncryptedStorage {
  /** The area is asked for at every call, since a page may be forbidden to touch it. */
  constructor(private readonly getArea: () => Storage) {}

  /** Without `ttlSeconds` the value stays until it is removed. */
  setItem(name: string, value: unknown, ttlSeconds?: number): void {
    this.getArea().setItem(name, encipher(createEntry(value, ttlSeconds)))
  }

  getItem<Value = unknown>(name: string): Value | undefined {
    const entry = decipher<StoredValue>(this.getArea().getItem(name))
    if (!entry) return undefined
    if (!isExpired(entry)) return entry.value as Value
    this.removeItem(name)
    return undefined
  }

  /** Takes a flag for `ttlSeconds`. */
  setFlag(name: string, ttlSeconds = DEFAULT_FLAG_TTL): void {
    const flags = { ...this.readFlags(), [name]: createEntry(name, ttlSeconds) }
    this.getArea().setItem(FLAG_STORE_KEY, encipher(flags))
  }

  /** True while the flag is free: never set, or its time is over. Test it, act, then set it. */
  getFlag(name: string): boolean {
    const flag = this.readFlags()[name]
    return !flag || isExpired(flag)
  }

  removeItem(name: string): void {
    this.getArea().removeItem(name)
  }

  /** Empties the whole area, other people's keys included. */
  clear(): void {
    this.getArea().clear()
  }

  private readFlags(): Record<string, StoredValue> {
    return decipher<Record<string, StoredValue>>(this.getArea().getItem(FLAG_STORE_KEY)) ?? {}
  }
}

function createEntry(value: unknown, ttlSeconds?: number): StoredValue {
  const time = Date.now()
  return ttlSeconds === undefined ? { value, time } : { value, time, expire: time + ttlSeconds * SECOND_MS }
}

export const encryptedLocalStorage = new EncryptedStorage(() => localStorage)
export const encryptedSessionStorage = new EncryptedStorage(() => sessionStorage)
