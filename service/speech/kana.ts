import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { TokenizerBuilder } from '@patdx/kuromoji'
import DictionaryLoader from '@patdx/kuromoji/node'

/** Japanese words as they sound, since the synthesiser knows no kanji. */
export async function kanaReader(): Promise<(text: string) => string> {
  const main = createRequire(import.meta.url).resolve('@patdx/kuromoji')
  const loader = new DictionaryLoader({ dic_path: join(dirname(main), '../dict') })
  const tokenizer = await new TokenizerBuilder({ loader }).build()
  return text =>
    tokenizer
      .tokenize(text)
      .map(word => word.pronunciation ?? word.surface_form)
      .join('')
}
