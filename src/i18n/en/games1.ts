import type { EnDictionary } from '../dictionary.ts';

// The words that all games share, the key help, and the action and versus games.

export default {
  // The lists of games
  전체: 'All',
  대결: 'Versus',
  액션: 'Action',
  퍼즐·두뇌: 'Puzzle & Brain',
  카드: 'Cards',
  순발력: 'Reflex',
  '모든 방식': 'All modes',
  혼자: 'Solo',
  'AI 대결': 'vs AI',
  온라인: 'Online',
  '둘이 한 기기': '2 on one device',
  팀전: 'Teams',
  '승률과 판수를 함께 반영한 순위 · 10판 이상 플레이 시 등록':
    'Ranked by win rate and games played · listed after 10+ games',
  '가장 빠른 기록 순': 'Fastest time first',
  '가장 높은 라운드 순': 'Highest round first',
  '최고 점수가 높은 순': 'Highest score first',
  '일시정지 · 뒤로': 'Pause · back',
  '없는 게임: {0}': 'No such game: {0}',

  // Star Shooter
  '스타 슈터': 'Star Shooter',
  '쏟아지는 적을 피하며 격추하세요': 'Dodge the swarm and shoot it down',
  '화면 아무 곳이나 드래그하면 우주선이 따라 움직여요': 'Drag anywhere on the screen and your ship follows',
  '미사일은 자동 발사! 점수가 오르면 화력도 강해져요':
    'Missiles fire automatically! Your firepower grows with your score',
  '적과 한 번이라도 부딪히면 게임 끝': "One crash with an enemy and it's game over",
  '쉬움: 적이 천천히 늘어요 · 어려움: 처음부터 적이 많고 빨리 늘어요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: enemies build up slowly · Hard: many enemies from the start, and more fast — each difficulty has its own best score and ranking',

  // Stack
  스택: 'Stack',
  '움직이는 블록을 정확히 멈춰 높이 쌓으세요': 'Stop each sliding block just right and build high',
  '화면을 탭하면 움직이던 블록이 그 자리에 멈춰요': 'Tap the screen to stop the moving block',
  '아래 블록 밖으로 삐져나온 부분은 잘려 나가요': 'Anything hanging over the block below is cut off',
  '딱 맞추면 PERFECT! 3연속이면 블록이 다시 커져요':
    'Line it up exactly for a PERFECT! Get 3 in a row and the block grows back',
  쌓기: 'Place block',
  층: 'Floors',
  '쉬움: 블록이 느리고 퍼펙트가 넉넉해요 · 어려움: 빠르고 퍼펙트가 엄격해요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: slow blocks, forgiving perfects · Hard: fast blocks, strict perfects — each difficulty has its own best score and ranking',

  // Gap Dash
  '틈새 통과': 'Gap Dash',
  '내려오는 벽의 틈으로 빠져나가세요': 'Slip through the gaps in the falling walls',
  '좌우로 드래그해서 공을 움직여요': 'Drag left or right to move the ball',
  '벽에 닿으면 끝! 틈새만 노리세요': "Touch a wall and it's over! Aim for the gaps",
  '갈수록 빨라지고 틈이 움직이기 시작해요': 'It keeps getting faster, and the gaps start to move',
  '쉬움: 천천히 빨라지고 틈이 넓어요 · 어려움: 처음부터 빠르고 틈이 좁아요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: speeds up slowly, wide gaps · Hard: fast from the start, narrow gaps — each difficulty has its own best score and ranking',

  // Flap Flap
  파닥파닥: 'Flap Flap',
  '탭으로 날갯짓해서 기둥 사이를 통과하세요': 'Tap to flap your way between the pillars',
  '화면을 탭할 때마다 새가 위로 날아올라요': 'Each tap sends the bird flying upward',
  '기둥이나 땅에 부딪히면 끝': "Hit a pillar or the ground and it's over",
  '기둥을 하나 지날 때마다 1점': 'Score 1 point for every pillar you pass',
  날갯짓: 'Flap',
  '쉬움: 느리고 틈이 넓어요 · 어려움: 빠르고 틈이 좁아요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: slow, with wide gaps · Hard: fast, with narrow gaps — each difficulty has its own best score and ranking',

  // Snake
  스네이크: 'Snake',
  '먹이를 먹고 점점 길어지는 뱀을 조종하세요': 'Steer a snake that grows with every bite',
  '스와이프한 방향으로 뱀이 방향을 틀어요': 'Swipe to turn the snake that way',
  '빨간 먹이 1점, 가끔 나오는 황금 먹이는 3점': 'Red food is worth 1 point, and the rare golden food 3',
  '벽이나 내 몸에 부딪히면 끝': "Hit a wall or your own body and it's over",
  '방향 바꾸기': 'Turn',
  '쉬움: 느리게 움직여요 · 어려움: 처음부터 빠르고 더 빨라져요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: moves slowly · Hard: fast from the start, and gets faster — each difficulty has its own best score and ranking',

  // Brick Breaker
  벽돌깨기: 'Brick Breaker',
  '공을 튕겨서 벽돌을 모두 깨세요': 'Bounce the ball and smash every brick',
  '좌우로 드래그해서 패들을 움직여요': 'Drag left or right to move the paddle',
  '손을 떼면 공이 발사돼요': 'Let go to launch the ball',
  '목숨은 3개. 공을 놓치면 하나씩 줄어요': 'You have 3 lives, and lose one each time you miss the ball',
  '받침 옮기기': 'Move paddle',
  '공 쏘기': 'Launch ball',
  '쉬움: 공이 느리고 패들이 넓어요 · 어려움: 공이 빠르고 패들이 좁아요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: slow ball, wide paddle · Hard: fast ball, narrow paddle — each difficulty has its own best score and ranking',

  // Air Hockey
  에어하키: 'Air Hockey',
  '말렛으로 퍽을 쳐서 AI 골문에 넣으세요': "Smack the puck into the AI's goal with your mallet",
  '손가락을 따라 아래쪽 말렛이 움직여요': 'The bottom mallet follows your finger',
  '빠르게 휘두를수록 퍽이 강하게 날아가요': 'The faster you swing, the harder the puck flies',
  '먼저 5골을 넣거나, 3분이 끝났을 때 앞서면 승리 (동점이면 다음 골이 결승골)':
    "Be first to 5 goals, or be ahead after 3 minutes (if it's tied, the next goal wins)",
  '마우스 끌기': 'Mouse drag',
  '말렛 움직이기': 'Move mallet',
  '방향키 · W A S D': 'Arrow keys · W A S D',
  '나 : AI': 'You : AI',
  '먼저 5골 · 또는 3분 뒤 더 많은 골': 'First to 5 goals · or most goals after 3 minutes',
  '1P(아래) : 2P(위)': '1P (bottom) : 2P (top)',
  '폰을 가운데 눕혀 두고 아래쪽은 1P, 위쪽은 2P가 동시에 잡아요':
    'Lay the phone flat between you and play at the same time: 1P at the bottom, 2P at the top',

  // Ping Pong
  핑퐁: 'Ping Pong',
  'AI와 1:1 탁구 대결! 5점 먼저 내면 승리': 'One-on-one table tennis against the AI! First to 5 wins',
  '좌우로 드래그해서 아래쪽 패들을 움직여요': 'Drag left or right to move the bottom paddle',
  '패들 끝으로 받으면 공이 비스듬히 날아가요': "Hit the ball with the paddle's edge to send it off at an angle",
  '먼저 5점을 내는 쪽이 승리': 'The first to 5 points wins',
  '내 채 옮기기': 'Move paddle',
  'AI보다 먼저 5점 내기': 'Score 5 points before the AI does',

  // Go (Baduk)
  바둑: 'Go (Baduk)',
  '집을 많이 지으면 이기는 바둑. 19줄 정식 판부터 9줄 빠른 판까지':
    'Surround the most territory, from a quick 9×9 to the full 19×19',
  '둘 곳을 탭하면 미리보기(누른 채 끌면 위치 조정), 같은 곳을 한 번 더 탭하면 착수해요. 흑이 먼저 두고, AI와 할 때는 흑 · 백을 고를 수 있어요':
    'Tap a point to preview (hold and drag to adjust), then tap it again to play. Black goes first; against the AI you can pick either color',
  '상대 돌을 둘러싸 숨 쉴 곳을 모두 막으면 따내요. 자충수와 바로 되따내는 패는 둘 수 없어요':
    "Fill all the liberties of enemy stones to capture them. Suicide and retaking a ko at once aren't allowed",
  '둘 다 연속으로 통과하면 끝. 집 + 따낸 돌이 많은 쪽이 승리 (백은 덤 6.5집)':
    'Two passes in a row end the game. Most territory + captures wins (White gets 6.5 komi)',
  '나(흑) vs AI(백)': 'You (Black) vs AI (White)',
  '집 + 따낸 돌이 더 많기 (한국식 계가, 덤 6.5)': 'Most territory + captures (Korean scoring, komi 6.5)',
  '흑 vs 백': 'Black vs White',
  '폰 하나로 번갈아 두세요. 흑이 먼저 둬요': 'Take turns on one phone. Black plays first',
  '9줄': '9×9',
  '13줄': '13×13',
  '19줄': '19×19',
  '19줄이 정식 바둑판이에요. 판 크기마다 전적과 랭킹이 따로 기록돼요 (온라인도 고른 판 크기로 상대를 찾아요)':
    "19×19 is the full-size board. Each board size has its own record and ranking (online, you're matched on the size you pick)",
  '내 돌': 'Your stones',
  '흑 (먼저)': 'Black (first)',
  '백 (나중 · 덤 6.5)': 'White (second · komi 6.5)',
  '흑이 먼저 둬요': 'Black plays first',
  'AI가 흑으로 먼저 두고, 나는 백이에요 (백은 덤 6.5집을 받아요)':
    'The AI plays first as Black and you play White (White gets 6.5 points of komi)',

  // Chess
  체스: 'Chess',
  '정식 규칙 그대로! AI와 두는 체스 한 판': 'A game of chess against the AI, by the full rules!',
  '기물을 탭하면 갈 수 있는 칸이 보여요. 그 칸을 탭하면 이동해요':
    'Tap a piece to see where it can go, then tap a square to move there',
  '캐슬링 · 앙파상 · 승진(퀸·룩·비숍·나이트 선택)까지 정식 규칙 그대로':
    'All the rules are in: castling, en passant and promotion (to a queen, rook, bishop or knight)',
  '상대 킹을 체크메이트하면 승리. 스테일메이트·3회 반복·50수·기물 부족은 무승부':
    'Checkmate the enemy king to win. Stalemate, threefold repetition, the 50-move rule and insufficient material are draws',
  '나(백) vs AI(흑)': 'You (White) vs AI (Black)',
  '상대 킹을 체크메이트하기': 'Checkmate the enemy king',
  '백 vs 흑': 'White vs Black',
  '폰 하나로 번갈아 두세요. 백이 먼저 둬요': 'Take turns on one phone. White moves first',
  백: 'White',
  흑: 'Black',
  '내 색': 'Your color',
  '백 (먼저)': 'White (first)',
  '흑 (나중)': 'Black (second)',
  '백이 먼저 둬요': 'White moves first',
  'AI가 백으로 먼저 두고, 나는 흑이에요 (내 기물이 아래에 오게 판을 돌려요)':
    'The AI moves first as White and you play Black (the board turns so your pieces are at the bottom)',

  // Checkers
  체커: 'Checkers',
  '잡을 수 있으면 반드시 잡는 대각선 보드게임': 'The diagonal classic: if you can jump, you must',
  '내 말을 탭하고 갈 칸을 탭해요. 말은 앞쪽 대각선으로 한 칸씩':
    'Tap your piece, then tap where it goes. Pieces move one square diagonally forward',
  '잡을 수 있으면 꼭 잡아야 해요. 이어서 잡을 수 있으면 계속 뛰어넘어요':
    'If you can capture, you must. Keep jumping as long as there is more to take',
  '끝 줄에 닿으면 킹! 킹은 뒤로도 움직여요. 상대가 못 움직이면 승리':
    "Reach the far row to become a king, which can also move backward. You win when your opponent can't move",
  '나(빨강) vs AI(하양)': 'You (Red) vs AI (White)',
  '상대 말을 모두 잡거나 못 움직이게 하기': "Capture or block all of your opponent's pieces",
  '빨강 vs 하양': 'Red vs White',
  '폰 하나로 번갈아 두세요. 빨강이 먼저 둬요': 'Take turns on one phone. Red moves first',
  빨강: 'Red',
  '먼저 두기': 'First move',
  '내가 먼저 (빨강)': 'Me first (Red)',
  'AI가 먼저 (나는 하양)': "AI first (I'm White)",
  '빨강이 먼저 둬요': 'Red moves first',
  'AI가 빨강으로 먼저 두고, 나는 하양이에요 (내 말이 아래에 오게 판을 돌려요)':
    'The AI moves first as Red and you play White (the board turns so your pieces are at the bottom)',

  // Backgammon
  백개먼: 'Backgammon',
  '주사위와 전략! 15개의 말을 먼저 모두 빼내세요': 'Dice and strategy! Be first to bear off all 15 checkers',
  '주사위를 굴리고, 말을 탭한 뒤 갈 칸을 탭해요. 두 눈은 따로 써요 (같은 눈이면 4번)':
    'Roll, tap a checker, then tap where it goes. Each die is its own move (doubles give you 4)',
  '상대 말이 1개뿐인 칸으로 가면 잡아요. 잡힌 말은 가운데(바)에서 다시 들어와야 해요':
    'Land on a lone enemy checker to hit it. A hit checker must re-enter from the bar in the middle',
  '15개를 모두 오른쪽 아래 내 홈에 모은 뒤 먼저 다 빼내면 승리':
    'Bring all 15 into your home board at the bottom right, then bear them off first to win',
  '나(하양) vs AI(검정)': 'You (White) vs AI (Black)',
  '15개 말을 먼저 모두 빼내기': 'Bear off all 15 checkers first',
  '하양 vs 검정': 'White vs Black',
  '폰 하나로 번갈아 주사위를 굴려요. 하양은 오른쪽 아래, 검정은 오른쪽 위로 모아요':
    'Take turns rolling on one phone. White heads for the bottom right, Black for the top right',
  하양: 'White',
  검정: 'Black',

  // Gomoku
  오목: 'Gomoku',
  '렌주룰 오목. 흑이든 백이든 다섯 알을 먼저 이으세요': 'Black or White, be first to five in a row under Renju rules',
  '놓을 곳을 탭하면 미리보기, 한 번 더 탭하면 착수해요': 'Tap a point to preview, then tap again to play',
  '가로·세로·대각선으로 5개를 먼저 이으면 승리 (흑은 정확히 5개)':
    'Be first to line up 5 across, down or diagonally (exactly 5 for Black)',
  '흑은 3-3 · 4-4 · 장목(6개 이상)을 둘 수 없어요 (× 표시) — 렌주룰. 4-3은 돼요':
    "Renju rules: Black can't play 3-3, 4-4 or an overline of 6 or more (marked ×). 4-3 is fine",
  '나 vs AI': 'You vs AI',
  '5알을 먼저 잇기 (렌주룰: 흑은 3-3 · 4-4 · 장목 금수)':
    'Get 5 in a row first (Renju rules: no 3-3, 4-4 or overline for Black)',
  '폰 하나로 번갈아 두세요. 아래쪽 사람이 먼저 둬요': 'Take turns on one phone. The player at the bottom goes first',
  먼저: 'First',
  나중: 'Second',
  규칙: 'Rules',
  렌주룰: 'Renju rules',
  '3수 교환 · 5수 2타': 'Swap opening (3-move swap · 5th move choice)',
  '흑은 3-3 · 4-4 · 장목(6목 이상)을 둘 수 없고, 정확히 5개를 이어야 이겨요. 백은 제한이 없어요':
    "Black can't play 3-3, 4-4 or an overline (6+ in a row) and needs exactly 5 to win. White has no restrictions",
  '대회 개시 규칙: 먼저 두는 사람이 3수(흑·백·흑)를 두면 상대가 흑·백을 골라요. 백이 4수를 두고, 흑이 5수 자리 두 곳을 내면 백이 하나를 골라요. 그다음은 렌주룰':
    'The tournament opening: one player places the first 3 stones (black, white, black) and the other picks a color. White plays move 4, then Black offers two points for move 5 and White picks one. Renju rules apply from there',
  '렌주룰: 내가 흑(먼저) · 3수 교환: 내가 처음 3수를 둬요':
    'Renju rules: you play Black (first) · Swap opening: you place the first 3 stones',
  '렌주룰: 내가 백(나중) · 3수 교환: AI가 처음 3수를 둬요':
    'Renju rules: you play White (second) · Swap opening: the AI places the first 3 stones',

  // Reversi
  리버시: 'Reversi',
  '상대 돌을 사이에 끼워 내 색으로 뒤집으세요': "Trap your opponent's discs to flip them to your color",
  '점으로 표시된 칸에만 둘 수 있어요': 'You can only play on the squares marked with a dot',
  '내 돌 사이에 낀 상대 돌은 전부 내 색으로 뒤집혀요': 'Every disc trapped between two of yours flips to your color',
  '더 둘 곳이 없으면 돌이 더 많은 쪽이 승리. 모서리가 핵심!':
    'When no moves are left, the most discs wins. Corners are key!',
  '나 ● : ○ AI': 'You ● : ○ AI',
  '끝났을 때 내 돌이 더 많기': 'Have more discs at the end',
  '흑 ● : ○ 백': 'Black ● : ○ White',
  '폰 하나로 번갈아 두세요. 흑(●)이 먼저 둬요': 'Take turns on one phone. Black (●) goes first',
  '흑 ●': 'Black ●',
  '백 ○': 'White ○',
  '내가 먼저 (흑)': 'Me first (Black)',
  'AI가 먼저 (나는 백)': "AI first (I'm White)",
  '흑(●)이 먼저 둬요': 'Black (●) goes first',
  'AI가 흑(●)으로 먼저 두고, 나는 백(○)이에요': 'The AI goes first as Black (●) and you play White (○)',

  // Four in a Row
  사목: 'Four in a Row',
  '칸에 떨어뜨려 4개를 먼저 이으세요': 'Drop your discs and be first to line up four',
  '원하는 줄을 탭하면 맨 아래로 떨어져요': 'Tap a column and your disc drops to the bottom',
  '가로·세로·대각선으로 4개를 먼저 이으면 승리': 'Be first to line up 4 across, down or diagonally to win',
  '노랑이 먼저 둬요. 먼저 둘지 나중에 둘지 고를 수 있어요. 상대의 3연결을 조심하세요':
    "Yellow goes first, and you can choose to go first or second. Watch out for your opponent's three in a row",
  '그 줄에 넣기': 'Drop in that column',
  '나(노랑) vs AI': 'You (Yellow) vs AI',
  '가로·세로·대각선 4개를 먼저 잇기': 'Line up 4 across, down or diagonally first',
  '노랑 vs 분홍': 'Yellow vs Pink',
  '폰 하나로 번갈아 떨어뜨려요. 노랑이 먼저예요': 'Take turns dropping discs on one phone. Yellow goes first',
  노랑: 'Yellow',
  분홍: 'Pink',
  '내가 먼저': 'Me first',
  'AI가 먼저': 'AI first',
  '내가 노랑(먼저)이에요': 'You play Yellow and go first',
  'AI가 노랑(먼저) · 내가 분홍이에요': 'The AI goes first as Yellow · you play Pink',

  // Tic-Tac-Toe
  틱택토: 'Tic-Tac-Toe',
  '표시가 3개까지만 남는 틱택토. 사라지는 순서를 읽으세요':
    'Only your last 3 marks stay. Keep track of which vanishes next',
  '빈 칸을 탭해서 내 표시(X)를 놓아요. AI와 할 때는 당신이 먼저!':
    'Tap an empty square to place your mark (X). Against the AI, you go first!',
  '각자 3개까지만! 4번째를 두면 내 가장 오래된 표시가 사라져요':
    'Only 3 marks each! Place a 4th and your oldest one vanishes',
  '가로·세로·대각선 3칸을 먼저 이으면 승리 · 60수 안에 아무도 못 이으면 무승부. 깜빡이는 표시가 다음에 사라질 표시예요':
    'Get 3 in a row across, down or diagonally to win · no line in 60 moves is a draw. The blinking mark is the next to vanish',
  '그 칸에 두기': 'Play that square',
  '가로·세로·대각선 3칸을 먼저 잇기 (각자 3개까지)': 'Get 3 in a row first (only 3 marks each)',
  '폰 하나로 번갈아 두세요. 각자 3개까지만 남고, 먼저 두는 사람은 판마다 바뀌어요':
    'Take turns on one phone. Only 3 marks each stay, and you take turns going first',

  // Yut Nori
  윷놀이: 'Yut Nori',
  '윷을 던져 말을 모두 먼저 내보내세요. AI나 친구 2~4명과 함께':
    'Throw the sticks and race your pieces home. 2–4 players, AI or friends',
  '윷 던지기를 누르고, 움직일 말을 탭한 뒤 도착할 칸을 탭해요. 윷 · 모가 나오거나 말을 잡으면 한 번 더':
    'Throw the sticks, tap a piece, then tap where it lands. Throw again after a Yut, a Mo or a capture',
  '모서리나 가운데에 딱 멈추면 다음에 지름길로 가요 (모서리에서는 바깥길도 고를 수 있어요). 내 말끼리 만나면 업어서 함께 움직여요':
    'Stop exactly on a corner or the center to take a shortcut next (from a corner you can also keep to the outer path). Your pieces stack when they meet and move as one',
  '말을 모두 참먹이 밖으로 먼저 내보내면 승리 (2인은 말 4개 · 3~4인은 3개)':
    'Be first to bring all your pieces past the Finish (4 pieces each with 2 players, 3 each with 3–4)',
  '윷 던지기': 'Throw the sticks',
  '말을 모두 먼저 내보내기 (1등)': 'Be first to bring all your pieces home',
  인원: 'Players',
  '2인': '2 players',
  'AI와 하기는 나 + AI (2인 · 3인 · 4인). 인원마다 전적과 랭킹이 따로 기록돼요':
    "It's you plus AI opponents (2, 3 or 4 players). Each player count has its own record and ranking",
  개인전: 'Free-for-all',
  '인원 칸(2인 · 3인 · 4인)대로 각자 겨뤄요 · 전적과 랭킹에 기록돼요':
    'Everyone for themselves, with the player count you picked · counts toward your record and ranking',
  '나 + AI 팀원 vs AI 2명 (인원 칸과 상관없이 4명) · 같은 편은 말 4개를 함께 쓰고 번갈아 던져요 · 친선이라 기록되지 않아요':
    "You + an AI teammate vs 2 AIs (always 4 players) · teammates share 4 pieces and take turns throwing · a friendly, so it isn't recorded",
} satisfies EnDictionary;
