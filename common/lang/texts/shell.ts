import type { Entries } from '../entries.ts'

/** What the shell says around WeChat, games of the catalogue and the student's credit. */
export const shell: Entries = {
  用微信登录: ['Sign in with WeChat', 'WeChat으로 로그인', 'Войти через WeChat', 'WeChatでログイン'],
  微信登录: ['WeChat sign-in', 'WeChat 로그인', 'вход через WeChat', 'WeChatログイン'],
  获取微信登录信息: [
    'getting the WeChat sign-in',
    'WeChat 로그인 정보 받기',
    'получение входа WeChat',
    'WeChatログイン情報の取得',
  ],
  获取微信信息: [
    'getting the WeChat profile',
    'WeChat 정보 받기',
    'получение профиля WeChat',
    'WeChat情報の取得',
  ],
  '微信授权无效，请重试': [
    'WeChat didn’t confirm it. Please try again',
    'WeChat 인증이 올바르지 않아요. 다시 해 보세요',
    'WeChat не подтвердил вход. Попробуй ещё раз',
    'WeChatでかくにんできません。もう一度ためしてください',
  ],
  '网络不通，请返回重试！（【-x1-】失败）': [
    'No connection. Go back and try again! (Failed: 【-x1-】)',
    '네트워크가 안 돼요. 돌아가서 다시 해 보세요! (실패: 【-x1-】)',
    'Нет связи. Вернись и попробуй ещё раз! (Не удалось: 【-x1-】)',
    'つながりません。もどってもう一度ためしてください！（しっぱい：【-x1-】）',
  ],
  获取校区logo: ['getting the school’s logo', '학교 로고 받기', 'получение эмблемы школы', '教室ロゴの取得'],
  检测防沉迷: ['checking the play time', '이용 시간 확인', 'проверка времени игры', 'プレイ時間のかくにん'],
  检测新版本: [
    'looking for a new version',
    '새 버전 확인',
    'поиск новой версии',
    '新しいバージョンのかくにん',
  ],
  积分排名: ['points ranking', '포인트 순위', 'рейтинг по очкам', 'ポイントランキング'],
  我的积分排名: ['my place by points', '내 포인트 순위', 'моё место по очкам', 'わたしのポイント順位'],
  积分排行榜: ['Points ranking', '포인트 순위표', 'Рейтинг по очкам', 'ポイントランキング'],
  'AI摸底 - 给用户加减积分': [
    'crediting the placement test',
    '레벨 테스트 포인트 반영',
    'начисление очков за тест',
    'レベルテストのポイント加算',
  ],
  找不到这个游戏: [
    'This game can’t be found',
    '게임을 찾을 수 없어요',
    'Такой игры нет',
    'ゲームが見つかりません',
  ],
  启蒙: ['Beginner', '입문', 'Новичок', '入門'],
  关闭: ['Close', '닫기', 'Закрыть', 'とじる'],
  '您在Tavro的其他帐号（课堂、出题、作业管理、教务管理）也将改用新手机号，确定要修改吗？': [
    'Your other Tavro accounts (classroom, question setting, homework, administration) will use the new number too. Change it?',
    '다른 Tavro 계정(수업, 출제, 숙제 관리, 학사 관리)도 새 번호로 바뀌어요. 바꿀까요?',
    'Другие аккаунты Tavro (класс, задачи, домашние задания, управление) тоже перейдут на новый номер. Изменить?',
    'ほかのTavroアカウント（授業・出題・宿題管理・教務管理）も新しい番号になります。変更しますか？',
  ],
}
