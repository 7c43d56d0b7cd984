import { AiTestMethod } from './AiTestMethod.ts'
import { formula } from './questions/formula.ts'
import { homeWork } from './questions/homeWork.ts'
import { mssw } from './questions/mssw.ts'
import { NvToCN } from './questions/NvToCN.ts'
import { table } from './questions/table.ts'
import { StaticResourceInfo } from './StaticResourceInfo.ts'

/** The members of `Lib` that no main screen needs; they join it once the first screen is up. */
export const library = { table, formula, homeWork, mssw, NvToCN, AiTestMethod, StaticResourceInfo }
