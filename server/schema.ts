// Everything that outlives the process. Instants are milliseconds since the epoch, days Korea-time dates.
// A step that people have run is never edited: what comes later is a step of its own.

export const STEPS = [
  `
  create table accounts (
    id       text primary key,
    email    text not null unique,  -- trimmed, in lower case
    nick     text not null unique,
    password text not null,         -- salt and scrypt key
    agreed   integer not null,      -- when the terms were accepted
    points   integer not null,      -- the sum of the ledger
    cos      text not null,         -- worn items by public slot, JSON
    garden   text not null          -- the layout, JSON
  ) strict;

  create table sessions (
    hash    text primary key,       -- of the token, which only its owner knows
    account text not null references accounts on delete cascade,
    created integer not null,
    used    integer not null
  ) strict;
  create index sessions_account on sessions (account);

  create table owned (
    account text not null references accounts on delete cascade,
    item    text not null,
    n       integer not null,
    primary key (account, item)
  ) strict;

  create table ledger (
    id      integer primary key,
    account text not null references accounts on delete cascade,
    why     text not null,
    delta   integer not null,
    at      integer not null
  ) strict;
  create index ledger_account on ledger (account, id);

  create table attendance (
    account text primary key references accounts on delete cascade,
    day     text not null,          -- of the last check-in
    step    integer not null        -- 1 to 7: what that day paid
  ) strict;

  create table usage (
    account text primary key references accounts on delete cascade,
    device  text not null,          -- hash of the device whose minutes count
    n       integer not null,       -- the number that its next signal has to bring
    at      integer not null,
    day     text not null,
    minutes integer not null        -- counted on that day
  ) strict;
  `,
];
