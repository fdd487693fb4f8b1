/*
 * Compares finished Korean texts with the English that the player reads instead. The table feeds
 * whole sentences to `tr`; the later tests first build a text with `harvestText`, or pass names
 * through `shownNick`. Each test calls `inEnglish` itself before it translates anything, so it can
 * also run alone.
 */
import { expect, test } from 'vitest';
import { shownNick, tr } from './base/tr.ts';
import { harvestText } from './garden/farm/texts.ts';
import { inEnglish } from './testing/english.ts';

// The check of the sources fills every run-time value with a number. These texts have words in their holes.

test.each([
  ['🥕 당근을 3칸에 심었어요 · 30분 뒤에 거둬요', 'Planted 🥕 Carrot in 3 plot(s) · harvest in 30m'],
  ['🍅 토마토를 1칸에 심었어요 · 2시간 뒤에 거둬요', 'Planted 🍅 Tomato in 1 plot(s) · harvest in 2h'],
  ['1시간 5분 남음', '1h 5m left'],
  [
    '푼 데까지 저장돼요. 41분 안에 돌아오면 이어서 풀어요.',
    'Your progress is saved. Come back within 41m to pick up where you left off.',
  ],
  ['다음 보상까지 4시간 41분', 'Next reward in 4h 41m'],
  ['오늘의 한판 #62 · 41분 뒤에 새 판이 나와요', 'Daily #62 · new board in 41m'],
  ['오늘 남은 12P보다 비싼 작물뿐이에요 · 4시간 뒤에 다시', 'All cost more than the 12P left today · try again in 4h'],
  ['99개 (가득) · 하나 2P', '×99 (full) · 2P each'],
  ['▶ 광고 보고 2시간 더', '▶ Watch an ad for 2h more'],
  ['🪴 텃밭 넓히기 · 텃밭 6칸 (2,000P) › 상점', '🪴 Expand farm · Farm 6 plots (2,000P) › Shop'],
  ['낮잠 고양이 구매 완료! 바로 착용했어요', 'Napping cat purchased and equipped!'],
  ['워터파크을(를) 지었어요! 정원 앞마당에서 들어갈 수 있어요', 'You built Water park! Enter it from your front yard'],
  [
    '카드의 QR · 링크를 누르면 설치 없이 이 게임이 바로 열려요 · 친구가 가입하면 친구 초대로도 이어져요',
    "The card's QR code and link open this game, no install needed · a friend who signs up counts as your invite",
  ],
  ['AI가 말을 잡았어요!', 'AI hit a checker!'],
  ['나는 1·2(으)로 움직일 수 없어 넘어갔어요', "You can't move with 1·2 · turn passed"],
  ['당신은 움직일 수 없어요', "You can't move"],
  ['당신 3 : 5 AI → AI가 먼저', 'You 3 : 5 AI → AI goes first'],
  ['주사위 나 5 : 3 AI → 내가 먼저', 'Dice You 5 : 3 AI → you go first'],
  ['상대 AI 2가 1개 잡았어요! 한 번 더', 'Rival AI 2 captured 1! Throw again'],
  ['금수예요 · 흑은 장목(6목 이상)을 둘 수 없어요', "Forbidden move · Black can't play overline (6+ in a row)"],
  ['AI가 백 4수를 두는 중…', 'AI (White) is playing move 4…'],
  ['이 칸의 답은 3이에요.', 'The answer for this cell is 3.'],
  ['새 버전 v1.3.32가 나왔어요 · 눌러서 받기', 'Version 1.3.32 is out · tap to get it'],
  [
    "계정을 옮겼어요. 'Mia'는 이미 쓰는 닉네임이라 'Mia42'(으)로 바꿨어요",
    "Account moved. 'Mia' was taken, so your nickname is now 'Mia42'",
  ],
  ['전적 · 랭킹 · 포인트는 1:1에서 쌓여요', 'Only 1:1 counts for your record, rankings and points'],
  ['3/10판 · 1/2일', '3/10 games · 1/2 days'],
  ['정원 공개 범위: 나만 보기 · 초대 링크 2개를 취소했어요', 'Garden visibility: Only me · 2 invite links canceled'],
  [
    '아직 확인되지 않은 아이템이 있어 서버에 저장하지 못했어요 (벤치, 연못)',
    "Couldn't save to the server, as some items aren't confirmed yet (Bench, Pond)",
  ],
])('%s', (korean, english) => {
  inEnglish();
  // The match is exact, so a lost space or separator fails the row. Values may move or change
  // form: '1시간 5분 남음' must give '1h 5m left', and the 4 of '백 4수' ends up behind 'move'.
  expect(tr(korean)).toBe(english);
});

test('a harvest names each crop', () => {
  inEnglish();
  // The reply names crops by id, with the number harvested: `lettuce: 3` must come out as
  // '🥬Lettuce ×3'. The names and the sentence around them are translated in one call, after
  // `harvestText` has joined them.
  const reply = { got: { lettuce: 3, pumpkin: 1 }, full: false };
  expect(tr(harvestText(reply))).toBe('🥬Lettuce ×3 · 🎃Pumpkin ×1 harvested · replanted');
});

test('a stand-in for a nickname is translated, a nickname that is a word is not', () => {
  inEnglish();
  // The first three are the app's own labels, one of them with a number that must survive. The
  // last is an ordinary word, 'cat', which the table above does translate inside an item's name;
  // as a nickname it must stay as its owner typed it.
  const nicks = ['게스트', '게스트 2', '탈퇴한 친구', '고양이'];
  expect(nicks.map(shownNick)).toEqual(['Guest', 'Guest 2', 'Deleted account', '고양이']);
});
