declare module 'espeak-ng' {
  interface Engine {
    FS: {
      createPath(parent: string, path: string, canRead: boolean, canWrite: boolean): void
      writeFile(path: string, text: string): void
    }
  }
  interface Options {
    arguments: string[]
    preRun: ((engine: Engine) => void)[]
    /** The next byte of the input; null ends one read. */
    stdin(): number | null
    stdout(byte: number | null): void
    stderr(byte: number | null): void
  }
  export default function start(options: Options): Promise<Engine>
}
