import { stringify } from '#common/url'
import type { Query } from '../entry.ts'
import { element } from './element.ts'

/** What any entry can be looked at in; each is a key of the workbench's address. */
const choices = {
  lang: { '': '中文', EN: 'English', KOR: '한국어', RUS: 'Русский', JA: '日本語' },
  theme: { '': 'dark', light: 'light' },
  shape: { '': 'window', '16/9': '16:9', '16/10': '16:10', '4/3': '4:3', '2/1': '2:1', '19.5/9': '19.5:9' },
}

type Choice = keyof typeof choices

const keys = new URLSearchParams(location.search)

function picker(choice: Choice): HTMLElement {
  const options = Object.entries(choices[choice]).map(([value, text]) =>
    element('option', { value, selected: value === keys.get(choice) }, text),
  )
  const select = element('select', { title: choice }, ...options)
  select.onchange = () => {
    keys.set(choice, select.value)
    location.search = String(keys)
  }
  return select
}

/** The frame that shows one entry, under a bar with the host's buttons and the last thing that it was told. */
export class Bench {
  readonly frame = element('iframe', { allow: 'autoplay' })
  /** A reload goes on with the run that was open; anything else begins a new one. */
  readonly isReload = performance
    .getEntriesByType('navigation')
    .some(entry => 'type' in entry && entry.type === 'reload')
  private readonly buttons = element('nav')
  private readonly notes = element('output')

  constructor(
    readonly id: string,
    title: string,
  ) {
    document.title = this.frame.title = title
    const bar = element(
      'header',
      { hidden: keys.has('bare') },
      element('a', { href: './' }, '← Workbench'),
      element('strong', {}, title),
      ...[this.buttons, this.notes, picker('lang'), picker('theme'), picker('shape')],
    )
    const shape = this.chosen('shape')
    if (shape) this.frame.style.setProperty('--shape', shape)
    document.body.append(element('main', { className: 'bench' }, bar, this.frame))
  }

  chosen(choice: Choice): string | undefined {
    return keys.get(choice) || undefined
  }

  /** Done when the page has loaded. */
  show(path: string, query: Query = {}, fragment = ''): Promise<Window> {
    return new Promise((resolve, reject) => {
      this.frame.onload = () => {
        const shown = this.frame.contentWindow
        if (shown) resolve(shown)
        else reject(new Error(`${path} didn't open`))
      }
      this.frame.src = stringify(path, query) + fragment
    })
  }

  /** Plays the entry's scene in the frame. */
  async showScene(query: Query = {}): Promise<void> {
    const shown = await this.show('/workbench/scene.html', { ...query, entry: this.id })
    await shown.sceneShown
  }

  addButton(label: string, press: () => unknown): void {
    this.buttons.append(element('button', { type: 'button', onclick: press }, label))
  }

  note(text: string): void {
    this.notes.textContent = text
    this.notes.title += `${text}\n`
  }
}
