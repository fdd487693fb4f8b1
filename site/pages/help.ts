// The help page: how the service works, in ten cards.

import { CHANNELS } from '../../src/ads/channels.ts';
import { APP } from '../../src/base/app.ts';
import { HOST, hasContact } from '../../src/base/config.ts';
import { html } from '../../src/base/html.ts';
import { GAMES } from '../../src/catalogue/index.ts';
import { HINT_SEC, MODE_OPTION } from '../../src/kits/puzzle/about.ts';
import { type Edition, ENGLISH, KOREAN } from '../edition.ts';
import { HELP, type Page } from '../frame.ts';
import type { Both, Question, Section } from '../kit/text.ts';
import { blocks, card, gameLinks, opening } from '../parts.ts';
import { APK } from '../release.ts';

/**
 * Used for the description as well as the opening, and the description gets it through `say`
 * alone, so it should hold no link or bold marks.
 */
const LEAD: Both = [
  '시작하는 법부터 랭킹, 포인트, 온라인 대결까지. 모라솔을 쓰다가 궁금해질 만한 것을 모았어요.',
  'From getting started to rankings, points and online matches: what you may want to know about Morasol.',
];

/**
 * Gives the address as people type it, without the scheme; a port that isn't the default stays in.
 * `URL` throws on a `HOST` without a scheme, and as this runs when the module loads, a bad value
 * stops the build of the page at once.
 */
const { host } = new URL(HOST);
/**
 * Kept apart from the list so that `start` can add it or leave it out. It depends on `APK`, as the
 * body of the download page does, so readers are sent there from this list only when there is a
 * file to download.
 */
const INSTALL_APK: Both = [
  '안드로이드에서는 [앱(APK)을 받아](/app.html) 설치할 수도 있어요. 계정과 랭킹은 웹과 같아요.',
  'On Android you can also [download the app](/app.html). It shares its accounts and rankings with the web.',
];
/**
 * Like the other sections, this is built once, when the module loads, and holds both languages.
 * The edition is chosen later, when `helpPage` passes the body to `blocks`. The APK line is spread
 * from an array of one or none, so without an APK no empty item is left in the list.
 */
const start: Section = {
  heading: ['시작하기', 'Getting started'],
  body: [
    {
      list: [
        [
          `휴대폰이나 PC의 브라우저에서 [${host}](/) 주소를 열면 끝이에요. 설치할 것은 없어요.`,
          `Open [${host}](/) in the browser of your phone or PC. There is nothing to install.`,
        ],
        [
          `가입하지 않아도 **게스트**로 ${GAMES.length}종을 모두 할 수 있어요. 랭킹에 오르고 포인트를 모으고 싶을 때 가입하세요.`,
          `As a **guest** you can play all ${GAMES.length} games. Sign up when you want to join the rankings and earn points.`,
        ],
        [
          '브라우저의 **홈 화면에 추가**를 누르면 앱처럼 전체 화면으로 열려요. 아이폰에서는 최고 기록과 게스트의 정원이 Safari에 남으니, 정원을 이어 가려면 먼저 가입하고 그 앱에서 로그인하세요.',
          "Choose **Add to Home screen** in your browser, and Morasol opens full screen like an app. On an iPhone your best scores and a guest's garden stay in Safari: to keep the garden, sign up first, then log in to that app.",
        ],
        ...(APK ? [INSTALL_APK] : []),
        [
          '처음 열 때 게임 파일을 기기에 받아 두어서, 그 뒤로는 인터넷이 없어도 열려요.',
          'Your first visit stores the games on your device, so from then on Morasol opens without a connection.',
        ],
      ],
    },
  ],
};

/**
 * The welcome points are read from `APP`, so the text follows a change there. The first row of the
 * table names the columns and the first cell of each row its subject, so a new row needs three
 * cells. Best scores stay on the device for members too, which the question about changing phones
 * says again; keep the two in step.
 */
const account: Section = {
  heading: ['계정과 게스트', 'Accounts and guests'],
  body: [
    [
      `계정은 이메일, 닉네임, 비밀번호로 만들어요. 가입하면 바로 ${APP.welcome}P를 받아요.`,
      `An account takes an email address, a nickname and a password. You get ${APP.welcome}P for signing up.`,
    ],
    {
      table: [
        [
          ['항목', 'What'],
          ['게스트', 'Guest'],
          ['회원', 'Member'],
        ],
        [
          ['최고 기록, 판수', 'Best scores, games played'],
          ['이 기기에만', 'On this device'],
          ['이 기기에만', 'On this device'],
        ],
        [
          ['랭킹', 'Rankings'],
          ['보기만', 'View only'],
          ['내 기록이 올라요', 'You take part'],
        ],
        [
          ['포인트', 'Points'],
          ['없어요', 'None'],
          ['모으고 쓸 수 있어요', 'Earn and spend'],
        ],
        [
          ['정원', 'Garden'],
          ['이 기기에만', 'On this device'],
          ['계정에', 'In your account'],
        ],
      ],
    },
    [
      '게스트로 하다가 가입해도 그 기기의 기록은 그대로 이어져요. 계정은 **설정 → 회원 탈퇴**에서 언제든지 지울 수 있고, 지워지는 정보는 [계정 삭제 안내](/delete.html)에 있어요.',
      'When a guest signs up, the records on that device are kept. You can delete your account at any time under **Settings → Delete account**; the [account deletion page](/delete.html) (Korean) lists what is removed.',
    ],
  ],
};

/**
 * The game pages link to this card by its anchor, `rank`. The limit of 10 games and the start of
 * the week on Monday at 0:00 Korea time are typed in here and again on the game pages, and the
 * questions below repeat the 10 games, so a new rule has to be changed in all of them. Only the
 * Korean text links to the article on the calculation, because the articles have no English
 * version.
 */
const rank: Section = {
  heading: ['랭킹', 'Rankings'],
  body: [
    {
      list: [
        [
          '**점수 게임**은 가장 좋은 기록 하나로 순위를 매겨요. 휴대폰(터치)과 PC(키보드 · 마우스)는 조작이 달라서 순위도 따로예요.',
          '**Score games** rank your one best record. Phones (touch) and PCs (keyboard · mouse) play differently, so each has its own ranking.',
        ],
        [
          '**대결 게임**은 승률과 판수를 함께 봐요. 그 기간, 그 난이도에서 10판 이상 하면 랭킹에 올라요. [계산 방법 보기](/read/ranking-wilson.html)',
          '**Versus games** weigh your win rate and the number of games. You appear after 10 games in that period and difficulty.',
        ],
        ['난이도가 있는 게임은 난이도마다 랭킹이 따로 있어요.', 'A game with levels has a ranking for each level.'],
        [
          '**주간 랭킹**은 매주 월요일 0시(한국 시간)에 새로 시작하고, **전체 랭킹**은 계속 이어져요.',
          'The **weekly ranking** starts anew every Monday at 0:00 Korea time. The **all-time ranking** never resets.',
        ],
        [
          '온라인 대결과 차례대로 두는 보드게임의 랭킹 AI 대결은 서버가 승패를 판정해요. 연습과 둘이 하기는 랭킹에 들어가지 않아요.',
          'The server judges online matches, and ranked AI matches of the turn-based board games. Practice and two players on one device do not count.',
        ],
        [
          '늘 최신 버전으로 해 주세요. 서버와 맞지 않는 옛 버전으로는 서버가 판정하는 대결을 할 수 없어요.',
          'Keep Morasol up to date. A version that is too old for the server cannot play server-judged matches.',
        ],
      ],
    },
  ],
};

/**
 * Finds the puzzles by their option and not by a list of names, so a new puzzle that offers
 * `MODE_OPTION` joins the text by itself. Games without `options` give undefined and drop out.
 * `includes` does not compare the contents of objects, so a game has to hold the shared constant
 * itself and not a copy.
 */
const PUZZLES = GAMES.filter((g) => g.options?.includes(MODE_OPTION));
/**
 * `gameLinks` needs an edition, but the section is built before one is chosen. Each half of the
 * pair therefore names its own edition, and swapping them would put Korean names into the English
 * sentence. The seconds added for a hint come from the puzzle kit, so the text can't fall behind
 * the game.
 */
const daily: Section = {
  heading: ['오늘의 문제', 'Daily puzzle'],
  body: [
    [
      `${gameLinks(KOREAN, PUZZLES)}에는 한국 시간으로 하루에 한 번, 난이도마다 새 문제가 나와요. 모두가 같은 문제를 풀어요.`,
      `The logic puzzles (${gameLinks(ENGLISH, PUZZLES)}) get a new puzzle for each level at midnight Korea time. Everybody solves the same one.`,
    ],
    {
      list: [
        [
          '처음 푼 기록만 랭킹에 올라요. 풀다가 나가도 판과 시간이 저장돼서 이어서 풀 수 있어요.',
          'Only your first solve counts. If you leave, the board and the time are saved and you continue later.',
        ],
        [
          '더 풀고 싶으면 **새 문제 (연습)**을 고르세요. 연습은 기록에 남지 않아요.',
          'For more, choose **New puzzle (practice)**. Practice is not recorded.',
        ],
        [
          `모든 문제는 답이 하나뿐이에요. 힌트는 한 번 쓸 때마다 기록에 ${HINT_SEC}초가 더해져요.`,
          `Every puzzle has exactly one solution. Each hint adds ${HINT_SEC} seconds to your time.`,
        ],
      ],
    },
  ],
};

/**
 * Names the ways to earn and spend but gives no amounts or limits, so those can change without an
 * edit here. For the conditions of an invitation it points to the profile. A new way to earn
 * points belongs in the first item, and in its second sentence too if it has a daily limit.
 */
const points: Section = {
  heading: ['포인트', 'Points'],
  body: [
    [
      '포인트는 모라솔 안에서만 쓰는 무료 재화예요. 팔지 않고, 현금이나 상품권으로 바꿀 수도 없어요.',
      'Points are free and work only inside Morasol. They are not sold, and cannot be exchanged for money or vouchers.',
    ],
    {
      list: [
        [
          '출석, 게임 플레이, 이용 시간, 주간 랭킹 보상, 작물 판매로 모아요. 게임 플레이, 이용 시간, 작물 판매에는 하루 한도가 있어요.',
          'You earn them by checking in, playing, spending time in the app, placing in weekly rankings and selling crops. Playing, time and crops have daily limits.',
        ],
        [
          '상점에서 꾸미기와 정원 아이템을 사는 데 써요. 무엇을 사도 점수와 승패는 달라지지 않아요.',
          'You spend them on cosmetics and garden items in the shop. Nothing you buy changes a score or a result.',
        ],
        [
          '**친구 초대**: 내 링크로 가입한 친구가 게임을 꾸준히 하면 두 사람 모두 포인트를 받아요. 조건은 프로필의 친구 초대에 나와 있어요.',
          '**Invite friends**: when a friend signs up through your link and keeps playing, you both get points. Your profile shows the conditions.',
        ],
      ],
    },
  ],
};

/**
 * The first three items match the three forms that the game pages tell apart: real-time,
 * turn-based and party. The games named as examples and the 60 seconds for coming back are typed
 * in, so they need an edit when a game changes its form or the limit moves. That party games bring
 * no records, rankings or points is also said in the ranking table of those games.
 */
const online: Section = {
  heading: ['온라인 대결', 'Online matches'],
  body: [
    {
      list: [
        [
          '**실시간 대결**: 에어하키와 핑퐁은 상대와 동시에 움직여요. 도중에 나가거나 연결이 끊기면 져요.',
          '**Real-time matches**: in Air Hockey and Ping Pong you both move at once. You lose if you leave or your connection drops.',
        ],
        [
          '**차례대로 두는 대결**: 체스, 바둑, 오목 같은 보드게임은 한 수마다 제한 시간이 있어요. 연결이 끊겨도 60초 안에 돌아오면 이어서 둬요.',
          '**Turn-based matches**: board games such as chess, go and gomoku limit the time for each move. If your connection drops, you have 60 seconds to come back.',
        ],
        [
          '**여럿이 하기**: 윷놀이 같은 게임은 한 방에 모여서 해요. 친선 게임이라 전적, 랭킹, 포인트는 없어요.',
          '**Online party**: games such as yut are played together in one room. They are friendly games, with no records, rankings or points.',
        ],
        [
          '방을 만들고 **초대 링크**를 보내면 친구가 그 방으로 들어와요. 판이 끝나면 **자랑하기**로 결과 카드를 나눌 수 있어요.',
          'Open a room and send its **invite link** to bring a friend in. After a round you can share your result as a picture card.',
        ],
      ],
    },
  ],
};

/**
 * Stands apart because it holds only where rewarded ads exist. `garden` adds it when
 * `CHANNELS.rewarded` is set, in both editions alike.
 */
const AUTO_FARMING: Both = [
  '안드로이드 앱에서 광고를 보면 **자동 농사** 시간을 받아요. 그동안은 작물을 저절로 거두고 다시 심어요.',
  'In the Android app, watching an ad earns **automatic farming** time, during which crops are harvested and replanted for you.',
];
/**
 * The line on automatic farming comes right after the one on the farm, whose crops it speaks of.
 * Without rewarded ads the spread adds nothing, and the list goes straight on to the invite link.
 */
const garden: Section = {
  heading: ['내 정원', 'Your garden'],
  body: [
    {
      list: [
        [
          '포인트로 산 아이템을 놓아 정원을 꾸미고, 내 캐릭터로 **3D 정원**을 걸어 다닐 수 있어요. 워터파크도 열 수 있어요.',
          'Decorate your garden with items bought for points, and walk through it **in 3D** with your own character. You can open a water park too.',
        ],
        [
          '**텃밭**에 심은 작물은 앱을 닫아 두어도 자라요. 거둔 작물을 팔면 포인트가 돼요.',
          'Crops on your **farm** grow while the app is closed, and sell for points.',
        ],
        ...(CHANNELS.rewarded ? [AUTO_FARMING] : []),
        [
          '**초대 링크**를 보내면 친구가 로그인하지 않고도 정원을 구경해요. 공개 범위는 모두, 링크가 있는 사람, 나만 중에서 골라요.',
          'With an **invite link** a friend can look around without logging in. You choose who may visit: everybody, people with a link, or only you.',
        ],
      ],
    },
  ],
};

/**
 * Matches against the AI appear in both items: practice works without a connection, while matches
 * judged by the server need one. This follows the split in the ranking card, so a game that moves
 * from one kind to the other touches both texts.
 */
const offline: Section = {
  heading: ['인터넷이 없을 때', 'Without a connection'],
  body: [
    {
      list: [
        [
          '**할 수 있어요**: 혼자 하는 게임, 퍼즐, 카드, AI 연습, 한 기기로 둘이 하기.',
          '**These work**: single-player games, puzzles, cards, practice against the AI, and two players on one device.',
        ],
        [
          '**연결이 필요해요**: 로그인, 랭킹, 온라인 대결, 서버가 판정하는 AI 대결, 상점에서 사기.',
          '**These need a connection**: logging in, rankings, online matches, AI matches that the server judges, and buying in the shop.',
        ],
      ],
    },
    [
      '기록은 기기에 저장했다가 다시 연결되면 보내요. 다만 연결 없이 시작한 판은 랭킹과 포인트에 반영되지 않을 수 있어요.',
      'Records are kept on your device and sent when you are back online. A round that began without a connection may not count for rankings and points.',
    ],
  ],
};

/**
 * A remark about the present state, added to the card only while the channels tested below are all
 * off. The general text above it speaks of what may happen and stays in either case.
 */
const NO_ADS_NOW: Both = ['지금 이 버전에는 광고가 없어요.', 'This version has no ads at the moment.'];
/**
 * One channel that is on is enough to drop the last remark: with `app` off and `display` on, the
 * spread adds an empty array and the card ends after its second paragraph.
 */
const ads: Section = {
  heading: ['광고', 'Ads'],
  body: [
    [
      '모라솔에는 유료 결제가 없고, 그 대신 운영을 위해 광고가 나올 수 있어요. 하고 있는 판을 광고가 끊는 일은 없어요.',
      'Nothing on Morasol costs money. Ads may be shown instead to support the service, but never in the middle of play.',
    ],
    [
      '어떤 점수 게임은 한 판에 한 번, 광고를 보고 이어서 할 수 있어요. 보여 줄 광고가 없으면 광고 없이 이어서 해요.',
      'Some score games let you continue once a round by watching an ad. If there is no ad to show, you continue without one.',
    ],
    ...(CHANNELS.app || CHANNELS.display || CHANNELS.zones ? [] : [NO_ADS_NOW]),
  ],
};

/**
 * A link in the notation of the page texts, with the address as its own label. It is built in any
 * case but used only where `hasContact` is true, so an unset contact never shows up as an empty
 * link.
 */
const mail = `[${APP.contact}](mailto:${APP.contact})`;
/**
 * Short answers to what the cards above explain at length, so a changed rule often has to be
 * changed here too. The last answer is chosen when the module loads: with a contact it gives the
 * mail link, without one it sends the reader to whoever passed Morasol on.
 */
const QUESTIONS: readonly Question<Both>[] = [
  {
    q: ['정말 모두 무료인가요?', 'Is everything really free?'],
    a: ['네. 잠긴 게임도, 돈을 내고 사는 것도 없어요.', 'Yes. No game is locked, and nothing costs money.'],
  },
  {
    q: ['내 기록이 랭킹에 안 보여요.', 'Why is my record not in the ranking?'],
    a: [
      '게스트의 기록은 랭킹에 오르지 않고, 대결 게임은 10판을 채워야 해요. 기간, 난이도, 휴대폰과 PC 중 어느 랭킹을 보고 있는지도 확인해 보세요.',
      'Guests are not ranked, and a versus game needs 10 games first. Also check which period, level and device the ranking is showing.',
    ],
  },
  {
    q: ['휴대폰을 바꾸면 어떻게 되나요?', 'What happens when I change phones?'],
    a: [
      '같은 계정으로 로그인하면 랭킹 기록, 포인트, 아이템, 정원이 그대로 있어요. 최고 기록과 판수는 쓰던 기기에만 남아요.',
      'Log in with the same account, and your rankings, points, items and garden are there. Your best scores and numbers of games stay on the old device.',
    ],
  },
  {
    q: ['소리가 안 나요.', 'Why is there no sound?'],
    a: [
      '브라우저는 화면을 한 번 누른 뒤에야 소리를 내요. 그래도 조용하면 설정의 효과음과 배경 음악, 휴대폰의 무음 모드를 확인해 보세요.',
      "Browsers play sound only after your first tap. If it stays quiet, check sound and music in Settings, and your phone's silent mode.",
    ],
  },
  {
    q: ['오류를 찾았어요. 어디로 알리나요?', 'I found a bug. Where do I report it?'],
    a: hasContact
      ? [`게임 이름, 쓰는 기기와 함께 ${mail}로 보내 주세요.`, `Write to ${mail} with the game's name and your device.`]
      : [
          '아직 문의 이메일이 없어요. 모라솔을 전달받은 곳으로 게임 이름, 쓰는 기기와 함께 알려 주세요.',
          "There is no support address yet. Please tell whoever gave you Morasol, with the game's name and your device.",
        ],
  },
];
/**
 * All questions form a single block, so the body has one entry however many questions there are.
 */
const faq: Section = { heading: ['자주 묻는 질문', 'Frequently asked questions'], body: [{ questions: QUESTIONS }] };

/** By anchor. */
const CARDS = { start, account, rank, daily, points, online, garden, offline, ads, faq };

/**
 * `Object.entries` keeps the order in which `CARDS` lists its keys, so that order is the order on
 * the page. Each key also becomes the id of its card: `rank` is what `/guide/help.html#rank` jumps
 * to. Renaming a key breaks such links, and a key that looks like a whole number would move to the
 * front.
 */
export const helpPage = (edition: Edition): Page => ({
  path: '/guide/help.html',
  title: `${edition.say(HELP)} · ${edition.product}`,
  description: edition.say(LEAD),
  main: html`${opening(edition, HELP, HELP, LEAD)}
${Object.entries(CARDS).map(([id, { heading, body }]) => card(edition, heading, blocks(edition, body), id))}`,
});
