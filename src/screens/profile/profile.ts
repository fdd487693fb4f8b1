import { opensLater } from '../later.ts';

export const renderProfile = (): void => opensLater('profile', 'user', '프로필', '내 기록을 모아 보는 곳이 곧 열려요');
