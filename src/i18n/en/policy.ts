import type { EnDictionary } from '../dictionary.ts';

// The terms, the privacy policy and the licence notices.

export default {
  // Dates, and the lines that the documents share
  '2026년 10월 27일': 'October 27, 2026',
  '{0}년 {1}월 {2}일': '{0}-{1}-{2}',
  '시행일: {0}': 'Effective date: {0}',
  '정식 출시 때 문의 이메일을 안내해 드려요. 테스트 기간에는 앱을 전달받은 곳으로 알려 주세요.':
    'A contact email will be given at the official launch. During the test period, please get in touch where you received the App.',
  '광고:': 'Ads:',
  '광고는 {0}에서 와요.': 'Ads come from {0}.',
  '{0}(앱)': '{0} (app)',
  '{0}(웹)': '{0} (web)',
  '지금 이 버전에는 광고가 없어요.': 'This version has no ads.',

  // Terms of Service
  '제1조 (목적)': 'Article 1 (Purpose)',
  '이 약관은 {0}(이하 ‘앱’)의 무료 미니게임 서비스를 이용하는 조건과 절차를 정해요.':
    'These terms set out the conditions and procedures for using the free mini game service of {0} (the "App").',
  '제2조 (계정)': 'Article 2 (Accounts)',
  '이메일과 닉네임으로 계정을 만들 수 있어요. 계정 없이 게스트로도 놀 수 있어요.':
    'You can create an account with an email address and a nickname. You can also play as a guest, without an account.',
  '비밀번호를 다른 사람에게 알려 주지 말고, 내 계정을 안전하게 지켜 주세요.':
    "Keep your account safe, and don't give your password to anyone.",
  '다른 사람인 척하거나 남을 불쾌하게 하는 닉네임은 쓰지 못하게 할 수 있어요.':
    'We may disallow nicknames that impersonate or offend others.',
  '제3조 (서비스)': 'Article 3 (The Service)',
  '카드 게임과 보드게임을 포함한 무료 미니게임, 주간 · 전체 랭킹(최고 기록과 1:1 대결 승률), 온라인 대결, 꾸미기와 정원을 제공해요.':
    'The App offers free mini games, including card and board games, weekly and all-time rankings (best scores and 1:1 win rates), online matches, cosmetics and a garden.',
  '돈을 내고 사는 것은 없어요. 광고는 나올 수 있어요.': 'Nothing is sold for money. Ads may be shown.',
  '서비스 내용은 바뀔 수 있어요.': 'The service may change.',
  '제4조 (공정한 경쟁)': 'Article 4 (Fair Play)',
  '조작하거나 오류를 이용해 얻은 기록은 미리 알리지 않고 지워요. 되풀이하면 이용을 제한할 수 있어요.':
    'Records gained by tampering or by exploiting bugs are deleted without notice. If it happens again, we may restrict your use of the App.',
  '판을 시작할 때 서버가 시작표를 주고, 기록을 받을 때 그 표를 확인해요.':
    'The server issues a start ticket when a game begins, and checks that ticket when it receives the record.',
  '서버에 연결되지 않은 채 시작한 판은 랭킹과 포인트에 반영되지 않을 수 있어요. 이 기기의 내 기록에는 남아요.':
    'Games started without a connection to the server may not count for rankings or points. They stay in your own records on the device.',
  '제5조 (온라인 대결)': 'Article 5 (Online Matches)',
  '온라인 대결의 승패는 서버가 판정해요.': 'The server decides the result of an online match.',
  '실시간 대결은 나가거나 45초 동안 아무것도 누르지 않으면 져요.':
    'You lose a real-time match if you leave or press nothing for 45 seconds.',
  '차례대로 두는 대결은 한 수마다 제한 시간이 있어요. 시간이 다 되거나 기권하면 져요. 연결이 끊기면 60초 안에 돌아올 수 있어요.':
    'In turn-based matches every move has a time limit. You lose if your time runs out or you resign. If you are disconnected, you have 60 seconds to return.',
  '점검이나 장애로 멈춘 대결은 무효예요.': 'A match stopped by maintenance or an outage is void.',
  '랭킹에 반영되는 AI 대결은 서버가 AI의 수를 두고 결과를 정해요. 한 수라도 둔 뒤에 기권하거나, 시간이 다 되거나, 5분 안에 돌아오지 않으면 져요. 인터넷 연결이 없으면 랭킹에 반영되지 않는 연습만 할 수 있어요.':
    "In ranked AI matches the server plays the AI's moves and decides the result. Once you have made a move, you lose if you resign, run out of time or don't return within 5 minutes. Without an internet connection you can only play unranked practice.",
  '다른 사람의 대결을 방해하거나 서로 짜고 결과를 만들면 안 돼요.':
    "You must not disrupt other people's matches or collude to fix a result.",
  '제5조의2 (게임 포인트와 주간 랭킹 보상)': 'Article 5-2 (Game Points and Weekly Ranking Rewards)',
  '포인트는 앱 안에서만 쓰는 무료 재화예요. 가입 축하, 출석, 게임 플레이, 이용 시간, 주간 랭킹 보상, 보상형 광고, 작물 판매, 친구 초대로 받아요.':
    'Points are a free currency used only in the App. You get them from the welcome bonus, check-ins, playing games, time spent in the App, weekly ranking rewards, rewarded ads, selling crops and inviting friends.',
  '포인트는 팔지 않아요. 현금이나 상품권으로 바꾸거나 다른 사람에게 넘길 수도 없어요.':
    "Points are not sold. They can't be exchanged for cash or gift cards, or transferred to anyone else.",
  '포인트로 꾸미기 아이템과 정원 공간을 사고, 1:1 온라인 대결에 걸 수 있어요.':
    'You can spend points on cosmetic items and garden space, and stake them on 1:1 online matches.',
  '대결에 걸기:': 'Stakes:',
  '두 사람이 모두 동의해야 해요. 이긴 사람이 가져가고, 비기거나 무효가 되면 돌려받아요. 같은 상대와는 하루(24시간)에 3판까지만 걸 수 있어요.':
    'Both players must agree. The winner takes the stake, and it is returned after a draw or a void match. You can stake on at most 3 games a day (24 hours) with the same opponent.',
  '이용 시간:': 'Time in the App:',
  '화면을 켜고 실제로 쓰는 동안 1분마다 보내는 신호로 세요. 이용 시간, 게임 플레이, 광고로 받는 포인트에는 하루 한도가 있어요.':
    'It is counted by a signal sent every minute while the screen is on and you are actively using the App. Points for time, games and ads have daily limits.',
  '광고로 받은 포인트는 대결에 걸 수 없어요.': "Points from ads can't be staked on matches.",
  '텃밭:': 'Farm:',
  '작물은 서버 시간에 맞춰 자라고, 앱 안의 상점에만 하루 한도까지 팔 수 있어요. 광고로 받는 자동 농사 시간은 포인트가 아니고, 하루에 받는 양과 쌓아 두는 양에 한도가 있어요.':
    "Crops grow by the server's clock and can be sold only to the App's shop, up to a daily limit. Auto-farming time from ads is not points, and there are limits on how much you can get in a day and store up.",
  '친구 초대:': 'Inviting friends:',
  '초대받은 친구가 가입하고 14일 안에 서로 다른 2일 이상, 서버에 기록된 게임을 10판 하면 두 사람 모두 포인트를 받아요. 초대한 사람은 30일 동안 친구 5명까지 받아요. 초대한 사람의 기기나 다른 초대에 이미 쓰인 기기에서 만든 계정과 기기 번호 없이 가입한 계정은 빠져요. 초대로 받은 포인트는 대결에 걸 수 없어요.':
    "You both get points when an invited friend signs up and, within 14 days, plays 10 games recorded on the server on at least 2 different days. The inviter is rewarded for up to 5 friends in 30 days. Accounts created on the inviter's device, on a device already used for another invitation, or without a device ID are excluded. Points from invites can't be staked on matches.",
  '주간 랭킹:': 'Weekly ranking:',
  '한국 시간으로 월요일 0시에 마감하고 순위에 따라 포인트를 줘요. 서버가 판정하는 랭킹(온라인 대결, 랭킹에 반영되는 AI 대결)만 해당되고, 한 사람이 한 주에 받는 양에 한도가 있어요.':
    'It closes on Monday at 00:00 Korea time, and points are awarded by rank. This applies only to rankings judged by the server (online matches and ranked AI matches), and there is a limit on what one person can get in a week.',
  '잘못된 방법으로 얻은 포인트와 아이템은 거두어들일 수 있어요.':
    'We may take back points and items that were gained improperly.',
  '테스트 기간의 데이터는 정식 출시 전에 초기화될 수 있어요.':
    'Data from the test period may be reset before the official launch.',
  '제6조 (꾸미기와 광고)': 'Article 6 (Cosmetics and Ads)',
  '꾸미기(아바타, 테두리, 닉네임 색, 테마, 효과, 게임 스킨, 정원 아이템, 정원과 텃밭 넓히기)는 모습만 바꿔요. 점수, 승패, 랭킹에는 영향을 주지 않아요. 포인트로 사고, 계정에 보관돼요.':
    "Cosmetics (avatars, frames, nickname colors, themes, effects, game skins, garden items, and garden and farm expansions) change only how things look. They don't affect scores, results or rankings. They are bought with points and kept in your account.",
  '앱은 무료이고 광고를 보여 줄 수 있어요.': 'The App is free and may show ads.',
  '맞춤 광고를 끄는 방법은 개인정보 처리방침에 있어요.':
    'The Privacy Policy explains how to turn off personalized ads.',
  '보상형 광고는 보고 싶을 때만 봐요. 끝까지 보면 포인트나 자동 농사 시간을 받아요.':
    'Rewarded ads play only when you choose. Watch one to the end to get points or auto-farming time.',
  '어떤 점수 게임은 한 판에 한 번 광고를 보고 이어서 할 수 있어요. 보여 줄 광고가 없으면 광고 없이 이어서 해요. 이 규칙은 모두에게 같아요.':
    'In some score games you can watch an ad to continue, once per game. If no ad is available, you continue without one. This rule is the same for everyone.',
  '제7조 (탈퇴)': 'Article 7 (Account Deletion)',
  '[설정 › 회원 탈퇴]에서 언제든지 계정을 지울 수 있어요. 서버의 계정 정보는 바로 지워지고, 백업에 남은 것은 7일 안에 지워져요.':
    'You can delete your account at any time under [Settings › Delete account]. Your account data is erased from the server at once, and from backups within 7 days.',
  '제8조 (문의)': 'Article 8 (Contact)',

  // Privacy Policy
  '{0}에서 어떤 정보를 왜, 얼마 동안 다루는지 알려 드려요. 여기 적힌 기간과 개수는 가장 길 때, 가장 많을 때의 값이에요.':
    'This policy explains what information {0} handles, why, and for how long. The periods and counts given here are maximums.',
  '1. 다루는 정보': '1. Information we handle',
  '가입할 때:': 'When you sign up:',
  '닉네임, 이메일, 비밀번호. 비밀번호는 되돌릴 수 없는 값(해시)으로 바꿔서 저장해요.':
    'Your nickname, email and password. The password is stored as an irreversible value (a hash).',
  '이용할 때:': 'When you play:',
  '게임별 기록, 포인트 잔액과 내역, 랭킹 보상, 가진 아이템과 착용한 꾸미기, 정원(공개 범위와 저장 번호 포함), 텃밭, 출석.':
    'Your records for each game, point balance and history, ranking rewards, owned items and equipped cosmetics, garden (with its visibility and save number), farm and check-ins.',
  '기기 번호:': 'Device ID:',
  '앱이나 브라우저가 처음에 만드는 무작위 번호예요. 전화번호나 휴대폰의 고유 번호가 아니에요. 서버에는 해시만 저장해요.':
    "A random number that the App or your browser creates on first use. It is not your phone number or your phone's hardware ID. The server stores only its hash.",
  '로그인:': 'Login:',
  '기기마다 받는 로그인 표시의 해시. 마지막으로 쓰고 180일, 길어도 1년이 지나면 쓸 수 없어요. 로그인한 기기를 기억할 때는 기기 번호의 해시를 계정마다 최근 20개까지만 저장해요. 웹에서는 로그인 표시를 쿠키에 담아요.':
    'The hash of the login token that each device receives. A token expires 180 days after its last use, and after 1 year at the latest. To remember the devices you logged in on, we store at most the 20 most recent device ID hashes per account. On the web, the login token is kept in a cookie.',
  '초대:': 'Invites:',
  '내 초대 코드, 누가 누구를 초대했는지, 기기 번호의 해시. 정원 초대 링크는 해시와 만든 때, 끝나는 때만 저장해요.':
    'Your invite code, who invited whom, and device ID hashes. For garden invite links we store only a hash and the times of creation and expiry.',
  '공정한 경쟁:': 'Fair play:',
  '시작표(21일)와 받은 기록의 요약(게임, 점수, 걸린 시간, 시작표가 있었는지, 휴대폰인지 PC인지, 받은 때. 30일).':
    'Start tickets (21 days) and a summary of each record received (game, score, time taken, whether it had a start ticket, phone or PC, and when it arrived; 30 days).',
  '이용 시간 포인트:': 'Points for time in the App:',
  '1분마다 보내는 신호(지난 1분 동안 누른 횟수, 기기 번호)와 하루 이용 시간.':
    'A signal sent every minute (the number of presses in the last minute, and the device ID) and your daily time in the App.',
  '접속자 수:': 'Online count:',
  '30초마다 보내는 신호(켤 때마다 새로 만드는 무작위 번호, 기기 번호, 앱인지 웹인지, 어떤 링크로 왔는지)와 게임을 열고 시작하고 끝낼 때의 게임 이름과 단계. 하루 합계로만 세고, 로봇은 브라우저 이름을 보고 빼요.':
    "A signal sent every 30 seconds (a random number made anew at each launch, the device ID, app or web, and the link you came from), and the game's name and step when you open, start and finish a game. These are counted only as daily totals, and robots are left out by their browser name.",
  '오늘의 한판:': 'Daily game:',
  '점수와 기기 번호의 해시. 한 기기에서 하루에 한 번만 세려고, 게스트의 것도 저장해요.':
    'Your score and device ID hash. We store these for guests too, so that each device counts only once a day.',
  '온라인 대결:': 'Online matches:',
  '닉네임, 꾸미기, 둔 수와 조작, 결과, 건 포인트, IP 주소, 켤 때마다 새로 만드는 무작위 번호(저장하지 않아요).':
    'Your nickname, cosmetics, moves and inputs, the result, staked points, IP address, and a random number made anew at each launch (not stored).',
  '대결 중 채팅:': 'In-match chat:',
  '주고받은 말. 같은 대결에 있는 사람에게 전하기만 하고 저장하지 않아요.':
    'The messages exchanged. They are only passed on to the players in the same match, and are not stored.',
  '광고가 있을 때는 광고 회사의 식별자, 쿠키, 기기 정보와 보상형 광고를 본 기록을 다뤄요.':
    "When there are ads, the ad company's identifiers, cookies, device information and a record of rewarded ads watched are handled.",
  '기기에 저장하는 것:': 'Stored on your device:',
  '내 최고 기록, 판수, 플레이 시간, 풀던 퍼즐, 아직 보내지 못한 기록, 로그인 상태(닉네임과 이메일 포함), 소리와 진동 설정.':
    'Your best scores, number of games, play time, puzzles in progress, unsent records, login state (including nickname and email), and sound and vibration settings.',
  '탭에 잠시 저장하는 것:': 'Stored briefly in the tab:',
  '어떤 링크로 왔는지, 하던 온라인 대결이나 들어가 있던 방(함께 있던 사람의 닉네임과 꾸미기, 방 비밀번호 포함). 탭이나 앱을 닫으면 지워져요.':
    "The link you came from, and the online match or room you are in, including the other players' nicknames and cosmetics, and the room password. It is deleted when you close the tab or app.",
  '2. 쓰는 곳': '2. How we use it',
  '계정 확인과 로그인, 기록과 주간 랭킹, 포인트와 보상, 온라인 대결 상대 찾기와 진행, 부정 이용 막기에만 써요.':
    'We use it only to verify accounts and log you in, for records and weekly rankings, for points and rewards, to find opponents and run online matches, and to prevent abuse.',
  '개인정보를 홍보에 쓰거나 팔지 않아요.': "We don't sell personal information or use it for marketing.",
  '광고가 있을 때 광고 식별자는 광고 회사가 자기 방침에 따라 다뤄요.':
    'When there are ads, the ad company handles advertising identifiers under its own policy.',
  '2-1. 다른 사람에게 보이는 정보': '2-1. Information that others can see',
  '랭킹:': 'Rankings:',
  '회원의 닉네임, 기록, 꾸미기. 게스트는 나오지 않아요.':
    "Members' nicknames, records and cosmetics. Guests don't appear.",
  '정원:': 'Garden:',
  '내가 고른 범위의 사람에게 보여요. 처음에는 모두에게 보이고, 초대 링크가 있는 사람만 보거나 나만 보게 바꿀 수 있어요. 초대 링크는 로그인하지 않아도 열리고, 받은 사람이 다른 사람에게 전할 수 있어요. 7일 뒤에 끝나고, 언제든지 바로 끊을 수 있어요.':
    'It is visible to the people you choose. At first everyone can see it, and you can limit it to people with an invite link or set it to Only me. An invite link opens without logging in, and whoever receives it can pass it on. It expires after 7 days, and you can cancel it at any time.',
  '대결 상대:': 'Opponents:',
  '닉네임과 꾸미기.': 'Your nickname and cosmetics.',
  '이메일과 포인트 잔액은 누구에게도 보이지 않아요.': 'Your email and point balance are not shown to anyone.',
  '3. 두는 곳과 기간': '3. Where and how long we keep it',
  '계정과 기록은 서울에 있는 모라솔 게임 서버에 저장하고, 탈퇴하면 바로 지워요.':
    'Accounts and records are stored on the Morasol game server in Seoul, and erased as soon as you delete your account.',
  '백업은 암호화해서 같은 지역의 다른 저장소에 두고, 7일 안에 지워요.':
    'Backups are encrypted, kept in a separate store in the same region and erased within 7 days.',
  '대결 결과는 계정과 함께 두고, 탈퇴하면 누구의 것인지 알 수 없게 해요. 대결 중의 조작은 저장하지 않아요.':
    'Match results are kept with your account, and made anonymous when you delete it. Inputs during a match are not stored.',
  '기기에 저장된 정보는 앱이나 사이트 데이터를 지울 때까지 그 기기에 남아요.':
    'Information stored on a device stays there until you delete the App or the site data.',
  '접속 기록(IP 주소, 시각)은 14일까지 둬요.': 'Access logs (IP address and time) are kept for up to 14 days.',
  '하루 방문 기록, 가장 많을 때의 접속자 수, 게임 단계별 하루 합계는 31일까지 둬요.':
    'Daily visit records, peak online counts and daily totals of game steps are kept for up to 31 days.',
  '초대를 확인하는 기기 번호의 해시는 계정과 연결하지 않고 1년까지 둬요. 초대한 사람이 보상받은 기록은 그 사람이 탈퇴할 때까지 계정과 함께 둬요.':
    'Device ID hashes used to check invites are kept for up to 1 year, unlinked from any account. The record of the rewards an inviter has received is kept with their account until they delete it.',
  '4. 일을 맡긴 곳': '4. Processors',
  '서버:': 'Server:',
  'Amazon Web Services의 서울 리전에서 운영해요.': 'It runs on Amazon Web Services (Seoul region).',
  '광고가 있을 때는 다른 광고 회사의 쿠키도 쓰일 수 있어요.':
    'When there are ads, cookies of other ad companies may be used too.',
  '구글의 맞춤 광고는 adssettings.google.com에서, 쿠키는 브라우저 설정에서 끌 수 있어요.':
    "You can turn off Google's personalized ads at adssettings.google.com, and cookies in your browser settings.",
  '그 밖에 개인정보를 받는 곳은 없어요.': 'No one else receives personal information.',
  '5. 내가 할 수 있는 일': '5. Your rights',
  '[설정]에서 닉네임을 바꾸거나 계정을 지울 수 있어요. 앱을 지웠다면 웹의 계정 삭제 안내({0}/delete.html)를 따라 지우면 돼요.':
    'You can change your nickname or delete your account under [Settings]. If you have removed the App, follow the account deletion page on the web ({0}/delete.html, in Korean).',
  '게스트는 서버에 계정 정보를 남기지 않아요. 접속 기록과 광고 회사에 대한 내용은 게스트에게도 해당돼요.':
    'Guests leave no account information on the server. The passages on access logs and ad companies apply to guests too.',
  '6. 어린이': '6. Children',
  '어린이를 위해 만든 서비스가 아니에요. 만 14세가 되지 않았다면 가입할 수 없어요. 가입할 때 나이를 확인하고, 동의한 때를 저장해요.':
    "This service is not made for children. You can't sign up if you are under 14. We ask you to confirm your age at sign-up, and store the time of your consent.",
  '7. 문의': '7. Contact',

  // Open-source licenses
  '{0}은 아래의 오픈소스 소프트웨어로 만들었어요.': 'The following open-source software was used to make {0}.',
  '텃밭과 3D 화면': 'The farm and 3D views',
  '결과 카드의 QR 코드': "The result card's QR code",
  '게임 서버의 웹소켓': "The game server's WebSocket",
  '게임 서버의 데이터베이스': "The game server's database",
  '데이터베이스를 불러오는 도구': 'A tool that loads the database',
  '게임 서버에 오는 데이터 검사': 'Checks on data sent to the game server',
} satisfies EnDictionary;
