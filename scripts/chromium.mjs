import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { run } from './dependencies.mjs'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome.exe']

/** A Chromium named by CHROMIUM_PATH, on the PATH, or downloaded by the browser tool. */
export async function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH
  const folders = (process.env.PATH ?? '').split(delimiter)
  const found = folders.flatMap((folder) => names.map((name) => join(folder, name))).find(existsSync)
  if (found) return found
  const { chromium } = await import('playwright-core')
  return existsSync(chromium.executablePath()) ? chromium.executablePath() : undefined
}

export async function installChromium() {
  if (await findChromium()) return
  console.log('Installing Chromium …')
  const isDebianRoot = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  if (isDebianRoot) {
    run('apt-get', 'update', '-qq')
    run('apt-get', 'install', '-y', '-qq', 'chromium')
  } else {
    run('npx', 'playwright-core', 'install', 'chromium')
  }
  if (!(await findChromium())) throw new Error('No Chromium found; name one in CHROMIUM_PATH.')
}
