// The database schema, as a list of migrations. Never edit one that has been released: append a new one.
// Instants are milliseconds since the epoch; days are dates in Korea time.

export const MIGRATIONS = [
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
    hash    text primary key,       -- SHA-256 of the token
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
    step    integer not null        -- 1 to 7: the day of the attendance table last paid
  ) strict;

  create table usage (
    account text primary key references accounts on delete cascade,
    device  text not null,          -- hash of the device id of the device whose minutes count
    n       integer not null,       -- the one-time number that the next signal must carry
    at      integer not null,
    day     text not null,
    minutes integer not null        -- counted on that day
  ) strict;
  `,
  `
  create table tickets (
    tk      text primary key,       -- deleted by the record that uses it
    account text not null references accounts on delete cascade,
    game    text not null,
    lv      text not null,
    at      integer not null
  ) strict;
  create index tickets_account on tickets (account);

  create table receipts (
    account text not null references accounts on delete cascade,
    rid     text not null,          -- the record's id, by which a repeat is recognised
    at      integer not null,
    reply   text not null,          -- JSON
    primary key (account, rid)
  ) strict;

  create table standings (
    game    text not null,
    lv      text not null,
    dev     text not null,          -- input class; '-' on versus boards, which have none
    week    integer not null,       -- the instant the week ends; 0 for all time
    account text not null references accounts on delete cascade,
    value   real not null,          -- the sort key: higher is better
    w       integer not null,
    d       integer not null,
    l       integer not null,
    since   integer not null,       -- when the value was reached
    primary key (game, lv, dev, week, account)
  ) strict;
  create index standings_account on standings (account, week);

  create table earned (
    account text primary key references accounts on delete cascade,
    day     text not null,
    points  integer not null        -- earned by playing on that day
  ) strict;

  create table solved (
    account text not null references accounts on delete cascade,
    game    text not null,
    lv      text not null,
    date    text not null,          -- of the daily puzzle
    primary key (account, game, lv, date)
  ) strict;

  create table daily (
    date    text not null,
    device  text not null,          -- hash
    account text references accounts on delete set null,
    dv      text not null,          -- input class
    score   real not null,
    at      integer not null,
    primary key (date, device)
  ) strict;
  `,
  `
  create table stakes (
    id      text not null,          -- of the match: two rows, one for each player
    seat    integer not null,
    account text not null references accounts on delete cascade,
    rival   text not null,
    points  integer not null,
    at      integer not null,
    open    integer not null,       -- 1 until the stake is paid out or refunded
    primary key (id, seat)
  ) strict;
  create index stakes_account on stakes (account, rival, at);
  `,
  `
  -- Identifies a session across token rotations, which change its hash.
  alter table sessions add column id text not null default '';
  update sessions set id = hash;

  create table devices (
    account text not null references accounts on delete cascade,
    hash    text not null,          -- of the id of a device that has signed in
    at      integer not null,       -- its latest sign-in
    primary key (account, hash)
  ) strict;

  create table password_failures (
    account text not null references accounts on delete cascade,
    source  text not null,          -- a known device's hash, a session id, or '' for all unknown devices
    n       integer not null,
    at      integer not null,       -- of the latest failure
    primary key (account, source)
  ) strict;

  alter table standings add column games integer not null default 0;  -- w + d + l, stored for the index
  update standings set games = w + d + l;
  create index standings_rank on standings (game, lv, dev, week, value desc, games desc, since, account);
  create index daily_rank on daily (date, dv, score desc, at);
  create index daily_account on daily (account, date);
  `,
  `
  alter table accounts add column crev integer not null default 0;  -- revision of cos
  alter table accounts add column grev integer not null default 0;  -- revision of garden; 0 is the sign-up's

  create table purchases (
    account text not null references accounts on delete cascade,
    rid     text not null,          -- the purchase id, made by the device
    item    text,                   -- null: the purchase was not made, and the id is blocked
    at      integer not null,
    primary key (account, rid)
  ) strict;

  create table garden_saves (
    account text not null references accounts on delete cascade,
    mid     text not null,          -- the save id, made by the device
    rev     integer not null,
    garden  text not null,          -- JSON
    primary key (account, mid)
  ) strict;

  create table payouts (
    week    integer primary key     -- the end of a ranking week that has been paid
  ) strict;

  create table rewards (
    account text not null references accounts on delete cascade,
    week    text not null,          -- an ISO week; the row is deleted when it is claimed
    game    text not null,
    lv      text not null,
    rank    integer not null,
    total   integer not null,
    points  integer not null,
    primary key (account, week, game, lv)
  ) strict;
  `,
  `
  create table farms (
    account    text primary key references accounts on delete cascade,
    plots      text not null,       -- JSON
    store      text not null,       -- units by crop, JSON
    auto_from  integer not null,    -- the latest window of automatic farming
    auto_until integer not null,
    day        text not null,
    sold       integer not null,    -- points from sales on that day
    boosts     integer not null     -- ad views on that day
  ) strict;
  `,
  `
  alter table accounts add column unstakeable integer not null default 0;  -- the part of points from ads and referrals

  create table ad_tickets (
    hash    text primary key,       -- of the ticket; the row is deleted when the view is confirmed
    account text not null references accounts on delete cascade,
    kind    text not null,
    at      integer not null
  ) strict;
  create index ad_tickets_account on ad_tickets (account);

  create table ad_views (
    account text primary key references accounts on delete cascade,
    day     text not null,
    views   integer not null        -- paid with points on that day
  ) strict;
  `,
  `
  create table referral_codes (
    code    text primary key,
    account text not null unique references accounts on delete cascade
  ) strict;

  create table referrals (
    inviter     text references accounts on delete set null,
    invitee     text unique references accounts on delete set null,
    at          integer not null,   -- the invitee's sign-up
    state       text not null,      -- 'wait', 'paid' or 'blocked'
    games       integer not null default 0,
    days        integer not null default 0,
    last_day    text not null default '',
    inviter_got integer not null default 0
  ) strict;
  create index referrals_inviter on referrals (inviter, at);

  create table referral_devices (
    hash    text primary key,       -- of the id of a device on which a referral was made
    at      integer not null
  ) strict;
  `,
  `
  create table admins (
    account text primary key references accounts on delete cascade
  ) strict;
  -- A cross join fixes the order of the look-up: from the few admins to their devices.
  create view admin_devices as select hash from admins cross join devices using (account);

  create table visits (
    day     text not null,
    device  text not null,          -- hash
    plat    text not null,          -- of the day's first page, as is src
    src     text not null,
    member  integer not null,
    primary key (day, device)
  ) strict;

  create table peaks (
    day     text primary key,
    online  integer not null,       -- the most pages on screen at once
    at      integer not null
  ) strict;

  create table day_totals (
    day     text not null,
    name    text not null,          -- 'plays' counts members' rounds; 'visit' or a step, the runs that reached it
    n       integer not null,
    primary key (day, name)
  ) strict;

  create table game_steps (
    day     text not null,
    src     text not null,
    cid     text not null,
    game    text not null,
    step    text not null,
    times   integer not null,
    runs    integer not null,       -- a run counts once, however often it took the step
    primary key (day, src, cid, game, step)
  ) strict;

  create table quits (
    day     text not null,
    game    text not null,
    stage   text not null,
    bucket  integer not null,
    inp     integer not null,
    n       integer not null,
    primary key (day, game, stage, bucket, inp)
  ) strict;
  `,
  `
  alter table accounts add column gvis text not null default 'public';  -- who may visit the garden

  create table garden_invites (
    hash    text primary key,       -- of the link's secret; the row is deleted when the link is revoked
    account text not null references accounts on delete cascade,
    created integer not null,
    expires integer not null
  ) strict;
  create index garden_invites_account on garden_invites (account, expires);
  `,
];
