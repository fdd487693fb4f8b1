import type { EnDictionary } from '../dictionary.ts';

// The garden, invites, friend referral, the brag card and visits.

export default {
  // Saving the garden
  '이 기기에 저장했어요': 'Saved on this device',
  '가입하면 다른 기기에서도 이어서 꾸밀 수 있어요': 'sign up to keep decorating on other devices',
  '서버와 맞춘 뒤 정원에 반영해요': 'syncs after a check with the server',
  '곧 정원에 반영해요': 'syncing shortly',
  '연결되면 정원에 반영해요': "syncs once you're online",
  '정원을 서버에 저장하는 중…': 'Saving your garden…',
  '정원을 서버에 저장했어요': 'Garden saved to the server',
  '정원을 저장하지 못했어요': "Couldn't save your garden",
  '저장 공간이 부족해요 · 지금 편집 내용은 아직 저장되지 않았어요': "Low on storage · your changes aren't saved yet",
  '아직 확인되지 않은 아이템이 있어 서버에 저장하지 못했어요':
    "Couldn't save to the server, as some items aren't confirmed yet",
  '아직 확인되지 않은 아이템이 있어 서버에 저장하지 못했어요 ({0})':
    "Couldn't save to the server, as some items aren't confirmed yet ({0})",
  '그 아이템을 빼거나 잠시 뒤 다시 열어 주세요': 'remove them or come back shortly',
  '이 기기 배치는 그대로 있어요': 'the layout on this device is kept',
  '어느 배치를 쓸지 골라 주세요': 'choose which layout to keep',
  고르기: 'Choose',
  '어느 정원을 쓸까요?': 'Which garden do you want to keep?',
  '다른 기기에서 정원이 바뀌었어요. 고르지 않은 배치는 사라져요. (아이템은 그대로 가방에 남아요)':
    "Your garden changed on another device. The layout you don't choose will be lost. (Your items stay in your bag.)",
  '다른 기기에서 저장한 정원': 'From another device',
  '이 기기에서 꾸민 정원': 'From this device',
  '이 정원 쓰기': 'Keep this one',
  '나중에 고르기': 'Choose later',
  '그사이 정원이 또 바뀌었어요. 다시 골라 주세요': 'Your garden has changed again. Please choose once more',
  '이 기기의 정원을 저장할게요': "Saving this device's garden",
  '다른 기기의 정원으로 바꿨어요': "Switched to the other device's garden",

  // The editor, and more land
  '정원 꾸미기': 'Decorate garden',
  '아이템을 고르고 칸을 탭하면 놓여요. 놓인 아이템을 탭하면 다시 가방으로 돌아와요. 두 손가락으로 확대할 수 있어요.':
    'Pick an item, then tap a tile to place it. Tap a placed item to put it back in your bag. Pinch to zoom.',
  바닥: 'Ground',
  '내 아이템': 'My items',
  '상점에서 더 사기 {0}': 'Get more in the shop {0}',
  완료: 'Done',
  '아래에서 놓을 아이템을 먼저 골라 주세요': 'Pick an item below first',
  '남은 개수가 없어요. 상점에서 더 살 수 있어요': 'None left. You can get more in the shop',
  '아직 정원 아이템이 없어요. 상점에서 골라 보세요!': 'No garden items yet. Pick some in the shop!',
  '정원 넓히기': 'Expand garden',
  '지금 {0}×{1}': 'Now {0}×{1}',
  '가장 넓은 정원이에요': 'As big as it gets',
  '넓힐수록 주민이 늘어나요': 'More land, more residents',
  '정원 넓히기는 가입한 계정에서 할 수 있어요': 'Sign up to expand your garden',
  '포인트가 모자라요 ({0}P 필요 · 지금 {1}P)': 'Not enough points ({0}P needed · you have {1}P)',
  '정원을 {0}×{1}로 넓힐까요?': 'Expand your garden to {0}×{1}?',
  '정원을 10×10으로 넓힐까요?': 'Expand your garden to 10×10?',
  '게임 포인트': 'game points',
  '게임 포인트 {0}를 써요.{1}놓아 둔 아이템은 제자리에 그대로 있어요.':
    "This costs {0} in game points.{1}Everything you've placed stays where it is.",
  '정원이 {0}×{1}로 넓어졌어요!': 'Your garden is now {0}×{1}!',
  '정원이 10×10으로 넓어졌어요!': 'Your garden is now 10×10!',
  '새 주민이 이사 왔어요': 'A new resident has moved in',

  // The 3D garden
  '3D 정원': '3D garden',
  '정원 미니어처 (끌어서 돌려 보기)': 'Garden miniature (drag to turn)',
  '좌우로 끌어서 돌려 보기': 'Drag sideways to turn',
  '이 기기에서는 3D 정원을 열 수 없어요 (그래픽 기능 미지원)':
    "This device can't open the 3D garden (graphics not supported)",
  '3D 정원을 불러오지 못했어요. 잠시 뒤에 다시 시도해 주세요': "Couldn't load the 3D garden. Please try again shortly",
  '◀ 나가기': '◀ Exit',
  '◀ 정원으로': '◀ Garden',
  '1인칭': '1st person',
  '3인칭': '3rd person',
  '화질 높음': 'Quality: high',
  '화질 보통': 'Quality: mid',
  '화질 낮음': 'Quality: low',
  '그림자 끔 (배터리 아낌)': 'shadows off (saves battery)',
  '시점 원위치': 'Reset view',
  '감정 표현': 'Emotes',
  점프: 'Jump',
  '정원에서 이동': 'Move',
  '{0} 왼쪽 패드 · PC는 WASD/방향키': '{0}: left pad · WASD or arrow keys',
  둘러보기: 'Look',
  '{0} 화면 끌기 · 두 손가락/휠 = 확대 · 축소': '{0}: drag · pinch or scroll to zoom',
  '{0}에서는 바닥을 누르면 그곳으로 걸어가요': 'In {0}, tap the ground to walk there',
  이용: 'Use',
  '{0} 가까이 가면 뜨는 초록 버튼 · E 키': '{0}: green button when close · E key',
  '{0} 오른쪽 아래 [점프] · 스페이스': '{0}: bottom right button · Space',
  시점: 'View',
  '{0} 위 [1인칭] 버튼 · V 키': '{0}: [1st person] at the top · V key',
  '꾸미기는 프로필의 [꾸미기]에서 · 친구와 같이 놀기는 다음 업데이트에서':
    'To decorate, use [Decorate] on your profile · playing with friends comes in a later update',
  '(눌러서 닫기)': '(tap to close)',
  '그곳으로는 갈 수 없어요': "You can't go there",
  '🏠 집 들어가기': '🏠 Go inside',
  '🪑 의자에 앉기': '🪑 Sit down',
  '🛏️ 침대에 눕기': '🛏️ Lie down',
  '🛏️ 일어나기': '🛏️ Get up',
  일어나기: 'Stand up',
  '🚪 정원으로 나가기': '🚪 Back to the garden',
  '🚪 정원으로': '🚪 To the garden',
  워터파크: 'Water park',
  '🌊 워터파크': '🌊 Water park',
  '🌊 워터파크 들어가기': '🌊 Enter water park',
  '🌊 워터파크 지을 곳': '🌊 Water park site',
  '상점에서 지을 수 있어요': 'Build it from the shop',
  '상점 › 정원에서 지을 수 있어요': 'You can build it under Shop › Garden',
  '🛒 워터파크 짓기 (상점)': '🛒 Build water park (shop)',
  '🛝 미끄럼틀 타기': '🛝 Ride the slide',
  '풍덩! 🌊': 'Splash! 🌊',
  '🌱 텃밭 {0}/{1}칸': '🌱 Farm {0}/{1} plots',
  '🌱 텃밭 돌보기': '🌱 Tend the farm',
  '🧺 거두기 ({0}칸)': '🧺 Harvest ({0})',

  // Garden invites
  '정원 초대는 가입한 계정에서 할 수 있어요': 'Sign up to invite people to your garden',
  '정원에 아직 확인되지 않은 아이템이 있어요. 정원 꾸미기에서 확인해 주세요':
    "Some items in your garden aren't confirmed yet. Check them under Decorate garden",
  '인터넷에 연결해서 정원을 저장한 뒤 초대할 수 있어요': 'Go online and save your garden before inviting people',
  '인터넷에 연결한 뒤 초대할 수 있어요': 'Go online to invite people',
  '정원이 방금 바뀌었어요. 한 번 더 눌러 주세요': 'Your garden just changed. Please tap again',
  '정원이 나만 보기예요': 'Your garden is set to Only me',
  '초대 링크를 받은 사람이 볼 수 있게 공개 범위를 {0}으로 바꿀까요?':
    'To let invited people see it, change visibility to {0}?',
  '바꾸고 초대하기': 'Change and invite',
  '{0} 정원 초대 링크': '{0} Garden invite link',
  '링크를 받은 사람은 로그인하지 않아도 {0}을 구경할 수 있어요. 꾸미기는 나만 할 수 있어요.':
    'Anyone with the link can visit {0} without logging in. Only you can decorate it.',
  '지금 서버에 저장된 내 정원': 'your garden as saved on the server',
  '받은 사람이 링크를 다른 사람에게 다시 보낼 수 있어요': 'People can pass the link on to others',
  '{0}일 뒤에 저절로 만료돼요': 'It expires after {0} days',
  '프로필 › 정원 › 공개 범위에서 언제든 모든 링크를 취소할 수 있어요':
    'Cancel all links at any time under Profile › Garden › Visibility',
  '{0}공유하기': '{0}Share',
  '{0}링크 복사': '{0}Copy link',
  '링크를 길게 눌러 복사해 주세요': 'Press and hold the link to copy it',
  '모라솔 정원 초대': 'Morasol garden invite',
  '{0}님의 모라솔 정원에 놀러 오세요!': "Come visit {0}'s Morasol garden!",

  // Visibility
  '정원 공개 범위': 'Garden visibility',
  '정원 공개 범위: {0}': 'Garden visibility: {0}',
  '정원 공개 범위는 가입한 계정에서 정할 수 있어요': 'Sign up to choose who sees your garden',
  '모두 공개': 'Public',
  링크로만: 'Link only',
  '나만 보기': 'Only me',
  '랭킹에서 누구나 내 정원을 구경할 수 있어요 · 초대 링크로도 볼 수 있어요':
    'Anyone can visit from the rankings · invite links work too',
  '초대 링크를 받은 사람만 볼 수 있어요 · 랭킹에서는 닉네임과 기록만 보여요':
    'Only people with an invite link can visit · rankings show just your nickname and record',
  '나만 볼 수 있어요 · 지금까지 보낸 초대 링크도 모두 막혀요':
    "Only you can see it · all the links you've sent stop working",
  '인터넷에 연결한 뒤 바꿀 수 있어요': 'Go online to change this',
  '나만 보기로 바꿀까요?': 'Switch to Only me?',
  '지금까지 보낸 초대 링크가 모두 막혀요. 다시 공개해도 예전 링크는 살아나지 않아요.':
    "All the invite links you've sent will stop working, even if you open your garden again later.",
  '초대 링크': 'Invite links',
  '쓸 수 있는 초대 링크가': 'Active invite links:',
  있어요: '',
  '지금 쓸 수 있는 초대 링크가 없어요': 'No active invite links',
  '쓸 수 있는 초대 링크 수를 불러오지 못했어요': "Couldn't count your invite links",
  '링크는 7일 뒤 만료돼요': 'links expire after 7 days',
  '모든 초대 링크 취소': 'Cancel all links',
  '초대 링크를 모두 취소할까요?': 'Cancel all invite links?',
  '이미 보낸 링크로는 더 이상 정원을 볼 수 없어요. (이미 본 화면이나 캡처까지 지울 수는 없어요)':
    "The links you've sent will no longer open your garden. (This can't erase what people have already seen or captured.)",
  '모두 취소': 'Cancel all',
  '링크 남기기': 'Keep links',
  '인터넷에 연결한 뒤 취소할 수 있어요': 'Go online to cancel your links',
  '초대 링크 {0}개를 취소했어요': '{0} invite links canceled',
  '초대 링크 1개를 취소했어요': '1 invite link canceled',

  // Friend referral
  '친구 초대는 가입한 계정에서 할 수 있어요': 'Sign up to invite friends',
  '인터넷에 연결한 뒤 열어 주세요': 'Go online to open this',
  // Worded for the profile card's "You 200P · friend 100P", which is the same Korean text as the reward here.
  '친구가 내 링크로 가입하고 {0} 하면 {1}를 받아요.':
    "When a friend signs up with your link and plays {0}, you're both rewarded: {1}.",
  '{0}일 안에 서로 다른 {1}일 이상 · {2}판 이상': '{2}+ games on {1}+ different days within {0} days',
  '나 {0}P · 친구 {1}P': '{0}P and your friend gets {1}P',
  '내 초대 코드': 'My invite code',
  '초대 코드를 복사했어요': 'Invite code copied',
  '모라솔 친구 초대': 'Join me on Morasol',
  '{0}님이 모라솔에 초대했어요! 미니게임 {1}종 · 설치 없이 링크로 바로 시작':
    '{0} invited you to Morasol! {1} mini games · no install, just open the link',
  '앞으로 30일 동안 {0}명 더 보상받을 수 있어요': 'Invite rewards left for the next 30 days: {0}',
  '30일 동안 받을 수 있는 초대 보상(5명)을 다 받았어요 · 친구는 그래도 받아요':
    "You've had all 5 invite rewards for these 30 days · your friends still get theirs",
  '초대한 친구': 'Friends you invited',
  '초대한 친구 {0}명': 'Friends you invited ({0})',
  '아직 초대한 친구가 없어요': "You haven't invited anyone yet",
  '나를 초대한 친구': 'Invited by',
  '{0}월 {1}일': '{0}/{1}',
  '{0} 가입': 'Joined {0}',
  '{0}까지': 'until {0}',
  '{0}/{1}일': '{0}/{1} days',
  '받음{0}': 'Received{0}',
  '기간 지남': 'Expired',
  '보상 없음': 'No reward',
  '친구에게 받은 초대 코드가 있나요?': 'Got a code from a friend?',
  '초대 코드': 'Invite code',
  '7자리 코드': '7-character code',
  넣기: 'Enter',
  '초대 코드를 넣었어요 · 가입하고 {0}일 안에 {1}일 이상 {2}판을 하면 {3}P를 받아요':
    'Invite code entered · play {2} games on {1}+ days within {0} days of signing up to get {3}P',
  '초대 코드를 넣었어요 (이 기기로는 초대 보상을 받을 수 없어요)':
    "Invite code entered (this device isn't eligible for the reward)",
  '같은 기기에서 만든 계정은 보상이 없어요 (기기에 저장된 식별값 기준)':
    'Accounts made on the same device earn no reward (based on an ID stored on the device)',
  '받은 포인트는 꾸미기 · 정원에 쓰고, 온라인 대결에는 걸 수 없어요 (광고 포인트와 같음)':
    "Like ad points, these can be spent on items and your garden, but can't be staked on online matches",
  '받은 포인트는 꾸미기 · 정원에 쓰고, 온라인 대결에는 걸 수 없어요':
    "These points can be spent on items and your garden, but can't be staked on online matches",
  '게임 포인트는 현금 · 상품권으로 바꿀 수 없어요': "Game points can't be exchanged for cash or gift cards",

  // The brag card
  자랑하기: 'Brag',
  '{0} 결과 자랑하기': 'Share your {0} result',
  '{0} 결과 카드': '{0} result card',
  '카드를 만드는 중…': 'Making your card…',
  '카드를 만들지 못했어요 · 링크로 공유해 주세요': "Couldn't make the card · share the link instead",
  '카드 공유하기': 'Share card',
  '그림 저장': 'Save image',
  '카드의 QR · 링크를 누르면 설치 없이 이 게임이 바로 열려요{0}':
    "The card's QR code and link open this game, no install needed{0}",
  '친구가 가입하면 친구 초대로도 이어져요': 'a friend who signs up counts as your invite',
  '초대 코드를 받지 못해 이 링크는 친구 초대로 이어지지 않아요':
    "your invite code didn't load, so this link won't count as an invite",
  '링크를 복사했어요': 'Link copied',
  '카드 그림을 저장했어요': 'Card saved',
  '그림을 길게 눌러 저장해 주세요': 'Press and hold the image to save it',
  '앱에서는 [카드 공유하기]로 사진첩 · 메신저에 보낼 수 있어요':
    'In the app, use [Share card] to send it to your photos or a chat',
  '미니게임 {0}종 · 주간 랭킹': '{0} mini games · weekly rankings',
  '★ 최고 기록 경신 ★': '★ New personal best ★',
  '링크를 누르면 설치 없이 바로 시작': 'Open the link and play, no install',

  // Visits
  '{0}님의 정원': "{0}'s garden",
  '초대받은 정원': 'Invited garden',
  '정원을 불러오는 중…': 'Loading garden…',
  '정원을 불러오지 못했어요': "Couldn't load the garden",
  연결: 'Connection',
  '초대 링크로 놀러 왔어요': 'Visiting by invitation',
  '{0}님이 보내 준 초대 링크로 구경하는 중이에요 · 꾸미기는 주인만 할 수 있어요 · 링크는 {1}일 안에 만료돼요':
    "You're visiting with an invite link from {0} · only the owner can decorate · days left on the link: {1}",
  '정원이 공개되지 않았어요': "This garden isn't public",
  '내 정원이에요. 다른 사람들도 이렇게 보게 돼요.': 'This is your garden, as others see it.',
  '내 정원이에요. 초대 링크를 받은 사람만 볼 수 있어요.':
    'This is your garden. Only people with an invite link can see it.',
  '내 정원이에요. 나만 볼 수 있어요.': 'This is your garden. Only you can see it.',
  '{0}님의 정원이에요. 미니어처를 누르면 들어가서 구경할 수 있어요 (꾸미기는 주인만).':
    "This is {0}'s garden. Tap the miniature to walk around (only the owner can decorate).",

  // The visit page
  '정원 초대 · 모라솔': 'Garden invite · Morasol',
  '모라솔에서 게임하기': 'Play on Morasol',
  '초대 링크로 다른 사람의 정원을 구경하는 화면이에요. 꾸미기는 정원 주인만 할 수 있어요. 링크는 만든 사람이 언제든 취소할 수 있고 7일 뒤에 만료돼요.':
    "You're visiting someone's garden with an invite link. Only the owner can decorate it. The link expires after 7 days, and its sender can cancel it at any time.",
  '정원에 초대받았어요 · 링크는 {0}일 안에 만료돼요': "You're invited · days left on the link: {0}",
  '{0}님의 정원이에요. 두 손가락으로 확대하고 둘러볼 수 있어요.':
    "This is {0}'s garden. Pinch to zoom and look around.",
  '초대 링크가 올바르지 않아요': "This invite link isn't valid",
  '받은 링크를 다시 확인해 주세요': 'Please check the link you were sent',
  '정원 주인에게 새 링크를 부탁해 보세요': 'Ask the owner for a new link',
  '응답이 너무 늦어요': 'The server is taking too long',
  '인터넷 연결을 확인한 뒤 다시 시도해 주세요': 'Check your connection and try again',
} satisfies EnDictionary;
