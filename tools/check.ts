/*
 * Hands the whole list of checks to `runAll`.
 */
import { checks, runAll } from './steps.ts'

runAll(checks)
