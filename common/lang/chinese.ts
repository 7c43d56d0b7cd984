/** Source texts that read differently on a Chinese screen; all others are shown as they are. */
export const chinese: Readonly<Record<string, string>> = {
  直加: '直接加法',
  直减: '直接减法',
  干扰: '抗干扰',
  '舒尔特+': '舒尔特',
}
