import { crc32, deflateSync } from 'node:zlib'
import createCode from 'qrcode-generator'

/** Scanners need so many light modules around a code. */
const QUIET = 4
const PIXELS_A_MODULE = 24

/** The text's code row by row, true for dark, with its light border. */
export function qrModules(text: string): boolean[][] {
  const code = createCode(0, 'M')
  // The library takes each character for one byte.
  code.addData(Buffer.from(text).toString('latin1'))
  code.make()
  const size = code.getModuleCount()
  const places = Array.from({ length: size + 2 * QUIET }, (_, index) => index - QUIET)
  const isInside = (place: number) => place >= 0 && place < size
  return places.map((y) => places.map((x) => isInside(y) && isInside(x) && code.isDark(y, x)))
}

function uint32(value: number): Buffer {
  const bytes = Buffer.alloc(4)
  bytes.writeUInt32BE(value)
  return bytes
}

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data])
  return Buffer.concat([uint32(data.length), body, uint32(crc32(body))])
}

/** Black on white, and large enough to be printed. */
export function qrPng(text: string): Uint8Array<ArrayBuffer> {
  const enlarged = <Part>(parts: Part[]) => parts.flatMap((part) => Array<Part>(PIXELS_A_MODULE).fill(part))
  // Each line begins with its filter: none.
  const lineOf = (row: boolean[]) => Buffer.from([0, ...enlarged(row).map((isDark) => (isDark ? 0 : 255))])
  const lines = enlarged(qrModules(text).map(lineOf))
  const side = uint32(lines.length)
  const eightBitGrey = Buffer.from([8, 0, 0, 0, 0])
  return new Uint8Array(
    Buffer.concat([
      Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
      chunk('IHDR', Buffer.concat([side, side, eightBitGrey])),
      chunk('IDAT', deflateSync(Buffer.concat(lines))),
      chunk('IEND', Buffer.alloc(0)),
    ]),
  )
}
