import { demand } from '../../offline/demand.ts';

/** Loads the admin's sheet, which most players never need, and opens it. */
export const openAdminLive = async (): Promise<void> => (await demand(() => import('./sheet.ts')))?.showAdminSheet();
