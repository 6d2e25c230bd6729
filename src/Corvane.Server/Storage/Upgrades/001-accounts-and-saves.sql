-- Times are UTC ticks; 0 is "never". A device is known only by the digest of its id.
-- The first databases have these tables but no version, hence IF NOT EXISTS. Changes go into a new step.

CREATE TABLE IF NOT EXISTS Players (
  Id             TEXT PRIMARY KEY,
  Nickname       TEXT NOT NULL DEFAULT '',
  SocialId       TEXT,
  Language       TEXT,
  Created        INTEGER NOT NULL,
  LastSave       INTEGER NOT NULL DEFAULT 0,
  LastSaveDevice TEXT,
  IsFtue         INTEGER NOT NULL DEFAULT 1,
  IsHacker       INTEGER NOT NULL DEFAULT 0
);

CREATE TABLE IF NOT EXISTS Devices (
  Digest       TEXT PRIMARY KEY,
  PlayerId     TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Model        TEXT,
  IsOutdated   INTEGER NOT NULL DEFAULT 0,
  CacheInvalid INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX IF NOT EXISTS DevicesByPlayer ON Devices (PlayerId);

CREATE TABLE IF NOT EXISTS Items (
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Key      TEXT NOT NULL,
  Value    TEXT,
  PRIMARY KEY (PlayerId, Key)
);

CREATE TABLE IF NOT EXISTS Snapshots (
  Key         INTEGER PRIMARY KEY AUTOINCREMENT,
  PlayerId    TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Description TEXT,
  Created     INTEGER NOT NULL,
  Items       TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS SnapshotsByPlayer ON Snapshots (PlayerId);

CREATE TABLE IF NOT EXISTS Attributes (
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Name     TEXT NOT NULL,
  Value    REAL NOT NULL,
  Expires  INTEGER NOT NULL DEFAULT 0,
  PRIMARY KEY (PlayerId, Name)
);

CREATE TABLE IF NOT EXISTS Likes (
  GiverId  TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Day      INTEGER NOT NULL,
  PRIMARY KEY (GiverId, PlayerId)
);

CREATE TABLE IF NOT EXISTS NameReports (
  PlayerId   TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Nickname   TEXT NOT NULL,
  ReporterId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  PRIMARY KEY (PlayerId, Nickname, ReporterId)
);

CREATE TABLE IF NOT EXISTS SocialLinks (
  Id       TEXT NOT NULL,
  Platform INTEGER NOT NULL,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  PRIMARY KEY (Id, Platform)
);

CREATE TABLE IF NOT EXISTS Uploads (
  Id       TEXT PRIMARY KEY,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  App      TEXT NOT NULL,
  Data     TEXT NOT NULL
);
