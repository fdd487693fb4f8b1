// The command that makes an existing account an admin, or a plain member again. The server may be running meanwhile.

import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { fileOf, openDb } from './base/db.ts';
import { setAdmin } from './http/admins.ts';

const DATA = process.env.DATA || join(import.meta.dirname, '../data');
const [action, email] = process.argv.slice(2);

function fail(message: string): never {
  console.error(message);
  process.exit(1);
}

if (!['add', 'remove'].includes(action) || !email) fail('Usage: node out/admin.js add|remove <e-mail address>');
if (!existsSync(fileOf(DATA))) fail(`No database in "${DATA}": set DATA to the server's folder.`);

const db = openDb(DATA);
const nick = setAdmin(db, email, action === 'add');
db.close();
if (nick === null) fail(`No account has the address ${email}.`);
console.log(`${nick} (${email}) is ${action === 'add' ? 'now' : 'not'} an admin.`);
