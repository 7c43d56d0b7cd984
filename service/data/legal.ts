/**
 * Holds the agreements as plain data and renders one of them into a complete HTML page. `findFile`
 * looks a request's path up among the keys of `legalTexts` and passes the entry to `legalPage`, so
 * a new key is enough to publish another agreement.
 */
interface LegalText {
  title: string
  sections: [heading: string, text: string][]
}

/** The agreements that the sign-in and settings screens link to, by path. */
export const legalTexts: Record<string, LegalText> = {
  'legal/terms.html': {
    title: '用户服务协议',
    sections: [
      ['服务内容', '本应用帮助学生练习珠算和心算，参加班级和学校组织的比赛。练习、比赛和排名均免费提供。'],
      ['帐号', '请使用自己的帐号，并妥善保管密码。同一帐号同时只能在一台设备上进入比赛房间。'],
      ['使用规则', '请独立完成答题，尊重老师和同学。破坏比赛公平的成绩可能被取消。'],
      ['变更与终止', '你可以随时在“设置”中申请注销帐号。服务内容有重要变化时，我们会在应用内提前告知。'],
    ],
  },
  'legal/privacy.html': {
    title: '隐私政策',
    sections: [
      [
        '我们收集的信息',
        '姓名、性别、生日、手机号和头像，用于建立帐号和在班级中显示；答题记录和积分，用于排名。',
      ],
      ['信息的使用', '这些信息只用于提供本应用的功能，不会出售，也不会用于广告。'],
      ['信息的保存', '密码只保存加盐后的摘要，任何人都无法还原。注销帐号后，我们会删除你的个人信息。'],
      ['你的权利', '你可以在“设置”中查看和修改自己的信息，或提出投诉与建议。'],
    ],
  },
  'legal/childrenPrivacy.html': {
    title: '儿童隐私政策',
    sections: [
      ['监护人的同意', '未满十四周岁的儿童，应在父母或其他监护人阅读并同意本政策后使用本应用。'],
      ['最少必要', '我们只收集参加课堂练习和比赛所必需的信息，同班同学能看到姓名、头像、帐号和积分。'],
      ['监护人的权利', '监护人可以随时查看、更正或要求删除孩子的信息，请通过“投诉与建议”与我们联系。'],
    ],
  },
}

/**
 * The `em` widths follow the clamped font: a window 1500px wide gives 24px letters and a column of
 * at most 960px.
 */
const style = `
  body { max-width: 40em; margin: 0 auto; padding: 1.5em; background: #fff8ea; color: #3b2a20;
    font: clamp(17px, 1.6vw, 30px)/1.8 system-ui, sans-serif }
  h1 { font-size: 1.5em }
  h2 { margin-top: 1.5em; font-size: 1.1em }`

/**
 * Title, headings and texts enter the markup as they stand, so they must already be valid HTML.
 */
export const legalPage = ({ title, sections }: LegalText): string => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>${style}</style>
<h1>${title}</h1>
${sections.map(([heading, text]) => `<h2>${heading}</h2>\n<p>${text}</p>`).join('\n')}
</html>
`
