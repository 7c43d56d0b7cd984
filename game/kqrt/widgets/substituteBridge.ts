import { Box, Button, Label, stage } from '#stage'
import { Sound } from '#stage/sound'

/** Stands in for the shell on a developer's page that has no bridge at all. */
export const substituteBridge = {
  CordovaAudio: {
    create: async (url: string) => ({
      play: (): Promise<void> =>
        new Promise(ended =>
          new Sound({ src: [url] })
            .once('end', ended)
            .once('loaderror', () => ended())
            .play(),
        ),
    }),
  },

  /** Of all messages it knows only "alert", which it draws on the stage; done when that is confirmed. */
  async post(method: string, text?: unknown): Promise<void> {
    if (method !== 'alert') return
    const box = stage
      .addChild(new Box())
      .set({ width: 900, height: 420, centerX: 0, centerY: 0, zOrder: 1000, bgColor: '#666666' })
    box.addChild(new Label()).set({
      text: String(text),
      left: 40,
      right: 40,
      top: 40,
      height: 240,
      fontSize: 40,
      color: '#ffffff',
      wordWrap: true,
      align: 'center',
      valign: 'middle',
    })
    const button = box.addChild(new Button()).set({
      label: '确认',
      labelSize: 40,
      labelColors: '#823838',
      skin: 'img/btn-primary.png',
      stateNum: 2,
      width: 232,
      height: 72,
      centerX: 0,
      bottom: 40,
    })
    await new Promise(confirmed => button.once('click', box, confirmed))
    box.destroy()
  },
}
