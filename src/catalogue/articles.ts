// The site's articles, which exist in Korean only. Home lists them, and site/ builds a page for each from
// site/articles/<id>.ts.

export interface Read {
  /**
   * Goes into the article's address without any encoding, so it has to stay fit for a URL path:
   * the entries use lowercase letters, digits and hyphens. It must be unique, or two articles
   * would share one address, and changing it moves the page away from existing links.
   */
  readonly id: string;
  /**
   * Plain text: the topic, a colon, then the particular point.
   */
  readonly title: string;
  /**
   * One plain sentence in the polite style, ending in 요.
   */
  readonly desc: string;
}

/**
 * Figures in these texts, such as the 1,024 blueberries, are typed in and not computed, so a
 * change to a game's rules has to be carried over by hand.
 */
export const READS: readonly Read[] = [
  {
    id: 'watermelon-strategy',
    title: '수박 만들기 공략: 수박 하나에 블루베리 1,024개가 드는 이유',
    desc: '과일이 합쳐지는 셈법과, 큰 과일을 한쪽에 모아 상자를 오래 쓰는 법을 정리했어요.',
  },
  {
    id: 'gomoku-renju',
    title: '오목 렌주룰 정리: 흑만 금수가 있는 이유와 3-3 · 4-4 · 장목',
    desc: '흑이 둘 수 없는 세 가지 자리를 그림으로 보고, 백이 금수를 이용하는 법까지 알아봐요.',
  },
  {
    id: 'ranking-wilson',
    title: '10전 10승이 1위가 아닌 이유: 대결 랭킹을 매기는 방법',
    desc: '승률과 판수를 함께 보는 순위 계산법을 실제 숫자로 풀어 봤어요.',
  },
  {
    id: 'minesweeper-patterns',
    title: '지뢰찾기 확실한 패턴 4가지: 1-1, 1-2, 1-2-1, 1-2-2-1',
    desc: '찍지 않고도 지뢰와 안전한 칸을 가려내는 네 가지 숫자 배열을 그림으로 익혀요.',
  },
  {
    id: 'sudoku-techniques',
    title: '스도쿠 푸는 순서: 숨은 하나부터 X-윙까지',
    desc: '막혔을 때 무엇부터 찾아야 하는지, 쉬운 기법부터 차례로 정리했어요.',
  },
  {
    id: 'yut-probability',
    title: '윷놀이 확률표: 개가 가장 잘 나오고, 모는 16번에 한 번',
    desc: '도 · 개 · 걸 · 윷 · 모가 나올 확률과, 그 숫자로 말을 어디에 둘지 정하는 법이에요.',
  },
  {
    id: 'freecell-deals',
    title: '프리셀 32,000판 중 못 푸는 판은 단 하나: 게임 번호와 옮기는 장수',
    desc: '게임 번호가 판을 정하는 원리와, 한 번에 옮길 수 있는 카드 수를 세는 법이에요.',
  },
  {
    id: 'g2048-corner',
    title: '2048 모서리 전략: 큰 숫자를 한 구석에 묶어 두는 법',
    desc: '큰 타일을 구석에 두는 이유와 줄을 지키는 순서, 흐트러졌을 때 되살리는 법이에요.',
  },
  {
    id: 'reversi-corners',
    title: '리버시 이기는 원리: 모서리, X칸, 그리고 적게 뒤집기',
    desc: '많이 뒤집는 것보다 자리가 중요한 이유와 모서리를 내주지 않는 법을 알아봐요.',
  },
  {
    id: 'chess-opening',
    title: '체스 첫 10수 원칙: 중앙, 전개, 캐슬링',
    desc: '수순을 외우지 않아도 좋은 출발을 할 수 있는 세 가지 원칙과 흔한 함정이에요.',
  },
  {
    id: 'reaction-time',
    title: '반응속도 테스트: 200ms의 벽과 기록을 줄이는 법',
    desc: '화면이 바뀌고 손가락이 움직이기까지 걸리는 시간과 모라솔의 반응속도 등급을 정리했어요.',
  },
  {
    id: 'go-first-steps',
    title: '바둑 첫걸음: 9줄 판에서 활로 · 단수 · 두 집 · 계가 배우기',
    desc: '돌을 따내는 법부터 집을 세는 법까지, 첫 판을 끝내는 데 필요한 것만 담았어요.',
  },
  {
    id: 'hearts-strategy',
    title: '하트 카드게임 규칙과 요령: 스페이드 Q를 피하는 법과 문 슛',
    desc: '넘길 카드를 고르는 법, 13점짜리 스페이드 Q를 피하는 법, 문 슛을 노릴 때를 알아봐요.',
  },
  {
    id: 'apple10-order',
    title: '사과게임 공략: 작은 네모부터 지우면 점수가 오르는 이유 (200판 비교)',
    desc: '같은 200판을 지우는 순서만 바꿔 풀어 보고 점수가 얼마나 달라지는지 비교했어요.',
  },
  {
    id: 'spider-rules',
    title: '스파이더 카드놀이 규칙과 이기는 순서: 빈 줄은 마지막 무기',
    desc: '같은 무늬로 잇는 이유와 빈 줄을 쓰는 법, 새 카드를 받기 전에 할 일을 정리했어요.',
  },
];

/**
 * `gomoku-renju` gives `/read/gomoku-renju.html`. The leading slash starts at the site's root, so
 * the link works from a page in any folder.
 */
export const readPath = ({ id }: Read): string => `/read/${id}.html`;
