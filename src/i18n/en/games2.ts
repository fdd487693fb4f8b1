import type { EnDictionary } from '../dictionary.ts';

// The puzzle, card and reflex games, with the puzzles' hints.

export default {
  // Numbers with a particle or a unit
  '{0}쌍': '{0} pairs',
  '{0}이': '{0}',
  '{0}가': '{0}',
  '{0}은': '{0}',
  '{0}는': '{0}',
  '{0}을': '{0}',
  '{0}를': '{0}',
  '{0}과': '{0}',
  '{0}와': '{0}',
  '{0}도': '{0}',
  '{0}곳': '{0} cells',
  '{0}연속': '{0} streak',
  '{0}등': '#{0}',
  '{0}마리': '{0}',
  '{0}발': '{0}',
  '{0}대': '{0}',
  '{0} {1}개': '{0} {1}',
  이: '',
  은: '',
  해요: '',
  번: '',
  마리: '',
  과: 'and',
  와: 'and',
  발: ' shots',
  대: ' planes',
  패: 'L',
  '격자 {0}칸': '{0} cells',
  '격자 1칸': '1 cell',
  '지운 줄 {0}개': '{0} lines',
  '지운 줄 1개': '1 line',

  // Levels
  쉬움: 'Easy',
  보통: 'Normal',
  어려움: 'Hard',

  // What the logic puzzles share
  '클리어 시간이 빠른 순 (오늘의 문제를 처음 풀 때만 · 힌트 1번마다 +30초)':
    'Fastest time first (only your first solve of the daily puzzle · +30 s per hint)',
  문제: 'Puzzle',
  '오늘의 문제': 'Daily puzzle',
  '새 문제 (연습)': 'New puzzle (practice)',
  '하루 한 문제 · 모두 같은 문제예요. 처음 푼 기록만 랭킹에 오르고, 나갔다 와도 이어서 풀어요':
    'One puzzle a day, the same for everyone. Only your first solve is ranked, and you can leave and pick up where you left off',
  '풀 때마다 새 문제가 나와요. 연습이라 기록은 남지 않아요':
    "A fresh puzzle every time. It's practice, so nothing is recorded",
  '다른 난이도나 새 문제로 다시 해 보세요': 'Try another difficulty or a new puzzle',
  '문제를 만들지 못했어요': "Couldn't generate a puzzle",
  '완성! {0}': 'Solved! {0}',
  '완성!': 'Solved!',
  '{0}번 (+{1}초)': '{0} (+{1}s)',
  '안 씀': 'None',
  랭킹: 'Ranking',
  '날짜가 지난 문제라 연습으로 마무리했어요': "This puzzle's day has passed, so it counts as practice",
  '오늘의 문제는 이미 기록했어요': "You've already recorded today's puzzle",
  '연습은 기록하지 않아요': "Practice isn't recorded",
  '기기 저장 공간이 부족해요 · 연결이 안 되면 기록이 남지 않을 수 있어요':
    "Your device is low on storage · the record may be lost if you're offline",
  '문제를 만드는 중…': 'Generating a puzzle…',
  '닫기 ✕': 'Close ✕',
  '힌트 {0}': 'Hints {0}',
  '푸는 중이던 오늘의 문제를 이어서 풀어요 (시간도 이어져요)':
    "Picking up today's puzzle where you left off (the clock too)",
  '새 문제': 'New puzzle',
  '새 문제 · 연습': 'Practice',
  '오늘의 문제 · 연습': 'Daily replay',
  '힌트 +{0}초': 'Hint +{0}s',
  '{0}행 {1}열': 'row {0}, column {1}',
  '{0} 칸': 'the tile at {0}',
  '(앞에서 확실한 것 {0}가지를 먼저 정리하면)': '(after first settling {0} certain steps)',
  '(앞에서 확실한 것 1가지를 먼저 정리하면)': '(after first settling 1 certain step)',
  '{0}행 {1}열 칸': 'the tile at row {0}, column {1}',
  '{0}번째 가로줄': 'row {0}',
  '{0}번째 세로줄': 'column {0}',
  '모순이 생겨요.': 'a contradiction appears.',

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
  난이도: 'Difficulty',
  '먼저 칸을 골라 주세요': 'Pick a cell first',
  '틀린 숫자가 있어요': 'Some numbers are wrong',
  '왼쪽 위': 'top-left',
  '가운데 위': 'top-center',
  '오른쪽 위': 'top-right',
  '왼쪽 가운데': 'middle-left',
  한가운데: 'center',
  '오른쪽 가운데': 'middle-right',
  '왼쪽 아래': 'bottom-left',
  '가운데 아래': 'bottom-center',
  '오른쪽 아래': 'bottom-right',
  '{0} 3×3 칸': 'the {0} 3×3 box',
  '{0}에서 {1} {2}에만 들어갈 수 있어요. 그래서 {3}의 다른 3×3 칸에는 {4} 들어갈 수 없어요.':
    'In {0}, {1} can only go in {2}. So in the rest of {3}, {4} is ruled out.',
  '{0}에서 {1} {2} 안에만 들어갈 수 있어요. 그래서 그 3×3 칸의 나머지 칸에는 {3} 들어갈 수 없어요.':
    'In {0}, {1} can only go inside {2}. So {3} is ruled out in the rest of that box.',
  '{0}의 두 칸 {1}에는 {2}만 들어갈 수 있어요. 두 칸이 이 두 숫자를 나눠 가지므로 같은 단위의 다른 칸에는 {3} 들어갈 수 없어요.':
    "In {0}, two cells ({1}) can only hold {2}. They share those two numbers, so {3} can't go in any other cell there.",
  '{0}에서 {1} 들어갈 수 있는 곳은 두 칸 {2}뿐이에요. 그래서 이 두 칸에는 다른 숫자가 들어갈 수 없어요.':
    'In {0}, {1} fit in only two cells ({2}). So no other number can go in those two.',
  '{0}의 세 칸 {1}에 들어갈 수 있는 숫자를 모두 합쳐도 {2} 셋뿐이에요. 세 칸이 이 숫자들을 나눠 가지므로 같은 단위의 다른 칸에는 들어갈 수 없어요.':
    'In {0}, three cells ({1}) have only three candidates between them: {2}. They share those numbers, so none of them can go in any other cell there.',
  '{0} {1}과 {2}에서 똑같이 {3}에만 들어갈 수 있어요(X-윙). 어느 쪽으로 채워지든 그 두 줄의 {4} 여기서 채워지므로, 두 줄의 다른 칸에는 {5} 들어갈 수 없어요.':
    "In both {1} and {2}, {0} can only go in {3} (an X-Wing). Either way, those two lines get their {4} here, so {5} can't go in any of their other cells.",
  '빨간 테두리 칸 {0}곳의 숫자가 정답과 달라요. 그 숫자를 지우고 다시 생각해 보세요.':
    'The numbers in the {0} red-outlined cells are wrong. Erase them and think again.',
  '빨간 테두리 칸의 숫자가 정답과 달라요. 그 숫자를 지우고 다시 생각해 보세요.':
    'The number in the red-outlined cell is wrong. Erase it and think again.',
  '이 칸의 답은 {0}.': 'The answer for this cell is {0}.',
  '그러면 {0}에서 {1} 들어갈 수 있는 곳은 이 칸뿐이에요.': 'That leaves this as the only cell in {0} where {1} can go.',
  '{0}에서 {1} 들어갈 수 있는 곳은 이 칸뿐이에요. 다른 빈칸은 같은 가로줄 · 세로줄 · 3×3 칸 어딘가에 이미 {2} 있어서 안 돼요.':
    'In {0}, this is the only cell where {1} can go. Every other empty cell already has {2} in its row, column or 3×3 box.',
  '그러면 이 칸에 남는 숫자는 {0}뿐이에요.': 'That leaves only {0} for this cell.',
  '이 칸과 같은 {0} 이미 있어요. 이 숫자들을 빼면 1~9 가운데 남는 숫자는 {1}뿐이에요.':
    "This cell's {0}. Of 1–9, that leaves only {1}.",
  '메모 켬': 'Notes on',
  '가로줄에 {0}': 'row has {0}',
  '세로줄에 {0}': 'column has {0}',
  '3×3 칸에 {0}': '3×3 box has {0}',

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
  나무: 'Tree',
  별: 'Star',
  고양이: 'Cat',
  물고기: 'Fish',
  우산: 'Umbrella',
  집: 'House',
  컵: 'Cup',
  음표: 'Music note',
  버섯: 'Mushroom',
  화살표: 'Arrow',
  로봇: 'Robot',
  열쇠: 'Key',
  모자: 'Hat',
  달: 'Moon',
  로켓: 'Rocket',
  사과: 'Apple',
  해: 'Sun',
  자동차: 'Car',
  왕관: 'Crown',
  강아지: 'Puppy',
  거북이: 'Turtle',
  돛단배: 'Sailboat',
  성: 'Castle',
  꽃: 'Flower',
  새: 'Bird',
  토끼: 'Rabbit',
  고래: 'Whale',
  열기구: 'Hot-air balloon',
  등대: 'Lighthouse',
  기차: 'Train',
  '틀린 칸이 있어요': 'Some cells are wrong',
  '빨간 테두리 칸 {0}곳이 정답과 달라요(칠하면 안 되는 칸을 칠했거나, 칠할 칸에 X를 했어요). 그 칸을 지우고 다시 생각해 보세요.':
    'The {0} red-outlined cells are wrong (filled where they should be empty, or marked X where they should be filled). Erase them and think again.',
  '빨간 테두리 칸이 정답과 달라요(칠하면 안 되는 칸을 칠했거나, 칠할 칸에 X를 했어요). 그 칸을 지우고 다시 생각해 보세요.':
    'The red-outlined cell is wrong (filled where it should be empty, or marked X where it should be filled). Erase it and think again.',
  '{0}의 단서는 0이에요. 이 줄에는 칠할 칸이 없으니 모두 비워요.':
    'The clue for {0} is 0. Nothing is filled in this line, so leave it all empty.',
  '{0}의 단서는 {1}. 묶음 사이 빈칸 한 칸씩까지 더하면 줄 길이와 꼭 같아서, 놓는 방법이 하나로 정해져요. 그래서 {2}.':
    'The clue for {0} is {1}. With one gap between runs it takes up the whole line, so it fits only one way. That means {2}.',
  '{0}의 단서는 {1}. 지금 칠한 칸과 X에 맞춰 이 단서를 놓는 방법이 한 가지뿐이라서 {2}.':
    'The clue for {0} is {1}. It fits your filled cells and X marks in only one way, so {2}.',
  '{0}의 단서는 {1}. 지금 칠한 칸과 X에 맞춰 이 단서를 놓을 수 있는 방법은 {2}가지인데, 어느 방법에서나 {3}.':
    'The clue for {0} is {1}. It fits your filled cells and X marks in {2} ways, and in all of them {3}.',
  '표시한 {0}칸은 칠해야 해요': 'the {0} marked cells must be filled',
  '표시한 {0}칸은 비워야(X) 해요': 'the {0} marked cells must be left empty (X)',
  '표시한 {0}칸은 칠해야 하고, {1}칸은 비워야(X) 해요': '{0} of the marked cells must be filled and {1} left empty (X)',
  칠하기: 'Fill',
  'X 표시': 'Mark X',
  '표시한 1칸은 칠해야 해요': 'the marked cell must be filled',
  '표시한 1칸은 비워야(X) 해요': 'the marked cell must be left empty (X)',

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
  섬: 'Islands',
  '정답보다 많은 다리가 있어요': 'Too many bridges',
  '빨갛게 표시한 다리 {0}곳은 정답보다 많이 놓였어요. 그 다리를 줄여 보세요.':
    'There are too many bridges at {0} spot(s), marked in red. Try removing some.',
  '{0}에는 다리가 {1}개 놓여요.': '{1} bridge(s) go {0}.',
  '{0}의 섬 {1}': 'island {1} at {0}',
  '{0}와 {1} 사이': 'between {0} and {1}',
  '{0}과 {1} 사이': 'between {0} and {1}',
  '{0}에는 다리를 놓을 수 없어요. 이미 놓인 다른 다리가 그 길을 가로지르기 때문이에요.':
    'No bridge can go {0}, because another bridge already crosses that path.',
  '{0} 다리가 {1}개 필요한데, 다른 쪽으로는 많아야 {2}개밖에 놓을 수 없어요. 그래서 {3}에 다리가 적어도 {4}개 있어야 해요.':
    '{0} needs {1} bridge(s), and its other sides can take {2} at most. So at least {4} must go {3}.',
  '{0}개를 넘을 수 없어요': 'can be {0} at most',
  '놓을 수 없어요': "can't be placed",
  '{0} 이미 다른 다리로 {1}개를 채웠어요. 그래서 {2}의 다리는 {3}.':
    '{0} already has {1} from its other bridges. So bridges {2} {3}.',
  '{0}개까지만 놓을 수 있어요': 'can be {0} at most',
  '{0}에 다리를 {1}개 놓으면, 섬 {2}개가 숫자를 모두 채운 채 다른 섬과 떨어진 무리가 돼요. 모든 섬은 하나로 이어져야 하니 {3}.':
    'With {1} bridge(s) {0}, a group of {2} islands would be complete but cut off from the rest. All islands must connect, so bridges here {3}.',
  '섬 {0}개가 이어진 무리에서 다른 섬으로 나갈 수 있는 길은 {1}뿐이에요. 여기를 잇지 않으면 이 무리가 고립되니 다리가 적어도 1개 있어야 해요.':
    'A group of {0} island(s) has only one way to reach the others: {1}. Without it the group is cut off, so at least 1 bridge must go here.',
  '{0}에 다리를 하나 더 놓는다고 해 보면, 그 뒤 {1} 그래서 여기는 지금보다 더 놓을 수 없어요.':
    'Suppose one more bridge goes {0}: then {1} So no more can go here.',
  '{0}의 다리를 지금 최대보다 하나 적게 놓는다고 해 보면, 그 뒤 {1} 그래서 여기에는 다리가 {2}개 있어야 해요.':
    'Suppose one bridge fewer than the maximum goes {0}: then {1} So there must be {2} bridge(s) here.',
  '{0}의 다리가 숫자보다 많아져요.': '{0} gets more bridges than its number.',
  '{0}에 필요한 다리를 다 놓을 자리가 없어져요.': '{0} runs out of room for the bridges it needs.',
  '섬들이 하나로 이어지지 않아요.': "the islands can't all connect.",
  '다른 다리와 엇갈려서 놓을 수 없어요': 'That would cross another bridge',
  '숫자는 다 맞았지만 섬들이 하나로 이어지지 않았어요': "All the numbers match, but the islands aren't all connected",
  '{0}행 {1}열의 섬 {2}': 'island {2} at row {0}, column {1}',
  '{0}행 {1}열의 섬 {2}과 {3}행 {4}열의 섬 {5} 사이':
    'between island {2} at row {0}, column {1} and island {5} at row {3}, column {4}',
  '{0}행 {1}열의 섬 {2}와 {3}행 {4}열의 섬 {5} 사이':
    'between island {2} at row {0}, column {1} and island {5} at row {3}, column {4}',
  '{0}개까지만': 'up to {0}',

  // Light Up
  '불빛 채우기': 'Light Up',
  '전구를 놓아 어두운 칸을 모두 밝히세요': 'Place bulbs to light up every dark cell',
  '흰 칸을 누르면 전구 → 점(전구 없음 표시) → 빈칸 순서로 바뀌어요':
    'Tap a white cell to cycle bulb → dot (no bulb here) → empty',
  '전구는 가로 · 세로로 벽에 막힐 때까지 빛을 비춰요. 모든 흰 칸이 밝아지면 완성':
    'A bulb lights its row and column as far as the next wall. Light every white cell to finish',
  '전구끼리 서로 비추면 안 되고, 숫자 벽 바로 옆에는 그 수만큼 전구를 둬요':
    "Bulbs can't shine on each other, and a numbered wall needs exactly that many bulbs beside it",
  '10×10은 전구를 놓아 보며 따지는 추론이 필요해요 · 판 크기마다 기록과 랭킹이 따로예요':
    'The biggest board needs what-if reasoning · each board size has its own record and ranking',
  전구: 'Bulbs',
  '밝힌 칸 {0}/{1}': 'Lit {0}/{1}',
  '빨갛게 표시한 전구 {0}개는 정답 자리가 아니에요. 그 전구를 빼 보세요.':
    'Each bulb marked in red ({0} in all) is in the wrong place. Try removing the red ones.',
  '빨갛게 표시한 점 {0}개 자리에는 전구가 들어가야 해요. 점을 지워 보세요.':
    'A bulb belongs on each dot marked in red ({0} in all). Erase the red dots and try again.',
  '{0}의 흰 칸': 'the cell at {0}',
  '{0}에 전구가 들어가요.': 'A bulb goes in {0}.',
  '{0}의 숫자 {1} 벽': 'the {1} wall at {0}',
  '{0}은 이미 빛을 받고 있어요. 여기에 전구를 두면 다른 전구와 서로 비추게 돼요.':
    '{0} is already lit. A bulb there would shine on another bulb.',
  '{0} 옆에는 이미 전구가 숫자만큼 있어요. 그래서 나머지 옆 칸에는 전구를 둘 수 없어요.':
    '{0} already has all its bulbs. So no other cell beside it can take one.',
  '{0} 옆에 전구가 더 필요한데, 둘 수 있는 옆 칸이 딱 그만큼 남았어요. 그래서 {1}에 전구가 들어가요.':
    '{0} needs more bulbs, and has just that many free cells beside it. So a bulb goes in {1}.',
  '{0}에는 다른 곳에서 빛이 올 수 없어요. 그래서 이 칸에 직접 전구를 둬야 해요.':
    'No light can reach {0} from anywhere else. So it needs a bulb of its own.',
  '{0}에 빛을 줄 수 있는 칸은 {1} 하나뿐이에요. 그래서 거기에 전구가 들어가요.':
    'Only {1} can light {0}. So a bulb goes there.',
  '{0}에 전구를 둔다고 해 보면, 그 뒤 {1} 그래서 여기에는 전구를 둘 수 없어요.':
    'Suppose a bulb goes in {0}: then {1} So no bulb can go here.',
  '{0}을 비워 둔다고 해 보면, 그 뒤 {1} 그래서 여기에 전구가 들어가요.':
    'Suppose {0} stays empty: then {1} So a bulb goes here.',
  '{0} 옆 전구가 숫자보다 많아져요.': '{0} gets more bulbs than its number.',
  '{0} 옆에 필요한 전구를 다 놓을 자리가 없어져요.': '{0} runs out of room for the bulbs it needs.',
  '{0}에 빛이 닿을 방법이 없어져요.': 'no light can reach {0}.',
  '전구끼리 서로 비추게 돼요.': 'two bulbs shine on each other.',
  '{0}행 {1}열의 숫자 {2} 벽': 'the {2} wall at row {0}, column {1}',
  'lightup: 문제를 만들지 못했어요': "lightup: couldn't generate a puzzle",

  // Circuit Connect
  '회로 연결': 'Circuit Connect',
  '칸을 돌려 모든 칸에 전기가 흐르게 이으세요': 'Rotate the tiles until power reaches every one',
  '칸을 누르면 시계 방향으로 90도씩 돌아가요. 길게 누르면 잠가서 실수로 돌리지 않게 해요':
    "Tap a tile to turn it 90° clockwise. Press and hold to lock it so you don't turn it by accident",
  '가운데 전원과 이어진 칸에 불이 들어와요. 모든 칸에 불이 들어오면 완성':
    'Tiles connected to the power source in the center light up. Light them all to finish',
  '선이 판 밖으로 나가거나 고리(동그랗게 도는 길)가 생기면 안 돼요': "Wires can't run off the board or form a loop",
  힌트: 'Hint',
  '판 크기': 'Board size',
  '최소 회전 수(정답까지 꼭 필요한 회전)도 함께 보여 줘요 · 판 크기마다 기록과 랭킹이 따로예요':
    'Also shows the fewest turns that solve the puzzle · each board size has its own record and ranking',
  회전: 'Turns',
  '{0}번 (최소 {1}번)': '{0} (best: {1})',
  '회전 {0}/{1}': 'Turns {0}/{1}',
  '잠근 칸이에요 (길게 누르면 풀려요)': 'This tile is locked (press and hold to unlock)',
  위: 'top',
  위는: 'the top',
  위와: 'top',
  오른쪽: 'right',
  오른쪽은: 'the right',
  오른쪽과: 'right',
  아래: 'bottom',
  아래는: 'the bottom',
  아래와: 'bottom',
  왼쪽: 'left',
  왼쪽은: 'the left',
  왼쪽과: 'left',
  '{0} 판 가장자리라 선이 나갈 수 없고': '{0} is the edge of the board',
  '{0} 이으면 이미 이어진 칸끼리 고리가 생기고': 'connecting {0} would close a loop between already-connected tiles',
  '{0} 이으면 다른 칸과 이어질 수 없는 닫힌 무리가 생기고':
    "connecting {0} would create a closed group that can't reach the others",
  '{0} 쪽은 무리가 밖으로 나갈 유일한 길이라 이어야 하고': "the {0} side is its group's only way out",
  '{0} 칸은 이 칸 쪽으로 선이 나올 수밖에 없고': 'the {0} neighbor has to send a wire this way',
  '{0} 칸은 이 칸 쪽으로 선을 낼 수 없고': "the {0} neighbor can't send a wire this way",
  '{0}은 표시한 방향이 정답이에요. {1}.': '{0} should face the way shown. {1}.',
  '{0}은 남은 방향이 하나뿐이에요. {1}.': '{0} has only one way left to face. {1}.',
  '{0}의 {1}, 그래서 이 칸은 표시한 방향만 가능해요. {2}.': 'Look at {0}: {1}. So it can only face the way shown. {2}.',
  '(이웃 칸에서 확실한 것부터 정리하면) {0}의 {1}, 그래서 이 칸은 표시한 방향만 가능해요. {2}.':
    'Settle what is certain nearby, then look at {0}: {1}. So it can only face the way shown. {2}.',
  '시계 방향으로 {0}번 돌리면 돼요': 'rotate it clockwise {0} time(s)',
  '지금 방향이 맞아요': "it's already facing the right way",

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
  '4줄 클리어!': '4 lines cleared!',
  '레벨 {0}! 속도가 빨라져요': 'Level {0}! Speeding up',
  '레벨 {0}!': 'Level {0}!',
  레벨: 'Level',
  블록: 'Blocks',
  다음: 'Next',

  // 2048
  '같은 숫자를 합쳐서 더 큰 숫자를 만드세요': 'Merge matching numbers to make bigger ones',
  '스와이프하면 모든 타일이 그 방향으로 밀려요': 'Swipe to slide all the tiles that way',
  '같은 숫자끼리 부딪히면 하나로 합쳐져요': 'Two tiles with the same number merge into one',
  '더 이상 움직일 수 없으면 끝': 'The game ends when you have no moves left',
  밀기: 'Slide',
  '칸이 적을수록 어려워요 — 판 크기마다 최고 기록과 랭킹이 따로예요':
    'Smaller boards are harder — each board size has its own best score and ranking',
  '최대 {0}': 'Max {0}',
  '{0} 달성! 계속 도전해 보세요': 'You made {0}! Keep going',
  '최대 타일': 'Biggest tile',
  이동: 'Moves',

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
  지뢰: 'Mines',
  '펑! 지뢰를 밟았어요': 'Boom! You hit a mine',
  '남은 칸': 'Cells left',
  깃발: 'Flags',
  축소: 'Zoom −',
  확대: 'Zoom +',
  열기: 'Open',
  '아무 칸이나 탭해서 시작': 'Tap any cell to start',
  '깃발 모드': 'Flag',

  // Mental Math
  '암산 챌린지': 'Mental Math',
  '60초 동안 암산 문제를 최대한 많이 푸세요': 'Solve as many problems as you can in 60 seconds',
  '네 개의 보기 중 정답을 탭해요': 'Tap the right answer out of four',
  '연속으로 맞히면 보너스 점수가 붙어요': 'Answer correctly in a row for bonus points',
  '틀리면 3초가 줄어요. 갈수록 문제가 어려워져요': 'A wrong answer costs 3 seconds. The problems keep getting harder',
  '보기 고르기 (왼쪽 위부터)': 'Pick an answer (from the top left)',
  '쉬움: 한 자리 덧셈·뺄셈과 구구단까지 · 보통: 점점 어려워져요 · 어려움: 두 자리부터 시작해서 더 빨리 어려워져요':
    'Easy: one-digit sums and times tables · Normal: gets harder as you go · Hard: starts with two digits and ramps up faster',
  정답: 'Correct',
  정확도: 'Accuracy',

  // Memory Match
  '짝 맞추기': 'Memory Match',
  '같은 그림 카드 두 장을 찾아 뒤집으세요': 'Flip the cards to find matching pairs',
  '카드를 두 장씩 뒤집어 같은 그림을 찾아요': 'Flip two cards at a time to find a match',
  '틀리면 다시 뒤집히니 위치를 기억해 두세요': "Cards that don't match flip back, so remember where they are",
  '제한 시간 안에 모든 짝을 찾아요 (8쌍은 60초). 빠를수록 높은 순위!':
    'Find every pair before time runs out (60 seconds for 8 pairs). The faster you are, the higher you rank!',
  '남은 시간': 'Time left',
  '카드 수': 'Cards',
  '6쌍: 60초 · 8쌍: 60초 · 12쌍: 90초 — 카드 수마다 최고 기록과 랭킹이 따로예요':
    '6 pairs: 60 s · 8 pairs: 60 s · 12 pairs: 90 s — each size has its own best time and ranking',
  '{0} / {1}쌍': '{0} / {1} pairs',
  시도: 'Tries',
  '시간 초과': "Time's up",
  '찾은 짝': 'Pairs found',
  '카드를 뒤집으면 시작해요': 'Flip a card to start',

  // Color Memory
  '컬러 메모리': 'Color Memory',
  '빛나는 순서를 기억하고 그대로 따라 누르세요': 'Remember the order of the lights and repeat it',
  '색이 빛나는 순서를 잘 봐 두세요': 'Watch the order in which the colors light up',
  '같은 순서대로 버튼을 눌러요': 'Press the buttons in the same order',
  '라운드마다 하나씩 길어져요. 몇 라운드까지 갈 수 있을까요?': 'Each round adds one more step. How far can you go?',
  '그 번호의 버튼': 'Press that button',
  '쉬움: 4색 · 천천히 · 보통: 4색 · 어려움: 6색 · 빠르게 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: 4 colors, slow · Normal: 4 colors · Hard: 6 colors, fast — each difficulty has its own best score and ranking',
  달성: 'Reached',
  '마지막 길이': 'Last sequence',
  준비: 'Ready',
  '잘 보세요': 'Watch',
  '따라 하세요': 'Your turn',
  틀렸어요: 'Wrong',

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
  연습: 'practice',
  '연습 먼저! 빛나는 네모처럼 합이 10인 사과를 묶어 보세요 · 그동안 시간은 안 흘러요':
    'Warm up first! Box apples that add up to 10, like the glowing ones · the clock is stopped',
  '이제 시간이 흐르기 시작해요': 'The clock starts now',
  '좋아요! 이렇게 묶으면 지워져요 · 이제 진짜 시작!': "Nice! That's how you clear them · now for the real thing!",
  '시간 종료': "Time's up",
  '합이 10이 되는 사과를 네모로 묶어 보세요': 'Drag a box around apples that add up to 10',
  '지운 사과': 'Apples cleared',
  '묶은 횟수': 'Boxes drawn',
  '더 이상 10을 만들 수 없어요': 'No more ways to make 10',

  // Block Puzzle
  '블록 퍼즐': 'Block Puzzle',
  '조각을 판에 놓아 가로 · 세로 줄을 채워 지우세요': 'Place pieces to fill rows and columns and clear them',
  '아래 조각을 끌어다 8×8 판의 빈칸에 놓아요': 'Drag a piece from below onto empty cells of the 8×8 board',
  '가로줄이나 세로줄이 가득 차면 그 줄이 지워져요': 'A full row or column is cleared',
  '세 조각 가운데 놓을 수 있는 곳이 하나도 없으면 끝': 'The game ends when none of your three pieces fits',
  '쉬움: 작은 조각이 많이 나와요 · 어려움: 큰 조각이 자주 나와요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: lots of small pieces · Hard: big pieces come often — each difficulty has its own best score and ranking',
  '{0}줄 동시에!': '{0} lines at once!',
  '놓을 곳이 없어요': 'No room for any piece',
  '놓은 조각': 'Pieces placed',
  '지운 줄': 'Lines cleared',
  '최대 연속': 'Best streak',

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
  '걸린 시간 · 기록전': 'Time · Time attack',
  '{0} 완성!': '{0} made!',
  '수박 두 개가 만나 사라졌어요!': 'Two watermelons met and vanished!',
  '연쇄 ×{0}': 'Chain ×{0}',
  '합친 횟수': 'Merges',
  '떨어뜨린 과일': 'Fruit dropped',
  '수박 완성! 🍉': 'Watermelon made! 🍉',
  '걸린 시간': 'Time',
  '상자가 넘쳤어요 · 수박까지 못 갔어요': 'The box overflowed · no watermelon this time',
  '상자가 넘쳤어요': 'The box overflowed',
  '가장 큰 과일': 'Biggest fruit',
  블루베리: 'Blueberry',
  방울토마토: 'Cherry tomato',
  자두: 'Plum',
  귤: 'Tangerine',
  레몬: 'Lemon',
  키위: 'Kiwi',
  망고: 'Mango',
  석류: 'Pomegranate',
  코코넛: 'Coconut',
  호박: 'Pumpkin',
  수박: 'Watermelon',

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
  '움직인 수': 'Moves',
  '준비 {0}': 'Ready {0}',
  '{0}초 뒤 시작 · 판을 살펴보세요': 'Starts in {0}s · look over the board',
  '맞은 칸 {0} / {1}': 'In place {0} / {1}',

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
  '{0}장 넘기기': 'Draw {0}',
  '1장: 더미를 한 장씩 넘겨요 · 3장: 세 장씩 넘기고 맨 위 한 장만 쓸 수 있어요':
    'Draw 1: turn one card at a time · Draw 3: turn three at a time and play only the top one',
  '이동 {0}': 'Moves {0}',
  '자동으로 마무리할게요': 'Finishing automatically',
  '더 이상 옮길 곳이 없어요. 되돌리기로 다른 길을 찾아 보세요': 'No moves left. Undo and try another way',
  '더미에서 카드를 넘겨 보세요': 'Try drawing from the stock',
  '더미에는 놓을 카드가 없어요. 위 4칸에서 내릴 카드도 없으면 되돌려 보세요':
    'No stock card can be played. Undo, unless a foundation card fits a column',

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
  '무늬 수': 'Suits',
  '1벌': '1 suit',
  '2벌': '2 suits',
  '4벌': '4 suits',
  '1벌: 스페이드만 · 2벌: 스페이드·하트 · 4벌: 네 무늬 모두 (어려움)':
    '1 suit: spades only · 2 suits: spades and hearts · 4 suits: all of them (hard)',
  '클리어했을 때 점수가 높은 순 (500점에서 이동마다 -1, 한 묶음마다 +100)':
    'Highest winning score first (start at 500, −1 per move, +100 per run)',
  '완성 {0}/{1}': 'Runs {0}/{1}',
  '빈 줄이 있으면 카드를 나눌 수 없어요': "You can't deal while a column is empty",
  '옮길 곳이 없어요. 카드를 나눠 보세요': 'No moves left. Try dealing more cards',
  '빈 줄을 채우고 카드를 나눠 보세요': 'Fill the empty columns, then deal',
  '빈 줄에 카드를 옮겨 길을 만들어 보세요': 'Try moving a card to an empty column to open things up',
  '모두 치웠어요!': 'All cleared!',
  '완성한 묶음': 'Completed',
  '나눔 끝': 'Empty',

  // FreeCell
  프리셀: 'FreeCell',
  '빈칸을 잘 써서 모든 카드를 무늬별로 올리세요': 'Use the free cells wisely to build up every suit',
  '카드를 끌어서 색이 다르고 숫자가 1 큰 카드 위에 놓아요. 탭하면 알맞은 자리로 가요':
    'Drag a card onto one of the opposite color and one rank higher. Tap a card to send it where it fits',
  '왼쪽 위 빈칸(4개나 3개)에는 아무 카드나 한 장씩 잠시 둘 수 있어요':
    'Each of the 3 or 4 free cells at the top left can hold any one card',
  '무늬별로 A부터 K까지 오른쪽 위에 모두 올리면 클리어. 빠를수록 높은 순위!':
    'Build every suit from A to K at the top right to win. The faster you are, the higher you rank!',
  빈칸: 'Free cells',
  '빈칸 4개': '4 free cells',
  '빈칸 3개': '3 free cells',
  '빈칸 4개: 기본 규칙이에요 · 빈칸 3개: 한 번에 옮길 수 있는 장수도 줄어요':
    '4 free cells: the standard rules · 3 free cells: you can also move fewer cards at once',
  '지금은 {0}장까지만 한 번에 옮길 수 있어요': 'You can only move {0} at a time right now',
  '빈칸이 부족해서 {0}장까지만 옮길 수 있어요': 'Not enough free cells to move more than {0} at a time',
  '이어 붙일 곳이 없어요. 빈칸에 카드를 옮겨 길을 만들어 보세요':
    'Nothing to build on. Try moving a card to a free cell to open things up',
  '빈칸이 꽉 찼어요. 되돌리기로 다른 길을 찾아 보세요': 'The free cells are full. Undo and try another way',
  게임: 'Game',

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
  '{0} 사람에게 줄 카드 3장을 고르세요': 'Pick 3 cards to pass {0}',
  '{0}번째 판 · {1}점에서 끝': 'Hand {0} · ends at {1}',
  '클로버 2로 시작하세요': 'Lead the 2 of clubs',
  '{0}이 클로버 2로 시작해요': '{0} leads the 2 of clubs',
  '첫 판은 클로버 2로 시작해요': 'The first trick starts with the 2 of clubs',
  '하트는 아직 먼저 낼 수 없어요 (하트가 깨지기 전)': "You can't lead hearts until they're broken",
  '첫 판에는 하트나 스페이드 Q를 낼 수 없어요': 'No hearts or queen of spades on the first trick',
  '하트가 깨졌어요!': 'Hearts are broken!',
  '문 슛! 모두에게 26점': 'You shot the moon! 26 to everyone else',
  '{0}이 문 슛!': '{0} shot the moon!',
  '승리! 가장 낮은 점수': 'You win with the lowest score!',
  '공동 1위': 'Tied for first',
  '{0}점 (+{1})': '{0} pts (+{1})',
  '1점 (+{0})': '1 pt (+{0})',
  '♥ 깨짐': '♥ broken',
  '{0}으로 넘기기 ({1}/{2})': 'Pass {0} ({1}/{2})',
  맞은편: 'across',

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
  '스페이드는 깨지기 전에는 먼저 낼 수 없어요': "You can't lead spades until they're broken",
  '가방 {0} · {1}점': 'Bags {0} · {1} pts',
  '스페이드가 깨졌어요!': 'Spades are broken!',
  '우리 팀': 'Us',
  '상대 팀': 'Them',
  닐: 'Nil',
  '{0} (우리 팀)': '{0} (partner)',
  '부르는 중…': 'Bidding…',
  '{0} 부름 · {1}판': 'Bid {0} · won {1}',
  '나 · {0} 부름 · {1}판': 'You · bid {0} · won {1}',
  '♠ 깨짐': '♠ broken',
  '추천 {0}판 · 0은 닐(한 판도 안 가져오기)': 'Suggested: {0} · 0 is nil (take no tricks)',
  '몇 판을 가져올까요?': 'How many tricks will you take?',
  '가방 {0}/{1}': 'Bags {0}/{1}',
  성공: 'Made',
  실패: 'Set',
  '닐 실패': 'Nil failed',
  '닐 성공': 'Nil made',
  가방: 'Bags',
  '가방 {0}개': '{0} bags',
  '성공 +{0}': 'Made +{0}',
  '실패 -{0}': 'Set −{0}',
  '닐 성공 +{0}': 'Nil made +{0}',
  '닐 실패 -{0}': 'Nil failed −{0}',
  '가방 +{0}': 'Bags +{0}',
  '가방 {0}개 -{1}': '{0} bags −{1}',

  // Mahjong Solitaire
  마작: 'Mahjong Solitaire',
  '같은 그림의 패 두 개를 짝지어 모두 치우세요': 'Pair up matching tiles to clear the board',
  '같은 그림의 패 두 개를 차례로 탭하면 사라져요': 'Tap two matching tiles to remove them',
  '위에 다른 패가 없고, 왼쪽이나 오른쪽이 비어 있는 패만 고를 수 있어요':
    'You can only pick a tile with nothing on top and its left or right side free',
  '꽃(梅蘭菊竹)끼리, 계절(春夏秋冬)끼리는 그림이 달라도 짝이 돼요. 패를 모두 치우면 클리어':
    'Any two flowers (梅蘭菊竹) match, and so do any two seasons (春夏秋冬). Clear every tile to win',
  '쉬움 72패': 'Easy (72)',
  '보통 144패': 'Normal (144)',
  '어려움 144패': 'Hard (144)',
  '쉬움: 작은 피라미드 · 보통: 거북이 · 어려움: 거북이 + 힌트 없음 · 막힌 패 표시 없음 · 섞기 +60초':
    'Easy: small pyramid · Normal: turtle · Hard: turtle with no hints, no shading of blocked tiles and +60 s per shuffle',
  '클리어 시간이 빠른 순 (섞기 1번마다 +30초 · 어려움은 +60초)':
    'Fastest clear time first (+30 s per shuffle · +60 s on Hard)',
  '남은 패 {0}': 'Tiles left {0}',
  '더 이상 짝이 없어요. 섞기를 눌러 보세요 (+{0}초)': 'No matches left. Try a shuffle (+{0}s)',
  '클리어!': 'Cleared!',
  섞기: 'Shuffle',
  '패 수': 'Tiles',
  '짝이 없어요. 섞기를 눌러 보세요': 'No matches. Try a shuffle',
  '섞어도 풀 수 없는 모양이에요 · 되돌리기로 앞선 짝을 바꿔 보세요':
    'No shuffle can solve this layout · undo and try other pairs',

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
  '완주!': 'Song complete!',
  '최대 콤보': 'Max combo',

  // Mole Bop
  '두더지 잡기': 'Mole Bop',
  '30초 동안 튀어나오는 두더지를 잡으세요': 'Bop the moles as they pop up for 30 seconds',
  '두더지가 올라오면 재빨리 탭! 10점': 'Tap a mole as soon as it pops up for 10 points!',
  '황금 두더지는 30점': 'Golden moles are worth 30 points',
  '폭탄을 누르면 시간이 3초 줄어요': 'Hit a bomb and you lose 3 seconds',
  '쉬움: 오래 머물고 폭탄이 적어요 · 어려움: 짧게 머물고 폭탄 · 동시 출현이 많아요 — 난이도마다 최고 기록과 랭킹이 따로예요':
    'Easy: moles linger, few bombs · Hard: moles duck fast, more bombs and more at once — each difficulty has its own best score and ranking',
  '잡은 수': 'Bopped',
  '놓친 수': 'Missed',

  // Odd Color Out
  '다른 색 찾기': 'Odd Color Out',
  '딱 하나 색이 다른 칸을 찾아 탭하세요': 'Find and tap the one tile with a different color',
  '비슷한 색 사이에서 딱 하나 다른 칸을 찾아요': 'Spot the one tile that differs from all the others',
  '맞힐 때마다 칸은 많아지고 색 차이는 줄어들어요': 'Each right answer brings more tiles and closer colors',
  '틀리면 3초가 줄어요. 60초 안에 최대한 많이!': 'A miss costs 3 seconds. Find as many as you can in 60 seconds!',
  라운드: 'Round',
  '쉬움: 칸이 천천히 늘고 색 차이가 커요 · 어려움: 칸이 더 많아지고 색 차이가 더 작아져요':
    'Easy: the grid grows slowly and colors differ more · Hard: more tiles and closer colors',
  통과: 'Passed',
  '마지막 칸': 'Last grid',
  실수: 'Misses',

  // Reaction Time
  반응속도: 'Reaction Time',
  '화면이 초록색으로 바뀌는 순간 탭하세요': 'Tap the moment the screen turns green',
  '빨간 화면에서는 기다려요': 'Wait while the screen is red',
  '초록색으로 바뀌면 최대한 빨리 탭!': 'When it turns green, tap as fast as you can!',
  '미리 누르면 그 라운드는 다시 해요. 총 5라운드': 'Tap too early and you redo that round. There are 5 rounds',
  누르기: 'Tap',
  번개: 'Lightning',
  '매우 빠름': 'Very fast',
  빠름: 'Fast',
  느긋함: 'Relaxed',
  최고: 'Best',
  등급: 'Grade',
  '부정 출발': 'False starts',
  '최고 {0}ms': 'Best {0}ms',
  '기다리세요…': 'Wait…',
  '초록색이 되면 탭!': 'Tap when it turns green!',
  '탭!': 'Tap!',
  '너무 빨라요!': 'Too soon!',
  '탭해서 이번 라운드 다시하기': 'Tap to retry this round',
  '탭해서 결과 보기': 'Tap to see your result',
  '탭해서 다음 라운드': 'Tap for the next round',

  // Number Touch
  '숫자 터치': 'Number Touch',
  '1부터 끝 숫자까지 순서대로 빠르게 터치하세요': 'Tap the numbers in order as fast as you can',
  '1부터 끝 숫자까지 순서대로 탭해요 (5×5는 25까지)': 'Tap from 1 to the last number in order (up to 25 on 5×5)',
  '시작하면 몇 초 동안 숫자 위치를 외울 수 있어요 (4×4 5초 · 5×5 4초 · 6×6 3초). 그다음 시간이 흘러요':
    'You get a few seconds to memorize the board (5 on 4×4, 4 on 5×5, 3 on 6×6), then the clock starts',
  '틀린 숫자를 누르면 1초 벌칙': 'A wrong number adds a 1-second penalty',
  '4×4: 1~16 · 5×5: 1~25 · 6×6: 1~36 — 판 크기마다 최고 기록과 랭킹이 따로예요':
    '4×4: 1–16 · 5×5: 1–25 · 6×6: 1–36 — each board size has its own best time and ranking',
  '순수 시간': 'Base time',
  벌칙: 'Penalty',
  '외우기 {0}': 'Memorize {0}',
  '다음 {0}': 'Next {0}',
  '숫자 위치를 외우세요 · {0}초 뒤 시작': 'Memorize the numbers · starts in {0}s',

  // Splash Garden
  '물총 꽃밭전': 'Splash Garden',
  '물총을 쏘며 가운데 꽃밭을 차지하는 3:3 팀전': 'A 3v3 water fight for the flower bed in the middle',
  '왼쪽을 끌면 움직여요. 오른쪽을 탭하면 가까운 적에게 쏘고, 끌면 그쪽으로 계속 쏴요 (PC: WASD · 마우스 클릭 · 스페이스)':
    'Drag on the left to move. On the right, tap to auto-aim or drag to keep firing (PC: WASD, click, Space)',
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
  '소나기!': 'Downpour!',
  '쓰러뜨렸어요!': 'Knockout!',
  '꽃밭 차지!': 'Flower bed taken!',
  '꽃밭을 빼앗겼어요': 'They took the flower bed',
  '꽃밭 {0}% · {1}번 쓰러뜨림': 'Bloom {0}% · KOs {1}',
  '우리 {0}%': 'Us {0}%',
  '{0}% 상대': '{0}% Them',
  소나기: 'Downpour',
  '젖었어요… {0}초 뒤 다시 나가요': 'Soaked… back in {0}s',
  '자리를 비워 AI가 대신해요 · 움직이면 돌아와요': 'The AI is covering for you · move to take over',
  '왼쪽을 끌어 이동 · 오른쪽을 눌러 물 쏘기': 'Left side: drag to move · right side: fire',
  '우리 팀 승리! 꽃밭이 활짝 피었어요': 'Our team wins! The flower bed is in full bloom',
  꽃밭: 'Flower bed',
  쓰러뜨림: 'Knockouts',
  '젖어서 쉼': 'Times soaked',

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
  '부스트!': 'Boost!',
  '부스트!!': 'Boost!!',
  '{0}/{1}바퀴': 'Lap {0}/{1}',
  '마지막 바퀴!': 'Final lap!',
  '{0}바퀴째': 'Lap {0}',
  '1등으로 골인!': 'First across the line!',
  '{0}등으로 골인': 'You came in #{0}',
  '1등! 우승이에요': 'First place! You win',
  '{0}등으로 완주했어요': 'Finished #{0}!',
  '완주 시간': 'Race time',
  순위: 'Rank',
  '{0}등 / {1}대': '#{0} of {1}',
  '가장 빠른 바퀴': 'Fastest lap',
  코스: 'Track',
  '시간이 다 됐어요': "Time's up",
  '지난 바퀴': 'Laps done',
  '/4등': '/4',
  '출발!': 'Go!',
  '손을 떼면 부스트!': 'Let go to boost!',
  '드리프트 중': 'Drifting',
  '반대 방향!': 'Wrong way!',
  '왼쪽 · 오른쪽을 눌러 꺾기 · 꾹 누르면 드리프트': 'Press left or right to steer · hold to drift',
  '공원 순환로': 'Park Loop',
  '항구 서킷': 'Harbor Circuit',
  '산등성이 코스': 'Ridge Course',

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
  '자리 바꾸기': 'Swap',
  '첫 돌을 가져왔어요 (자리 바꾸기)': 'You took the first stone (swap)',
  '{0}님이 첫 돌을 가져갔어요 (자리 바꾸기)': '{0} took the first stone (swap)',
  'AI가 첫 돌을 가져갔어요 (자리 바꾸기)': 'The AI took the first stone (swap)',
  '승리! 두 변을 이었어요': 'You connected both sides!',
  '위 · 아래': 'top and bottom',
  '왼쪽 · 오른쪽': 'left and right',
  '돌을 놓거나, 빨강의 첫 돌을 가져올 수 있어요': "Place a stone, or swap and take Red's",
  '한 번 더 탭하면 놓아요': 'Tap again to place',
  '{0} 차례 · {1} 변을 이으세요': "{0}'s turn · connect {1}",
  '{0} 변을 이으세요 ({1})': 'Connect {0} ({1})',
  '{0}이 두 변을 이었어요!': '{0} connected both sides!',
  '두 변을 이었어요! 승리': 'You connected both sides and win!',
  '{0}님이 두 변을 이었어요': '{0} connected both sides',
  'AI가 두 변을 이었어요': 'The AI connected both sides',
  '위 · 아래 변을 이으세요 (빨강)': 'Connect top and bottom (Red)',
  '왼쪽 · 오른쪽 변을 이으세요 (파랑)': 'Connect left and right (Blue)',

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
  '폭격기 출현!': 'Bomber incoming!',
  '버틴 시간': 'Survived',
  '스친 총알': 'Bullets grazed',
  '지나간 폭격기': 'Bombers passed',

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
  '팀 칸 {0}개': 'Team: {0} boxes',
  '팀 칸 1개': 'Team: 1 box',
  '칸 {0}개': '{0} boxes',
  '칸 1개': '1 box',
  끝: 'Game over',
  칸: 'Boxes',
  '무승부 ({0} : {1})': 'Draw ({0} : {1})',
  '{0} 승리! ({1} : {2})': '{0} wins! ({1} : {2})',
  '공동 1등 · 무승부': 'Tied for first · draw',
  '내 칸': 'Your boxes',
  '1등 칸': "Winner's boxes",
  '우리 팀 칸': 'Our boxes',
  '상대 팀 칸': 'Their boxes',
  '{0} 차례 · 두 점 사이를 탭하세요': "{0}'s turn · tap between two dots",
  '내 차례 · 두 점 사이를 탭하세요': 'Your turn · tap between two dots',

  // Janggi
  장기: 'Janggi',
  '공식 대회 규칙 그대로! 상차림부터 빅장까지 장기 한 판':
    'Korean chess by tournament rules, from the setup to bikjang!',
  '기물을 탭하면 갈 수 있는 곳이 보여요. 그곳을 탭하면 움직여요. 처음에는 한이 먼저 상차림(마 · 상 자리)을 하고 초가 나중에 차려요':
    'Tap a piece, then tap where it goes. Han sets up its horses and elephants first, then Cho',
  '초가 먼저 둬요. 포는 기물 하나를 넘어 다니고 포끼리는 넘거나 잡지 못해요. 궁성 안에서는 대각선으로도 다녀요':
    "Cho moves first. A cannon must jump one piece, and can't jump or take another cannon. In the palace, pieces also move along the diagonals",
  '외통이면 승리. 빅장 · 서로 한수쉼 · 200수가 되면 남은 기물 점수(차 13 · 포 7 · 마 5 · 상 3 · 사 3 · 졸 2 · 한 덤 1.5)로 승패':
    'Checkmate the general (楚 or 漢) to win. After bikjang (facing generals), two passes or 200 moves, points decide: 車 chariot 13, 包 cannon 7, 馬 horse 5, 象 elephant 3, 士 guard 3, 卒 兵 soldier 2, and 1.5 extra for Han',
  '나(초) vs AI(한)': 'You (Cho) vs AI (Han)',
  '상대 궁을 외통으로 잡기 (빅장 · 수 제한은 기물 점수로)':
    'Checkmate the enemy general (points decide after bikjang or the move limit)',
  '초 vs 한': 'Cho vs Han',
  '폰 하나로 번갈아 두세요. 한이 먼저 상차림을 하고, 초가 먼저 둬요':
    'Take turns on one phone. Han sets up first, and Cho moves first',
  한: 'Han',
  '내 진영': 'Your side',
  '초 (먼저 둠)': 'Cho (moves first)',
  '한 (덤 1.5)': 'Han (bonus 1.5)',
  '초가 먼저 둬요. 상차림은 한(AI)이 먼저 해요': 'Cho moves first. Han (the AI) sets up first',
  '한은 나중에 두는 대신 덤 1.5점을 받아요. 상차림은 내가 먼저 해요':
    'Han moves second and gets a bonus of 1.5 points in return. You set up first',
  마상마상: 'H-E-H-E',
  상마상마: 'E-H-E-H',
  마상상마: 'H-E-E-H',
  상마마상: 'E-H-H-E',
  마: 'Horse',
  외통: 'Checkmate',
  빅: 'Bikjang',
  '서로 한수쉼': 'Both passed',
  '이대로 차리기': 'Use this setup',
  한수쉼: 'Pass',
  '{0} 상차림: {1}': '{0} sets up {1}',
  '{0} 한수쉼': '{0} passed',
  '멍군! 장군!': 'Parried! Check!',
  '장군!': 'Check!',
  '멍군!': 'Parried!',
  '같은 국면을 네 번째로 만드는 수는 둘 수 없어요': "You can't make the same position a fourth time",
  '빅장! 응수하지 않으면 점수로 승패': "Bikjang! Unless it's answered, points decide",
  '{0} 승리 ({1})': '{0} wins ({1})',
  '외통! 승리': 'Checkmate! You win',
  '외통으로 졌어요': 'You were checkmated',
  '{0} · 점수승 ({1})': '{0} · won on points ({1})',
  '{0} · 점수패 ({1})': '{0} · lost on points ({1})',
  '초 {0} : 한 {1}': 'Cho {0} : Han {1}',
  '{0} 상차림 중…': '{0} is setting up…',
  '상차림을 고르세요 (한이 먼저)': 'Set up Horses and Elephants (Han first)',
  '상차림을 고르세요 (초가 나중)': 'Set up Horses and Elephants (Cho second)',
  '{0} 상차림을 고르세요 (한이 먼저)': '{0}: set up your Horses and Elephants',
  '{0} 상차림을 고르세요 (초가 나중)': '{0}: set up your Horses and Elephants',
  '초 {0}점': 'Cho {0}',
  '한 {0}점': 'Han {0}',
  '빅장! 궁이 마주 보고 있어요 · 그대로 두면 점수로 승패': 'Bikjang! Generals face off · leave it and points decide',
  '초 진영': 'Cho',
  '초 차례': "Cho's turn",
  '내 차례 (초)': 'Your turn (Cho)',
  'AI(초) vs 나(한)': 'AI (Cho) vs You (Han)',
  '초 상차림을 고르세요 (초가 나중)': 'Cho: set up your Horses and Elephants',
  '초 상차림 중…': 'Cho is setting up…',
  '초 상차림: {0}': 'Cho sets up {0}',
  '초 한수쉼': 'Cho passed',
  '초 승리 ({0})': 'Cho wins ({0})',
} satisfies EnDictionary;
