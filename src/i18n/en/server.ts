import type { EnDictionary } from '../dictionary.ts';

// The sentences that the server sends.

export default {
  // Requests in general
  '잘못된 요청이에요.': 'Invalid request.',
  '요청이 너무 많아요. 잠시 뒤에 다시 시도해 주세요.': 'Too many requests. Please try again shortly.',
  '서버에 문제가 생겼어요. 잠시 뒤에 다시 시도해 주세요.':
    'Something went wrong on the server. Please try again shortly.',
  '허용되지 않은 출처예요.': 'Origin not allowed.',
  '관리자만 볼 수 있어요.': 'Admins only.',

  // Accounts
  '이미 사용 중인 닉네임이에요.': 'This nickname is already taken.',
  '이미 가입된 이메일이에요.': 'This email is already registered.',
  '가입되지 않은 이메일이에요.': "This email isn't registered.",
  '비밀번호가 일치하지 않아요.': 'Incorrect password.',
  '이 계정에 틀린 로그인이 많아 잠시 막아 두었어요. 10분 뒤에 다시 시도해 주세요.':
    "Too many failed logins for this account, so it's temporarily locked. Please try again in 10 minutes.",
  '이용이 제한된 계정이에요.': 'This account has been restricted.',
  '다시 로그인해 주세요.': 'Please log in again.',

  // Records and rankings
  '알 수 없는 게임이에요': 'Unknown game',
  '이 날의 오늘의 문제는 이미 기록했어요 (처음 푼 기록만 랭킹에 올라가요)':
    "You've already recorded this day's daily puzzle (only your first solve is ranked)",
  '인터넷에 연결되지 않은 채 시작한 판은 랭킹 · 포인트에 반영되지 않아요 (내 기록에는 남아요)':
    "Games started offline don't count for rankings or points (they stay in your own records)",

  // The farm
  '이미 다른 작물이 자라고 있는 칸이에요.': 'Another crop is already growing on that plot.',
  '창고가 가득 찼어요 (작물마다 {0}개). 먼저 팔아 주세요.':
    'The storehouse is full ({0} per crop). Please sell some first.',
  '오늘은 더 팔 수 없어요 (하루 {0}P까지 · 내일 다시)':
    "You can't sell any more today (up to {0}P a day · try tomorrow)",

  // Saving and sharing the garden
  '다른 기기에서 정원이 바뀌었어요': 'Your garden changed on another device',
  '정원 크기가 맞지 않아요': "The garden size doesn't match",
  '가지고 있지 않은 아이템이 있어요': "The garden has items that you don't own",
  '정원이 나만 보기로 되어 있어요. 공개 범위를 바꾼 뒤 초대할 수 있어요':
    'Your garden is set to Only me. Change the visibility to invite people',
  '초대 링크는 {0}개까지 만들 수 있어요. 예전 링크를 모두 취소한 뒤 다시 만들어 주세요':
    'You can create up to {0} invite links. Cancel your old links, then create a new one',
  '초대 링크가 만료됐거나 취소됐어요': 'The invite link has expired or was canceled',

  // Rooms and party rooms
  '비밀번호는 숫자 4자리예요': 'The password is 4 digits',
  '방이 꽉 찼어요': 'The room is full',
  '이미 시작했거나 닫힌 방이에요': 'That room has already started or closed',
  '오래 기다려서 방을 닫았어요. 다시 만들어 주세요': 'The room was closed after a long wait. Please create a new one',
  '방장이 돌아오지 않았어요': "The host didn't come back",
  '지금은 방이 너무 많아요. 빠른 매칭을 이용해 주세요': 'There are too many rooms right now. Please use Quick match',
  '{0}명 이상 모이면 시작할 수 있어요': 'You can start once {0} or more players are here',
  '한 팀은 {0}명까지예요': 'A team can have up to {0} players',
  '그 팀은 이미 2명이에요': 'That team already has 2 players',
  '그 팀은 이미 {0}명이에요': 'That team already has {0} players',

  // Matches and stakes
  '포인트가 모자라요 ({0}P 필요)': 'Not enough points ({0}P needed)',
  '상대의 포인트가 모자라요': 'Your opponent lacks points',
  '랭킹 AI 대결은 로그인한 계정에서 할 수 있어요': 'Ranked AI matches are for logged-in accounts',
  '같은 상대와는 하루 {0}판까지 포인트를 걸 수 있어요. 포인트 없이 하거나 다른 상대와 해 주세요':
    'You can stake points with the same opponent up to {0} times a day. Play without points or with someone else',
  '새 버전이 나왔어요. 앱은 홈 화면 안내로 업데이트하고, 웹은 새로 고침해 주세요':
    'A new version is out. Update the app from the home screen notice, or refresh the web page',

  // Invite codes
  '초대 코드는 7자리예요 (영문 대문자 · 숫자)': 'Invite codes are 7 characters (capital letters · numbers)',
  '없는 초대 코드예요. 다시 확인해 주세요': "That invite code doesn't exist. Please check it",
  '내 초대 코드는 넣을 수 없어요': "You can't enter your own invite code",
  '내가 초대한 친구의 코드는 넣을 수 없어요': "You can't enter the code of a friend you invited",
  '가입하고 7일 안에 한 번만 넣을 수 있어요': 'You can enter a code only once, within 7 days of signing up',

  // The shop
  '앞 단계 넓히기를 먼저 해 주세요.': 'Please do the previous expansion first.',
  '구매 번호가 올바르지 않아요.': 'Invalid purchase ID.',
  '살 수 없는 아이템이에요.': "This item isn't for sale.",
  '이미 가지고 있어요.': 'You already own this.',

  // In place of a nickname
  '탈퇴한 친구': 'Deleted account',
  익명: 'Anonymous',
} satisfies EnDictionary;
