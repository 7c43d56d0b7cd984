/*
 * Builds the assets first, since the page written next is made from that folder, and prints its
 * full path.
 */
import { writeFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { contactSheet } from '../art/sheet.ts'
import { buildAssets } from './freshness.ts'

buildAssets()
writeFileSync('build/sheet.html', contactSheet('build/assets'))
console.log(`Every picture and animation: open ${resolve('build/sheet.html')} in a browser.`)
