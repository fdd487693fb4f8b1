// Spare puzzles, filled by tools/puzzle-bank.js. Never change an entry: a daily puzzle may come from it.

import type { Bank } from '../../kits/puzzle/bank.ts';

/** The solved and the scrambled board, with one hexadecimal mask per tile. */
export const BANK: Bank<{ readonly sol: string; readonly start: string }> = {
  easy: [
    { sol: '2e8682bebc447813d7e82b938', start: '1d2621bb7322e416bd718ec92' },
    { sol: '446843bd452ed3d6d3ed11291', start: '41c883bb452db973b6bb24431' },
    { sol: '2c4682d794457ed3d5112bba8', start: '8343227b61457bb6752117da2' },
    { sol: '446843d7856bbad7ae81383a8', start: '816126be456bb5eb5e12386a8' },
    { sol: '2eaac2bec12ad7c6ed11113a8', start: '47aa98eb641abb6c7e18246a8' },
    { sol: '468683d2bc2beed2ad552a911', start: '4c4346d1768bb7e4a75a2a344' },
  ],
  normal: [
    {
      sol: '2ac6a8442d7e8552bd3e97eed4385117b84542bee93b82938',
      start: '4a9654814d7b8aa1773d9ed7b8685147b28544db79c7123c4',
    },
    {
      sol: '2ea842c2d44785693d7ed3ee95152d3ed296bc53a83813aa8',
      start: '87a241c4b41b4a696d77bcd76a1547cde83cb356529186551',
    },
    {
      sol: '2c684682d3ebd447ad2955147ead52bd7c5786d5113a913a8',
      start: '46684c44bcdeb12bae4c5544e7aba4bdb9a726ba48ca626a2',
    },
    {
      sol: '2c684442d7c7b92bd15442abeb95682d6ed3ec7955293b811',
      start: '19928124b79db68dd1a44857d735311d9db9d9bc5516cb822',
    },
    {
      sol: '6c6a86857bc6b81787bec692d6d152ad1787c6b87c113a811',
      start: 'c93a2615dd93d48e2b7e3c62ece154ab4b4d3cb8d911ca281',
    },
    {
      sol: '2c42c686d52d7c17bebd1696bc7856b851457e87a911383a8',
      start: '49243c497a27b34dbd7b1339e6d25ce2514adb87a32292658',
    },
  ],
  hard: [
    {
      sol: '442aaeee8792aad1543c46ed415479153b853d2c56eed6bebbd115147a85685457e839413b93aaab8',
      start: '848a57eb4d64aae8a2cc43de14a4b6853d45672c5c7db9bbdeb12a22ba8592a8a7d836886dc6aaa74',
    },
    {
      sol: '6c2c46aa817ed5782c2d17bb845292bee8792aac57ab82aebd3eec2c7c7c1556bd1512911292baaa8',
      start: '3c2613a518bdba72832b4dde42a238bbe2b31a565ba742a7b7c7e619b9d34aa67b4528921264daaa8',
    },
    {
      sol: '2aee82c2c42d12c7e93ebee957841417ed787ad2d5138787ed146812d17eb942e92d78452ba813ab9',
      start: '157b88c231478897b69ddebc5b18228bbdb17a78ea86174e7d81318478bbe641d92db48a8ea846576',
    },
    {
      sol: '2eaeaeaec2d29694152d2c7854543857e9517ec7d7eb8517d113a85697aae84512bec3ad382a93a81',
      start: '875757ad38e16964458b4cb2a2a4c15e7952decbd77d451eb81351599b5ae48a227bccab921596a21',
    },
    {
      sol: '6a868446852c5455547ebbd55795382bd79412aeebd696aed54794781517bed146b856d52bb829111',
      start: '6a1681138a2ca1aaa8bded7aab9568277d98415bdb7c365ee54738e4258eeb72437256e547b429244',
    },
    {
      sol: '2ae8444682ad47b9786c53beeb817bec57e869417913856babeaa817846bae82b87bac7c2aa92a911',
      start: '8a78128688ad47bcb166a3dbee147dbcabd43941dc494a3dae7aa48e14cdab81b2b759e615a98a312',
    },
  ],
};
