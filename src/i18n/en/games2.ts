import type { EnDictionary } from '../dictionary.ts';

// The puzzle, card and reflex games, with the puzzles' hints.

export default {
  // Numbers with a particle or a unit
  '{0}쌍': '{0} pairs',
  쉬움: 'Easy',
  보통: 'Normal',
  어려움: 'Hard',

  // What the logic puzzles share
  '클리어 시간이 빠른 순 (오늘의 문제를 처음 풀 때만 · 힌트 1번마다 +30초)':
    'Fastest solve first (first solve of the daily puzzle only · +30 s per hint)',
  문제: 'Puzzle',
  '오늘의 문제': 'Daily puzzle',
  '새 문제 (연습)': 'New puzzle (practice)',
  '하루 한 문제 · 모두 같은 문제예요. 처음 푼 기록만 랭킹에 오르고, 나갔다 와도 이어서 풀어요':
    'One puzzle a day, the same for everyone. Only your first solve is ranked, and you can leave and pick up where you left off',
  '풀 때마다 새 문제가 나와요. 연습이라 기록은 남지 않아요':
    "A fresh puzzle every time. It's practice, so nothing is recorded",

  // Sudoku
  스도쿠: 'Sudoku',
  '가로 · 세로 · 3×3 칸마다 1부터 9까지 한 번씩': '1 to 9, once in every row, column and 3×3 box',
  '빈칸을 누르고 아래 숫자를 눌러 채워요. 가로줄 · 세로줄 · 3×3 칸마다 1~9가 한 번씩 들어가야 해요':
    'Tap an empty cell, then a number below. Every row, column and 3×3 box needs each of 1–9 exactly once',
  '메모를 켜면 들어갈 수 있는 숫자를 칸에 작게 적어 둘 수 있어요':
    'Turn on Notes to pencil in the numbers that could go in a cell',
  '힌트는 답 대신 그 칸에 그 숫자만 들어가는 이유를 알려 줘요 (1번마다 +30초)':
    "A hint doesn't just give the answer: it explains why only that number fits (+30 seconds each)",
  '숫자 넣기': 'Enter a number',
  방향키: 'Arrow keys',
  '칸 옮기기': 'Move between cells',
  지우기: 'Erase',
  메모: 'Notes',
  '쉬움: 들어갈 곳이 하나뿐인 칸만 찾으면 돼요 · 보통: 줄 겹침 · 짝 같은 기술이 필요해요 · 어려움: 숨은 짝 · X-윙까지':
    'Easy: singles are all you need · Normal: needs locked candidates and pairs · Hard: up to hidden pairs and X-Wings',

  // Nonogram
  네모로직: 'Nonogram',
  '숫자 단서로 칸을 칠해 숨은 그림을 완성하세요': 'Fill in cells from number clues to reveal a hidden picture',
  '줄 옆의 숫자는 그 줄에서 이어 칠한 칸 묶음의 길이예요. 묶음 사이는 한 칸 이상 비어요':
    'The numbers by each line are the lengths of its runs of filled cells, with at least one empty cell between runs',
  '칸을 눌러 칠하고, 끌면 한 줄을 이어 칠해요. X 표시로 빈칸을 적어 둘 수 있어요':
    'Tap a cell to fill it, or drag to fill along a line. Mark empty cells with an X',
  '힌트는 어느 줄의 단서로 어떤 칸이 정해지는지 알려 줘요 (1번마다 +30초)':
    "A hint shows which line's clue settles which cells (+30 seconds each)",
  'X 표시 (칠하기 모드일 때)': 'Mark an X (in fill mode)',
  '오늘의 문제는 직접 그린 그림이에요 · 판 크기마다 기록과 랭킹이 따로예요':
    'Daily puzzles are hand-drawn pictures · each board size has its own record and ranking',

  // Bridges
  '다리 잇기': 'Bridges',
  '섬의 숫자만큼 다리를 놓아 모든 섬을 하나로 이으세요': 'Give each island its number of bridges and link them all',
  '섬을 누른 뒤 이을 섬을 누르면 다리가 놓여요(0 → 1 → 2개). 섬에서 그 방향으로 끌어도 돼요':
    'Tap one island, then another, to build a bridge (0 → 1 → 2). You can also drag from an island',
  '다리는 가로 · 세로로만, 서로 엇갈리지 않게, 두 섬 사이에는 두 개까지 놓아요':
    'Bridges run only across or down and never cross. Two islands can share up to two',
  '섬마다 숫자만큼 다리를 놓고 모든 섬이 하나로 이어지면 완성 (다리를 누르면 하나 빠져요)':
    "Match every island's number and link them all together to finish (tap a bridge to remove one)",
  '쉬움 7×7 섬 9개 · 보통 9×9 섬 15개(고립 막기 필요) · 어려움 10×12 섬 24개(놓아 보며 따지기 필요)':
    'Easy: 7×7, 9 islands · Normal: 9×9, 15 islands (avoid cutting groups off) · Hard: 10×12, 24 islands (needs what-if reasoning)',

  // Light Up
  '불빛 채우기': 'Light Up',
  '전구를 놓아 어두운 칸을 모두 밝히세요': 'Place bulbs to light up every dark cell',
  '흰 칸을 누르면 전구 → 점(전구 없음 표시) → 빈칸 순서로 바뀌어요':
    'Tap a white cell to cycle bulb → dot (no bulb here) → empty',
  '전구는 가로 · 세로로 벽에 막힐 때까지 빛을 비춰요. 모든 흰 칸이 밝아지면 완성':
    'A bulb lights its row and column as far as the next wall. Light every white cell to finish',
  '전구끼리 서로 비추면 안 되고, 숫자 벽 바로 옆에는 그 수만큼 전구를 둬요':
    "Bulbs can't shine on each other, and a numbered wall needs exactly that many bulbs beside it",
  '어려움은 전구를 놓아 보며 따지는 추론이 필요해요 · 판 크기마다 기록과 랭킹이 따로예요':
    'The biggest board needs what-if reasoning · each board size has its own record and ranking',

  // Circuit Connect
  '회로 연결': 'Circuit Connect',
  '칸을 돌려 모든 칸에 전기가 흐르게 이으세요': 'Rotate the tiles until power reaches every one',
  '칸을 누르면 시계 방향으로 90도씩 돌아가요. 길게 누르면 잠가서 실수로 돌리지 않게 해요':
    "Tap a tile to turn it 90° clockwise. Press and hold to lock it so you don't turn it by accident",
  '가운데 전원과 이어진 칸에 불이 들어와요. 모든 칸에 불이 들어오면 완성':
    'Tiles connected to the power source in the center light up. Light them all to finish',
  '선이 판 밖으로 나가거나 고리(동그랗게 도는 길)가 생기면 안 돼요': "Wires can't run off the board or form a loop",
  되돌리기: 'Undo',
  힌트: 'Hint',
  '판 크기': 'Board size',
  '최소 회전 수(정답까지 꼭 필요한 회전)도 함께 보여 줘요 · 판 크기마다 기록과 랭킹이 따로예요':
    'Also shows the fewest turns that solve the puzzle · each board size has its own record and ranking',

  // Block Drop
  '블록 낙하': 'Block Drop',
  '떨어지는 블록으로 가로줄을 채워 지우세요': 'Fill rows with falling blocks to clear them',
  '보드를 좌우로 드래그하면 이동, 아래로 드래그하면 빠르게 내려요':
    'Drag left or right to move, and down to drop faster',
  '보드를 탭하면 회전, 아래로 휙 쓸면 바로 떨어뜨려요': 'Tap the board to rotate, and flick down to drop instantly',
  '하단 버튼으로도 조작할 수 있어요. 10줄마다 레벨이 올라가요':
    'You can also use the buttons below. The level goes up every 10 lines',
  옮기기: 'Move',
  '빨리 내리기': 'Soft drop',
  돌리기: 'Rotate',
  '바로 내리기': 'Hard drop',
  '시작 속도': 'Starting speed',
  '레벨 1부터': 'Level 1',
  '레벨 5부터': 'Level 5',
  '레벨 10부터': 'Level 10',
  '높은 레벨에서 시작할수록 빨리 떨어지지만 줄 점수도 커요 — 시작 속도마다 최고 기록과 랭킹이 따로예요':
    'Higher levels fall faster, but lines are worth more — each starting speed has its own best score and ranking',

  // 2048
  '같은 숫자를 합쳐서 더 큰 숫자를 만드세요': 'Merge matching numbers to make bigger ones',
  '스와이프하면 모든 타일이 그 방향으로 밀려요': 'Swipe to slide all the tiles that way',
  '같은 숫자끼리 부딪히면 하나로 합쳐져요': 'Two tiles with the same number merge into one',
  '더 이상 움직일 수 없으면 끝': 'The game ends when you have no moves left',
  밀기: 'Slide',
  '칸이 적을수록 어려워요 — 판 크기마다 최고 기록과 랭킹이 따로예요':
    'Smaller boards are harder — each board size has its own best score and ranking',

  // Minesweeper
  지뢰찾기: 'Minesweeper',
  '숫자를 단서로 지뢰를 피해 모든 칸을 여세요': "Use the numbers to open every cell that isn't a mine",
  '탭하면 칸이 열려요. 첫 칸은 항상 안전해요': 'Tap a cell to open it. The first one is always safe',
  '길게 누르거나 깃발 모드로 지뢰에 깃발을 꽂아요. 숫자를 누르면 주변을 한 번에 열어요':
    'Press and hold, or use flag mode, to flag a mine. Tap a number to open all the cells around it',
  '숫자는 주변 8칸의 지뢰 수. 중급·고급은 두 손가락으로 확대할 수 있어요':
    'A number counts the mines in the 8 cells around it. On Intermediate and Expert you can pinch to zoom',
  '오른쪽 클릭': 'Right-click',
  '깃발 꽂기 · 빼기': 'Place or remove a flag',
  초급: 'Beginner',
  중급: 'Intermediate',
  고급: 'Expert',
  '초급 9×9 지뢰 10 · 중급 16×16 지뢰 40 · 고급 16×30 지뢰 99':
    'Beginner: 9×9, 10 mines · Intermediate: 16×16, 40 mines · Expert: 16×30, 99 mines',

  // Mental Math
  '암산 챌린지': 'Mental Math',
  '60초 동안 암산 문제를 최대한 많이 푸세요': 'Solve as many problems as you can in 60 seconds',
  '네 개의 보기 중 정답을 탭해요': 'Tap the right answer out of four',
  '연속으로 맞히면 보너스 점수가 붙어요': 'Answer correctly in a row for bonus points',
  '틀리면 3초가 줄어요. 갈수록 문제가 어려워져요': 'A wrong answer costs 3 seconds. The problems keep getting harder',
  '보기 고르기 (왼쪽 위부터)': 'Pick an answer (from the top left)',
  '쉬움: 한 자리 덧셈·뺄셈과 구구단까지 · 보통: 점점 어려워져요 · 어려움: 두 자리부터 시작해서 더 빨리 어려워져요':
    'Easy: one-digit sums and times tables · Normal: gets harder as you go · Hard: starts with two digits and ramps up faster',

  // Memory Match
  '짝 맞추기': 'Memory Match',
  '같은 그림 카드 두 장을 찾아 뒤집으세요': 'Flip the cards to find matching pairs',
  '카드를 두 장씩 뒤집어 같은 그림을 찾아요': 'Flip two cards at a time to find a match',
  '틀리면 다시 뒤집히니 위치를 기억해 두세요': "Cards that don't match flip back, so remember where they are",
  '제한 시간 안에 모든 짝을 찾아요 (보통: 60초에 8쌍). 빠를수록 높은 순위!':
    'Find every pair before time runs out (Normal: 8 pairs in 60 seconds). The faster you are, the higher you rank!',
  '남은 시간': 'Time left',
  '카드 수': 'Cards',
  '6쌍: 60초 · 8쌍: 60초 · 12쌍: 90초 — 카드 수마다 최고 기록과 랭킹이 따로예요':
    '6 pairs: 60 s · 8 pairs: 60 s · 12 pairs: 90 s — each size has its own best time and ranking',

  // Color Memory
  '컬러 메모리': 'Color Memory',
  '빛나는 순서를 기억하고 그대로 따라 누르세요': 'Remember the order of the lights and repeat it',
  '색이 빛나는 순서를 잘 봐 두세요': 'Watch the order in which the colors light up',
  '같은 순서대로 버튼을 눌러요': 'Press the buttons in the same order',
  '라운드마다 하나씩 길어져요. 몇 라운드까지 갈 수 있을까요?': 'Each round adds one more step. How far can you go?',
  '그 번호의 버튼': 'Press that button',
  '쉬움: 4색 · 천천히 · 보통: 4색 · 어려움: 6색 · 빠르게 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: 4 colors, slow · Normal: 4 colors · Hard: 6 colors, fast — each difficulty has its own best score and ranking',

  // Apple 10
  '사과 게임': 'Apple 10',
  '합이 10이 되게 사과를 묶어 지우세요': 'Box up apples that add up to 10 to clear them',
  '사과 위를 네모로 끌어 묶어요': 'Drag a box over the apples',
  '묶은 숫자를 더해 정확히 10이면 사과가 없어져요': 'If the numbers inside add up to exactly 10, the apples disappear',
  '제한 시간 안에 최대한 많이 지우세요. 사과 하나가 1점이에요':
    'Clear as many as you can before time runs out. Each apple is worth 1 point',
  '제한 시간': 'Time limit',
  '3분': '3 min',
  '2분': '2 min',
  '1분 30초': '1 min 30 s',
  '제한 시간마다 최고 기록과 랭킹이 따로예요': 'Each time limit has its own best score and ranking',

  // Block Puzzle
  '블록 퍼즐': 'Block Puzzle',
  '조각을 판에 놓아 가로 · 세로 줄을 채워 지우세요': 'Place pieces to fill rows and columns and clear them',
  '아래 조각을 끌어다 8×8 판의 빈칸에 놓아요': 'Drag a piece from below onto empty cells of the 8×8 board',
  '가로줄이나 세로줄이 가득 차면 그 줄이 지워져요': 'A full row or column is cleared',
  '세 조각 가운데 놓을 수 있는 곳이 하나도 없으면 끝': 'The game ends when none of your three pieces fits',
  '쉬움: 작은 조각이 많이 나와요 · 어려움: 큰 조각이 자주 나와요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: lots of small pieces · Hard: big pieces come often — each difficulty has its own best score and ranking',

  // Watermelon Merge
  '수박 만들기': 'Watermelon Merge',
  '같은 과일을 합쳐 더 큰 과일, 마지막엔 수박을 만드세요':
    'Merge matching fruit into bigger fruit, all the way to a watermelon',
  '좌우로 끌어 떨어뜨릴 자리를 정하고, 손을 떼면 과일이 떨어져요':
    'Drag left or right to aim, and let go to drop the fruit',
  '같은 과일끼리 닿으면 한 단계 큰 과일로 합쳐져요':
    'Two of the same fruit merge into the next size up when they touch',
  '과일이 상자 위 점선을 넘은 채로 2초가 지나면 끝': "It's over if fruit stays above the dotted line for 2 seconds",
  '떨어뜨릴 자리 옮기기': 'Aim',
  떨어뜨리기: 'Drop',
  점수전: 'Score attack',
  기록전: 'Time attack',
  '점수전: 상자가 넘칠 때까지 점수를 쌓아요 · 기록전: 첫 수박까지 걸린 시간을 겨뤄요 (빠를수록 1위) — 방식마다 최고 기록과 랭킹이 따로예요':
    'Score attack: score until the box overflows · Time attack: race to your first watermelon (fastest wins) — each mode has its own best and ranking',
  '수박을 가장 빨리 만든 순': 'Fastest watermelon first',

  // Number Slide
  '숫자 밀기': 'Number Slide',
  '숫자 판을 밀어 1부터 차례대로 맞추세요': 'Slide the tiles until the numbers are in order',
  '빈칸과 같은 줄에 있는 숫자를 탭하면 빈칸 쪽으로 밀려요 (여러 칸도 한 번에)':
    'Tap a tile in line with the gap to slide it over (several tiles can move at once)',
  '1부터 차례대로 맞추고 오른쪽 아래를 비우면 완성':
    'Put the numbers in order from 1, with the gap at the bottom right, to finish',
  '판이 뜨고 3초 뒤부터 시간이 흘러요. 빠를수록 좋은 기록':
    'The clock starts 3 seconds after the board appears. Faster is better',
  '3×3: 1~8 · 4×4: 1~15 · 5×5: 1~24 — 판 크기마다 최고 기록과 랭킹이 따로예요':
    '3×3: 1–8 · 4×4: 1–15 · 5×5: 1–24 — each board size has its own best time and ranking',

  // Solitaire
  카드놀이: 'Solitaire',
  '누구나 아는 그 카드놀이! 모든 카드를 무늬별로 A부터 K까지 올리세요':
    'The classic everyone knows! Build every suit from A to K',
  '왼쪽 위 더미를 누르면 카드를 넘겨요. 빈 줄에는 K만 놓을 수 있어요':
    'Tap the stock at the top left to draw cards. Only a K can go on an empty column',
  '무늬별로 A부터 K까지 위 4칸에 모두 올리면 클리어. 빠를수록 높은 순위!':
    'Build every suit from A to K on the 4 foundations to win. The faster you are, the higher you rank!',
  '카드 넘기기': 'Draw from the stock',
  넘기기: 'Cards per draw',
  '1장 넘기기': 'Draw 1',
  '3장 넘기기': 'Draw 3',
  '1장: 더미를 한 장씩 넘겨요 · 3장: 세 장씩 넘기고 맨 위 한 장만 쓸 수 있어요':
    'Draw 1: turn one card at a time · Draw 3: turn three at a time and play only the top one',

  // Spider Solitaire
  '스파이더 카드놀이': 'Spider Solitaire',
  '같은 무늬로 K부터 A까지 모아 모든 카드를 치우세요': 'Build runs from K to A in one suit to clear every card',
  '카드를 끌어서 숫자가 1 큰 카드 위에 놓아요. 탭하면 알맞은 자리로 자동으로 가요':
    'Drag a card onto one that is one rank higher. Tap a card to send it where it fits',
  '같은 무늬로 이어진 카드는 한꺼번에 옮길 수 있어요. K~A 한 무늬를 모으면 치워져요':
    'Cards in sequence and of one suit move together. A full K–A run of one suit is cleared',
  '오른쪽 아래 카드 더미를 누르면 10장을 새로 나눠요 (빈 줄이 없어야 해요)':
    'Tap the stock at the bottom right to deal 10 more cards (no column may be empty)',
  '카드 나누기': 'Deal cards',
  점수: 'Score',
  '무늬 수': 'Suits',
  '1벌': '1 suit',
  '2벌': '2 suits',
  '4벌': '4 suits',
  '1벌: 스페이드만 · 2벌: 스페이드·하트 · 4벌: 네 무늬 모두 (어려움)':
    '1 suit: spades only · 2 suits: spades and hearts · 4 suits: all of them (hard)',
  '클리어했을 때 점수가 높은 순 (500점에서 이동마다 -1, 한 묶음마다 +100)':
    'Highest winning score first (start at 500, −1 per move, +100 per run)',

  // FreeCell
  프리셀: 'FreeCell',
  '빈칸을 잘 써서 모든 카드를 무늬별로 올리세요': 'Use the free cells wisely to build up every suit',
  '카드를 끌어서 색이 다르고 숫자가 1 큰 카드 위에 놓아요. 탭하면 알맞은 자리로 가요':
    'Drag a card onto one of the opposite color and one rank higher. Tap a card to send it where it fits',
  '왼쪽 위 빈칸(쉬움 4개 · 어려움 3개)에는 아무 카드나 한 장씩 잠시 둘 수 있어요':
    'Each free cell at the top left (4 on Easy, 3 on Hard) can hold any one card',
  '무늬별로 A부터 K까지 오른쪽 위에 모두 올리면 클리어. 빠를수록 높은 순위!':
    'Build every suit from A to K at the top right to win. The faster you are, the higher you rank!',
  빈칸: 'Free cells',
  '빈칸 4개': '4 free cells',
  '빈칸 3개': '3 free cells',
  '빈칸 4개: 기본 규칙이에요 · 빈칸 3개: 한 번에 옮길 수 있는 장수도 줄어요':
    '4 free cells: the standard rules · 3 free cells: you can also move fewer cards at once',

  // Hearts
  하트: 'Hearts',
  '벌점 카드를 피해 가장 낮은 점수로 이기세요': 'Avoid the penalty cards and win with the lowest score',
  '낸 무늬가 있으면 같은 무늬를 내요. 가장 높은 카드를 낸 사람이 그 판을 가져가요':
    'Follow suit if you can. The highest card of the suit led takes the trick',
  '하트 1장 1점, 스페이드 Q 13점 — 벌점이에요. 26점을 모두 가져가면 남들이 26점!':
    'Each heart costs 1 point and the queen of spades 13. Take all 26 and everyone else gets 26 instead!',
  '누가 100점이 되면 끝. 점수가 가장 낮은 사람이 승리해요':
    'The game ends when someone reaches 100 points. The lowest score wins',
  '내 점수': 'Your score',
  '100점이 넘는 사람이 나왔을 때 가장 낮은 점수': 'Have the lowest score when someone reaches 100',

  // Spades
  스페이드: 'Spades',
  '맞은편 친구와 한 팀! 부른 만큼 정확히 가져오세요': 'Team up with the player across from you and make your bid!',
  '나와 맞은편(북쪽)이 한 팀. 판마다 몇 판을 가져올지 불러요 (0 = 닐)':
    "You and North are partners. Each hand, bid how many tricks you'll take (0 = nil)",
  '낸 무늬를 따라 내요. 없으면 스페이드(으뜸패)로 이길 수 있어요':
    "Follow suit if you can. If you can't, a spade (trump) can win the trick",
  '부른 만큼 가져오면 ×10점, 못 가져오면 감점. 먼저 500점이면 승리':
    'Make your bid for 10 points a trick, or lose points if you fall short. First to 500 wins',
  '우리 팀 : 상대 팀': 'Us : Them',
  '우리 팀이 먼저 500점 만들기': 'Be the first team to 500 points',

  // Mahjong Solitaire
  마작: 'Mahjong Solitaire',
  '같은 그림의 패 두 개를 짝지어 모두 치우세요': 'Pair up matching tiles to clear the board',
  '같은 그림의 패 두 개를 차례로 탭하면 사라져요': 'Tap two matching tiles to remove them',
  '위에 다른 패가 없고, 왼쪽이나 오른쪽이 비어 있는 패만 고를 수 있어요':
    'You can only pick a tile with nothing on top and its left or right side free',
  '꽃(梅蘭菊竹)끼리, 계절(春夏秋冬)끼리는 그림이 달라도 짝이 돼요. 패를 모두 치우면 클리어':
    'Any two flowers (梅蘭菊竹) match, and so do any two seasons (春夏秋冬). Clear every tile to win',
  시간: 'Time',
  '쉬움 72패': 'Easy (72)',
  '보통 144패': 'Normal (144)',
  '어려움 144패': 'Hard (144)',
  '쉬움: 작은 피라미드 · 보통: 거북이 · 어려움: 거북이 + 힌트 없음 · 막힌 패 표시 없음 · 섞기 +60초':
    'Easy: small pyramid · Normal: turtle · Hard: turtle with no hints, no shading of blocked tiles and +60 s per shuffle',
  '클리어 시간이 빠른 순 (섞기 1번마다 +30초 · 어려움은 +60초)':
    'Fastest clear first (+30 s per shuffle · +60 s on Hard)',

  // Beat Tap
  '비트 탭': 'Beat Tap',
  '비트에 맞춰 떨어지는 노트를 탭하세요': 'Tap the falling notes to the beat',
  '노트가 판정선에 닿는 순간 그 줄을 탭해요': 'Tap a lane just as its note reaches the line',
  '여러 손가락으로 동시에 탭할 수 있어요': 'You can tap with several fingers at once',
  '놓치면 체력이 줄어요. 60초 곡을 끝까지 버텨 보세요':
    'Missed notes drain your health. Try to last the whole 60-second song',
  '네 줄 치기': 'Hit the four lanes',
  '쉬움: 노트가 적고 천천히 떨어져요 · 어려움: 노트가 많고(동시 노트 포함) 빨리 떨어져요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: fewer, slower notes · Hard: more and faster notes, with chords — each difficulty has its own best score and ranking',

  // Mole Bop
  '두더지 잡기': 'Mole Bop',
  '30초 동안 튀어나오는 두더지를 잡으세요': 'Bop the moles as they pop up for 30 seconds',
  '두더지가 올라오면 재빨리 탭! 10점': 'Tap a mole as soon as it pops up for 10 points!',
  '황금 두더지는 30점': 'Golden moles are worth 30 points',
  '폭탄을 누르면 시간이 3초 줄어요': 'Hit a bomb and you lose 3 seconds',
  '쉬움: 오래 머물고 폭탄이 적어요 · 어려움: 짧게 머물고 폭탄 · 동시 출현이 많아요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: moles linger, few bombs · Hard: moles duck fast, more bombs and more at once — each difficulty has its own best score and ranking',

  // Odd Color Out
  '다른 색 찾기': 'Odd Color Out',
  '딱 하나 색이 다른 칸을 찾아 탭하세요': 'Find and tap the one tile with a different color',
  '비슷한 색 사이에서 딱 하나 다른 칸을 찾아요': 'Spot the one tile that differs from all the others',
  '맞힐 때마다 칸은 많아지고 색 차이는 줄어들어요': 'Each right answer brings more tiles and closer colors',
  '틀리면 3초가 줄어요. 60초 안에 최대한 많이!': 'A miss costs 3 seconds. Find as many as you can in 60 seconds!',
  라운드: 'Round',
  '쉬움: 칸이 천천히 늘고 색 차이가 커요 · 어려움: 칸이 더 많아지고 색 차이가 더 작아져요':
    'Easy: the grid grows slowly and colors differ more · Hard: more tiles and closer colors',

  // Reaction Time
  반응속도: 'Reaction Time',
  '화면이 초록색으로 바뀌는 순간 탭하세요': 'Tap the moment the screen turns green',
  '빨간 화면에서 기다리다가': 'Wait while the screen is red',
  '초록색으로 바뀌면 최대한 빨리 탭!': 'When it turns green, tap as fast as you can!',
  '미리 누르면 그 라운드는 다시 해요. 총 5라운드': 'Tap too early and you redo that round. There are 5 rounds',
  누르기: 'Tap',

  // Number Touch
  '숫자 터치': 'Number Touch',
  '1부터 끝 숫자까지 순서대로 빠르게 터치하세요': 'Tap the numbers in order as fast as you can',
  '1부터 끝 숫자까지 순서대로 탭해요 (보통은 25까지)': 'Tap from 1 to the last number in order (up to 25 on Normal)',
  '시작하면 몇 초 동안 숫자 위치를 외울 수 있어요 (4×4 5초 · 5×5 4초 · 6×6 3초). 그다음 시간이 흘러요':
    'You get a few seconds to memorize the board (5 on 4×4, 4 on 5×5, 3 on 6×6), then the clock starts',
  '틀린 숫자를 누르면 1초 벌칙': 'A wrong number adds a 1-second penalty',
  '4×4: 1~16 · 5×5: 1~25 · 6×6: 1~36 — 판 크기마다 최고 기록과 랭킹이 따로예요':
    '4×4: 1–16 · 5×5: 1–25 · 6×6: 1–36 — each board size has its own best time and ranking',

  // Splash Garden
  '물총 꽃밭전': 'Splash Garden',
  '물총을 쏘며 가운데 꽃밭을 차지하는 3:3 팀전': 'A 3v3 water fight for the flower bed in the middle',
  '왼쪽을 끌면 움직여요. 오른쪽을 탭하면 가까운 적에게 쏘고, 끌면 그쪽으로 계속 쏴요 (PC: WASD · 마우스 클릭 · 스페이스)':
    'Drag on the left to move. On the right, tap to shoot at the nearest enemy or drag to keep firing that way (PC: WASD · click · Space)',
  '가운데 꽃밭에 우리 팀만 있으면 꽃이 피어요. 먼저 100%를 채우거나 2분 30초 뒤 더 많이 피운 팀이 승리':
    'Flowers bloom while only your team is in the flower bed. Reach 100% first, or be ahead after 2 minutes 30 seconds, to win',
  '물을 맞히면 소나기가 충전돼요. 덤불에 숨으면 가까이 오기 전엔 안 보여요':
    "Hits charge your Downpour. Hide in a bush and enemies can't see you until they're close",
  '꽃밭을 먼저 100% 피우기 (2분 30초 뒤에는 더 많이 피운 팀)':
    'Bring the flower bed to 100% first (or be ahead after 2 min 30 s)',
  '내 캐릭터': 'Your character',
  도토리: 'Dotori',
  송송: 'Songsong',
  포롱: 'Porong',
  '다람쥐 도토리: 물방울을 빠르게 연사해요 · 소나기: 물방울 연발':
    'Dotori the squirrel: rapid-fire droplets · Downpour: a burst of droplets',
  '고슴도치 송송: 울타리 너머로 터지는 물풍선 · 튼튼해요 · 소나기: 물풍선 비':
    'Songsong the hedgehog: lobs water balloons over fences · sturdy · Downpour: a rain of balloons',
  '토끼 포롱: 멀리까지 쏘는 분무기 · 빠르지만 약해요 · 소나기: 꿰뚫는 물줄기':
    'Porong the rabbit: a long-range sprayer · fast but fragile · Downpour: a piercing jet',

  // Drift Racing
  '질주 레이싱': 'Drift Racing',
  '드리프트로 부스트를 모아 AI 차들을 제치고 1등으로 들어오세요':
    'Drift to charge your boost, pass the AI cars and finish first',
  '화면 왼쪽 · 오른쪽을 누르면 그쪽으로 꺾어요 · 가속은 저절로 · 양쪽을 함께 누르면 브레이크 (PC: ← → · ↓)':
    'Press the left or right of the screen to steer · you accelerate automatically · press both sides to brake (PC: ← → · ↓)',
  '빠를 때 한쪽을 꾹 누르고 있으면 드리프트 · 손을 떼면 부스트 (오래 미끄러질수록 세져요)':
    'Hold one side at speed to drift · let go to boost (the longer the slide, the stronger the boost)',
  '3바퀴를 가장 빨리 · 잔디는 느리고 노란 화살표 판은 부스트':
    'Finish 3 laps as fast as you can · grass slows you down and yellow arrows boost you',
  '꺾기 (꾹 누르면 드리프트)': 'Steer (hold to drift)',
  브레이크: 'Brake',
  '쉬움: 넓은 공원 코스 · 느긋한 AI · 어려움: 좁은 산길 코스 · 빠른 AI — 난이도마다 코스와 기록 · 랭킹이 따로예요':
    'Easy: wide park track, relaxed AI · Hard: narrow mountain track, fast AI — each difficulty has its own track, record and ranking',

  // Hex
  헥스: 'Hex',
  '육각형 칸에 돌을 놓아 내 두 변을 먼저 이으세요': 'Place stones on the hexagons and link your two sides first',
  '칸을 탭하면 미리보기, 한 번 더 탭하면 놓아요': 'Tap a cell to preview, then tap again to place your stone',
  '빨강은 위 · 아래 변을, 파랑은 왼쪽 · 오른쪽 변을 먼저 이으면 승리. 비김이 없어요':
    'Red wins by linking top and bottom, Blue by linking left and right. There are no draws',
  "빨강이 먼저 둬요. 첫 수 뒤 파랑은 그 돌을 가져오는 '자리 바꾸기'를 할 수 있어요":
    'Red goes first. After the first move, Blue may "swap" and take that stone over',
  '내 색의 두 변을 돌로 먼저 잇기': 'Link the two sides of your color first',
  '빨강 vs 파랑': 'Red vs Blue',
  '폰 하나로 번갈아 둬요. 빨강이 먼저예요': 'Take turns on one phone. Red goes first',
  파랑: 'Blue',
  '판이 클수록 AI도 더 많이 생각해요 · 판 크기마다 기록과 랭킹이 따로예요':
    'The AI thinks longer on bigger boards · each board size has its own record and ranking',
  '빨강 (먼저)': 'Red (first)',
  '파랑 (나중)': 'Blue (second)',
  '빨강으로 먼저 둬요 · 위 · 아래 변을 이어요': 'You go first as Red · link top and bottom',
  'AI가 빨강으로 먼저 두고, 나는 파랑이에요 · 첫 수 뒤 자리 바꾸기를 할 수 있어요':
    'The AI goes first as Red and you play Blue · you may swap after the first move',

  // Bullet Dodge
  '총알 피하기': 'Bullet Dodge',
  '적 비행기가 쏘는 총알을 끝까지 피하세요': 'Dodge enemy fire for as long as you can',
  '화면 아무 곳이나 드래그하면 비행기가 따라 움직여요': 'Drag anywhere on the screen and your plane follows',
  '총알에 비행기 가운데 흰 점이 맞으면 끝 · 적 비행기에 부딪혀도 끝':
    "It's over if a bullet hits the white dot at your plane's center, or if you crash into an enemy",
  '총알을 아슬아슬하게 스치면 보너스 점수 · 45초마다 폭격기가 나타나요':
    'Graze bullets for bonus points · a bomber shows up every 45 seconds',
  움직이기: 'Move',
  '누르는 동안 천천히 · 정밀하게': 'Hold for slow, precise moves',
  '쉬움: 총알이 느리고 적이 천천히 나와요 · 어려움: 총알이 빠르고 처음부터 적이 많아요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: slow bullets, enemies arrive gradually · Hard: fast bullets, many enemies from the start — each difficulty has its own best score and ranking',

  // Dots and Boxes
  '점과 선': 'Dots and Boxes',
  '선을 그어 네모를 닫으면 내 땅! AI나 친구 2~4명 · 팀전까지':
    'Close a box to claim it! For 2–4 players or teams, with AI or friends',
  '이웃한 두 점 사이를 탭하면 선이 그어져요': 'Tap between two neighboring dots to draw a line',
  '네 변을 모두 닫은 사람이 그 칸을 가져가고 한 번 더 그어요':
    'Whoever closes the fourth side takes the box and draws again',
  '세 번째 변을 그으면 상대가 닫아 가요. 칸을 많이 가진 사람(팀)이 승리':
    'Draw a third side and your opponent gets the box. The player or team with the most boxes wins',
  '선을 모두 그었을 때 칸을 가장 많이 가지기': 'Own the most boxes when all lines are drawn',
  '파랑 vs 분홍': 'Blue vs Pink',
  '폰 하나로 번갈아 그어요. 칸을 닫으면 한 번 더 그어요': 'Take turns on one phone. Close a box and you draw again',
  방식: 'Mode',
  '3인': '3 players',
  '4인': '4 players',
  '팀전 2:2': 'Teams 2v2',
  '나 vs AI · AI 세기마다 전적과 랭킹에 기록돼요':
    'You vs AI · counts toward your record and ranking for each AI strength',
  '나 + AI 2명 · 친선이라 기록되지 않아요': "You + 2 AIs · a friendly, so it isn't recorded",
  '나 + AI 3명 · 친선이라 기록되지 않아요': "You + 3 AIs · a friendly, so it isn't recorded",
  '나 + AI 팀원 vs AI 2명 · 같은 편 칸을 합쳐요 · 친선이라 기록되지 않아요':
    "You + an AI teammate vs 2 AIs · teammates' boxes add up · a friendly, so it isn't recorded",

  // Janggi
  장기: 'Janggi',
  '공식 대회 규칙 그대로! 상차림부터 빅장까지 장기 한 판':
    'Korean chess by tournament rules, from the setup to bikjang!',
  '기물을 탭하면 갈 수 있는 곳이 보여요. 그곳을 탭하면 움직여요. 처음에는 한이 먼저 상차림(마 · 상 자리)을 하고 초가 나중에 차려요':
    'Tap a piece to see where it can go, then tap a point to move there. Before play, Han sets up its horses and elephants, then Cho does',
  '초가 먼저 둬요. 포는 기물 하나를 넘어 다니고 포끼리는 넘거나 잡지 못해요. 궁성 안에서는 대각선으로도 다녀요':
    "Cho moves first. A cannon must jump one piece, and can't jump or take another cannon. In the palace, pieces also move along the diagonals",
  '외통이면 승리. 빅장 · 서로 한수쉼 · 200수가 되면 남은 기물 점수(차 13 · 포 7 · 마 5 · 상 3 · 사 3 · 졸 2 · 한 덤 1.5)로 승패':
    "Checkmate wins. After bikjang (facing generals), two passes or 200 moves, points decide (chariot 13 · cannon 7 · horse 5 · elephant 3 · guard 3 · soldier 2 · Han's bonus 1.5)",
  '나(초) vs AI(한)': 'You (Cho) vs AI (Han)',
  '상대 궁을 외통으로 잡기 (빅장 · 수 제한은 기물 점수로)':
    'Checkmate the enemy general (points decide after bikjang or the move limit)',
  '초 vs 한': 'Cho vs Han',
  '폰 하나로 번갈아 두세요. 한이 먼저 상차림을 하고, 초가 먼저 둬요':
    'Take turns on one phone. Han sets up first, and Cho moves first',
  초: 's',
  한: 'Han',
  '내 진영': 'Your side',
  '초 (먼저 둠)': 'Cho (moves first)',
  '한 (덤 1.5)': 'Han (bonus 1.5)',
  '초가 먼저 둬요. 상차림은 한(AI)이 먼저 해요': 'Cho moves first. Han (the AI) sets up first',
  '한은 나중에 두는 대신 덤 1.5점을 받아요. 상차림은 내가 먼저 해요':
    'Han moves second and gets a bonus of 1.5 points in return. You set up first',
} satisfies EnDictionary;
