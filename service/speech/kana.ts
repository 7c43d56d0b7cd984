import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { TokenizerBuilder } from '@patdx/kuromoji'
import DictionaryLoader from '@patdx/kuromoji/node'

const allKana = /^[\p{Script=Hiragana}\p{Script=Katakana}ー、。\s]+$/u

/** Japanese words as they sound, since the synthesiser knows no kanji. */
export async function kanaReader(): Promise<(text: string) => string> {
  const main = createRequire(import.meta.url).resolve('@patdx/kuromoji')
  const loader = new DictionaryLoader({ dic_path: join(dirname(main), '../dict') })
  const tokenizer = await new TokenizerBuilder({ loader }).build()
  return text => {
    // Read word by word, the は of はち would be taken for the particle "wa".
    if (allKana.test(text)) return text
    const words = tokenizer.tokenize(text)
    return words.map(word => word.pronunciation ?? word.surface_form).join('')
  }
}
