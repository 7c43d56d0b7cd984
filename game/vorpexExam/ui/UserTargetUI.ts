/*
 * Lays out a runner's marker: a pin with a round head picture, and a hidden name label over the
 * same square. The picture is 42 wide and anchored at its middle, so x 25 puts it from 4 to 46,
 * exactly where the label stands. The circle that masks it has radius 21, half that width; resize
 * all three together.
 */
import { layout, View } from '#stage'

/** A runner of the relay race. */
export const UserTargetUI = layout({
  type: 'View',
  props: { width: 50, height: 60 },
  child: [
    {
      type: 'Image',
      props: {
        var: 'bg',
        skin: 'img/game/relay/user_target.png',
        width: 50,
        height: 60,
        anchorX: 0.5,
        anchorY: 0.5,
        x: 25,
        y: 30,
      },
    },
    {
      type: 'Image',
      props: {
        var: 'headerImg',
        skin: 'img/defult-avator.png',
        width: 42,
        height: 42,
        anchorX: 0.5,
        anchorY: 0.5,
        x: 25,
        y: 25,
      },
      child: [
        {
          type: 'Sprite',
          props: { renderType: 'mask' },
          child: [{ type: 'Circle', props: { x: 21, y: 21, radius: 21, fillColor: '#ffffff' } }],
        },
      ],
    },
    {
      type: 'Label',
      props: {
        var: 'nameLabel',
        visible: false,
        x: 4,
        y: 4,
        width: 42,
        height: 42,
        fontSize: 30,
        bold: true,
        font: 'SimHei',
        color: '#cd7200',
        align: 'center',
        valign: 'middle',
      },
    },
  ],
})

// Runs on import: the class can be found under this name only after this module has loaded.
View.regComponent('ui.pkgames.UserTargetUI', UserTargetUI)
