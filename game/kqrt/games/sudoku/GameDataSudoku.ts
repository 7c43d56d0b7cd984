/** The sudoku in progress. Cells are counted row by row; 0 is an empty one. */
export class GameDataSudoku {
  private static instance: GameDataSudoku | undefined

  /** Cells in a row. */
  size = 0
  /** Of the framed boxes. */
  boxWidth = 0
  boxHeight = 0
  given: readonly number[] = []
  cells: number[] = []

  static get inst(): GameDataSudoku {
    GameDataSudoku.instance ??= new GameDataSudoku()
    return GameDataSudoku.instance
  }

  /** The cells come joined by commas, "#" for an empty one. */
  deal(question: string): void {
    this.given = question.split(',').map(cell => Number(cell) || 0)
    this.cells = [...this.given]
    this.size = Math.ceil(Math.sqrt(this.given.length))
    this.boxHeight = [3, 2].find(rows => rows * rows <= this.size && this.size % rows === 0) ?? 1
    this.boxWidth = this.size / this.boxHeight
  }

  /** Any board that keeps the rule wins: a question may have more solutions than the one that comes with it. */
  get isSolved(): boolean {
    return this.cells.every((digit, cell) => digit > 0 && !this.clashes(cell))
  }

  /** Given cells stay as they are. */
  enter(cell: number, digit: number): void {
    if (this.given[cell] === 0 && Number.isInteger(digit) && digit >= 0 && digit <= this.size)
      this.cells[cell] = digit
  }

  clear(): void {
    this.cells = [...this.given]
  }

  /** Whether its digit stands a second time in its row, column or box. */
  clashes(cell: number): boolean {
    const digit = this.cells[cell]
    const own = this.groupsOf(cell)
    const meets = (other: number) => this.groupsOf(other).some((group, kind) => group === own[kind])
    return digit > 0 && this.cells.some((each, other) => each === digit && other !== cell && meets(other))
  }

  private groupsOf(cell: number): number[] {
    const [row, column] = [Math.floor(cell / this.size), cell % this.size]
    return [row, column, Math.floor(row / this.boxHeight) * this.size + Math.floor(column / this.boxWidth)]
  }
}
