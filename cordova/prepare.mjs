/**
 * Copies the built pages, the configuration and the pictures into a Cordova project: `node cordova/prepare.mjs
 * <folder>`
 */
import { access, cp, mkdir, readFile, rm, writeFile, utimes } from 'node:fs/promises'
import { join } from 'node:path'
import sharp from 'sharp'

const here = import.meta.dirname
const root = join(here, '..')
const BLUE = '#27749e'

const project = process.argv[2]
if (!project) throw new Error('Name the folder of the Cordova project')
await access(join(project, 'package.json'))

/** A square with the logo in its centre, on blue or transparent. Both sizes are in pixels. */
async function draw(name, size, logoSize, { isClear = false } = {}) {
  const logo = sharp(join(root, 'pages/public/images/logo/mark.svg'), { density: 1500 }).resize(logoSize)
  const background = isClear ? { r: 0, g: 0, b: 0, alpha: 0 } : BLUE
  const square = sharp({ create: { width: size, height: size, channels: 4, background } })
  const picture = square.composite([{ input: await logo.toBuffer() }])
  // The App Store rejects icons with an alpha channel.
  await (isClear ? picture : picture.removeAlpha()).png().toFile(join(project, 'res', name))
}

await rm(join(project, 'www'), { recursive: true, force: true })
await cp(join(root, 'dist'), join(project, 'www'), { recursive: true })

await mkdir(join(project, 'res'), { recursive: true })
await cp(join(here, 'colors.xml'), join(project, 'res/colors.xml'))
const sceneDelegate = join(project, 'res/SceneDelegate.swift')
await cp(join(here, 'SceneDelegate.swift'), sceneDelegate)
// Cordova replaces the file of the native project only by a newer one, and may create that file later.
await utimes(sceneDelegate, new Date(), new Date('2100-01-01'))
const { version } = JSON.parse(await readFile(join(root, 'package.json'), 'utf8'))
const config = await readFile(join(here, 'config.xml'), 'utf8')
await writeFile(join(project, 'config.xml'), config.replace('version="0.0.0"', `version="${version}"`))

await draw('icon.png', 1024, 1000)
// Each Android phone crops icons to its own shape.
await draw('icon-foreground.png', 432, 264, { isClear: true })
await draw('splash-icon.png', 1152, 720, { isClear: true })
await draw('splash@2x~universal~anyany.png', 2732, 480)
