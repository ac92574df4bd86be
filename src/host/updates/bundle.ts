/*
 * Holds the one rule for signing an update and the checks that a downloaded one has to pass. The
 * text goes through readBundle, which looks at the shape, then the main page, then the signature,
 * and hands the bundle on only when all three hold; contentOf later turns its entries into bytes.
 * Signing and checking both build their input with signedBytes, so a change there makes bundles
 * that were signed before fail.
 */
import { Buffer } from 'node:buffer'
import { type KeyLike, sign, verify } from 'node:crypto'
import { isRecord } from '#model/basics/plain-data'
import { compareSemver } from '#model/basics/versions'

export const BUNDLE_TYPE = 'ZOLVAVJ_OTA_BUNDLE_V1'

type BundleFile = string | { encoding?: unknown; content?: unknown }

/** The pages of one version in one file. */
export interface Bundle {
  type: typeof BUNDLE_TYPE
  version?: string
  /** By their paths below the folder of pages. */
  files: Record<string, BundleFile>
  /** Of version and files, in base64. */
  signature?: string
}

/**
 * The array fixes the order of the two, and a missing version is written as null. The order of the
 * files counts too: the same files listed otherwise give other bytes.
 */
const signedBytes = ({ version, files }: Pick<Bundle, 'version' | 'files'>) =>
  Buffer.from(JSON.stringify([version, files]))

export const signatureOf = (bundle: Pick<Bundle, 'version' | 'files'>, privateKey: KeyLike): string =>
  sign(null, signedBytes(bundle), privateKey).toString('base64')

const isSigned = (bundle: Bundle, publicKey: KeyLike) =>
  typeof bundle.signature === 'string' &&
  verify(null, signedBytes(bundle), publicKey, Buffer.from(bundle.signature, 'base64'))

const isFile = (file: unknown): file is BundleFile => typeof file === 'string' || isRecord(file)

export function contentOf(file: BundleFile): Buffer {
  if (typeof file === 'string') return Buffer.from(file)
  const content = String(file.content ?? '')
  return Buffer.from(content, file.encoding === 'base64' ? 'base64' : 'utf8')
}

/** Reads a bundle that was announced as this version. Fails, in the operator's words, unless the maker signed it. */
export function readBundle(text: string, expectedVersion: string, publicKey: KeyLike): Bundle {
  const bundle: unknown = JSON.parse(text)
  // Versions are compared by value, so 7.6.0 passes where v7.6 was announced; if either is empty,
  // this comparison is skipped.
  const isSound =
    isRecord(bundle) &&
    bundle.type === BUNDLE_TYPE &&
    isRecord(bundle.files) &&
    Object.values(bundle.files).every(isFile) &&
    (!bundle.version || !expectedVersion || compareSemver(String(bundle.version), expectedVersion) === 0)
  if (!isSound) throw new Error('Formato de paquete de actualización inválido.')
  const sound = bundle as unknown as Bundle
  // An empty string counts as no page.
  if (!Object.hasOwn(sound.files, 'app.html') || !sound.files['app.html']) {
    throw new Error('El paquete no contiene app.html.')
  }
  if (!isSigned(sound, publicKey)) throw new Error('La actualización no lleva la firma del fabricante: no se instaló.')
  return sound
}
