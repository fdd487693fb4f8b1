import { opensLater } from '../later.ts';

export const renderShop = (): void => opensLater('shop', 'bag', '상점', '꾸미기 상점이 곧 문을 열어요');
