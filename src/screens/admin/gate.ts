import { toast } from '../../ui/toast.ts';

/** Loads the admin's sheet, which most players never need, and opens it. */
export const openAdminLive = (): Promise<void> =>
  import('./sheet.ts').then(
    (loaded) => loaded.showAdminSheet(),
    () => toast('불러오지 못했어요 · 인터넷 연결을 확인해 주세요'),
  );
