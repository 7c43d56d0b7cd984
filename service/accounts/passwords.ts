/*
 * Turns passwords into scrypt hashes, each with a random salt of its own, and checks an attempt by
 * deriving again with the stored salt.
 */
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'

const derive = promisify<string, Buffer, number, Buffer>(scrypt)

/** A password as it is kept: only its salted hash. */
export interface Secret {
  salt: Buffer
  hash: Buffer
}

export async function seal(password: string): Promise<Secret> {
  const salt = randomBytes(16)
  return { salt, hash: await derive(password, salt, 32) }
}

export async function opens(password: string, { salt, hash }: Secret): Promise<boolean> {
  // Derives as many bytes as are stored, because `timingSafeEqual` throws on unequal lengths.
  return timingSafeEqual(await derive(password, salt, hash.length), hash)
}
