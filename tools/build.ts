/*
 * Brings the release up to date, running only outdated steps.
 */
import { buildRelease } from './freshness.ts'

buildRelease()
