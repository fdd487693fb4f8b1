import { Auth } from '../account/auth.ts';
import { APP } from '../base/app.ts';
import { html } from '../base/html.ts';
import { GAMES } from '../catalogue/index.ts';
import { logo } from '../ui/icons.ts';
import { movedNote } from './form.ts';
import type { Screen } from './layer.ts';

export const welcome = (): Screen => ({
  content: html`
    <div class="auth-brand">${logo(40, 'lg-auth')}<b>${APP.name}</b></div>
    <h1 tabindex="-1">${GAMES.length}가지 미니게임,<br><em>한 곳에서 즐겨요</em></h1>
    <p class="auth-lead">점수로 경쟁하고 1:1 대결로 승률을 쌓아<br>주간 랭킹 1위에 도전하세요.<br>🎁 가입하면 축하 ${APP.welcome}P로 내 정원을 꾸며요.</p>
    ${Auth.legacy && movedNote(html`예전에 쓰던 이메일·비밀번호로 <b>로그인</b>하면 기록을 그대로 옮겨 드려요.`)}
    <div class="auth-acts">
      <button type="button" class="btn wide primary" data-way="signup">이메일로 시작하기</button>
      <button type="button" class="btn wide" data-way="login">로그인</button>
      <button type="button" class="btn wide plain" data-way="guest">게스트로 둘러보기</button>
    </div>`,
});
