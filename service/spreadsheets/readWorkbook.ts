import { createRequire } from 'node:module'
import { Worker } from 'node:worker_threads'

/** In bytes. A workbook is a ZIP file, and a small one can unpack to gigabytes. */
const MAX_UNPACKED = 30 * 1024 * 1024

/** The sizes in the directory at the end of a ZIP file. No entry is unpacked to more than that. */
function unpackedSize(zip: DataView): number {
  let end = zip.byteLength - 22
  while (zip.getUint32(end, true) !== 0x06054b50) end--
  let size = 0
  let entry = zip.getUint32(end + 16, true)
  for (let left = zip.getUint16(end + 10, true); left > 0; left--) {
    size += zip.getUint32(entry + 24, true)
    const lengths = [28, 30, 32].map((place) => zip.getUint16(entry + place, true))
    entry = lengths.reduce((sum, length) => sum + length, entry + 46)
  }
  return size
}

const reader = createRequire(import.meta.url).resolve('read-excel-file/universal')
const READ = `
  const { parentPort, workerData } = require('node:worker_threads')
  require(workerData.reader).readSheet(workerData.bytes).then((rows) => parentPort.postMessage(rows))
`
const TIMEOUT = 10_000
const resourceLimits = { maxOldGenerationSizeMb: 256 }

/**
 * Reads the first sheet in a thread with limits: a workbook of one kilobyte can have a cell in the millionth row, and
 * the reader fills all rows above it.
 */
export async function readWorkbook(bytes: ArrayBuffer): Promise<unknown[][]> {
  if (unpackedSize(new DataView(bytes)) > MAX_UNPACKED) return []
  const worker = new Worker(READ, { eval: true, workerData: { reader, bytes }, resourceLimits })
  const timer = setTimeout(() => void worker.terminate(), TIMEOUT)
  return new Promise<unknown[][]>((resolve, reject) => {
    worker.once('message', resolve)
    worker.once('error', reject)
    worker.once('exit', () => reject(new Error('The workbook is too large')))
  }).finally(() => clearTimeout(timer))
}
