-- identity.db as the first game wrote it: a guest of level 3, after ten spins and with a machine opened for a key.
-- Never change it: players have such books.
PRAGMA foreign_keys=OFF;
BEGIN TRANSACTION;
CREATE TABLE person (id TEXT PRIMARY KEY, enabled INTEGER, merged_into TEXT) WITHOUT ROWID;
INSERT INTO person VALUES('cff92892-9406-4cfe-9840-b66e3a3630fa',1,'');
CREATE TABLE credential (name TEXT PRIMARY KEY, person TEXT) WITHOUT ROWID;
INSERT INTO credential VALUES('guest:95695a89-debd-497b-a9c7-5204ac090fae','cff92892-9406-4cfe-9840-b66e3a3630fa');
CREATE TABLE setting (name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID;
INSERT INTO setting VALUES('mint key','ae76b9284751f99c4bd6abefabeecc5882f4a32e7431f30d6a87b6713507f1808468d4a6');
COMMIT;
