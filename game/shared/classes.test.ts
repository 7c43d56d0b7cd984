import { expect, test } from 'vitest'
import { type Class, mixin, withParts } from './classes.ts'

class Page {
  title = 'page'
}

class Answers {
  readonly given: string[] = []

  get last(): string | undefined {
    return this.given.at(-1)
  }
}

const asking = {
  ask(this: Page & Answers): string {
    this.given.push(this.title)
    return `${this.last}?`
  },
}

test('all parts stand on one object, and each object has fields of its own', () => {
  class Whole extends withParts(Page, [Answers, asking]) {}
  const [first, second] = [new Whole(), new Whole()]
  expect(first.ask()).toBe('page?')
  expect([first.given, second.given]).toEqual([['page'], []])
})

const counted = mixin(
  (Base: Class<Page, never[]>) =>
    class extends Base {
      count = 0
    },
)

class OtherAnswers {
  given = 0
}

class CountedPage extends Page {
  count = 9
}

test('a name that is taken is refused by the types, whatever it stands for', () => {
  // @ts-expect-error "title" is a field of the page.
  class Retitled extends withParts(Page, [{ title: () => 'another' }]) {}
  // @ts-expect-error "given" is a field of another part.
  class AnsweredTwice extends withParts(Page, [Answers, OtherAnswers]) {}
  // @ts-expect-error "count" is a field that the mixin doesn't know of.
  class CountedTwice extends counted(CountedPage) {}
  expect([Retitled, AnsweredTwice, CountedTwice]).toHaveLength(3)
})
