PRAGMA foreign_keys=OFF;
BEGIN TRANSACTION;
CREATE TABLE Players (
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
INSERT INTO Players VALUES('1b8f8e24-2a8b-490c-9ddf-438faf04a162','SwiftTurtle',NULL,'English',639028656009833333,639028665021999999,'8b6ccc546e3ca066ce17ffe870ed59e5ef97c86cf5e4bfa10b76e9aa4845d558',0,0);
CREATE TABLE Devices (
  Digest       TEXT PRIMARY KEY,
  PlayerId     TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Model        TEXT,
  IsOutdated   INTEGER NOT NULL DEFAULT 0,
  CacheInvalid INTEGER NOT NULL DEFAULT 0
);
INSERT INTO Devices VALUES('8b6ccc546e3ca066ce17ffe870ed59e5ef97c86cf5e4bfa10b76e9aa4845d558','1b8f8e24-2a8b-490c-9ddf-438faf04a162','Desktop',0,0);
CREATE TABLE Items (
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Key      TEXT NOT NULL,
  Value    TEXT,
  PRIMARY KEY (PlayerId, Key)
);
INSERT INTO Items VALUES('1b8f8e24-2a8b-490c-9ddf-438faf04a162','VeldranGames.Modules.AutoChess.PlayerSkillPersistence','{"$type":"VeldranGames.Modules.AutoChess.PlayerSkillPersistence","m_unlockedPlayerSkill":{"$type":"HashSet<string>","$values":["fireball","heal","bolt","shield"]}}');
INSERT INTO Items VALUES('1b8f8e24-2a8b-490c-9ddf-438faf04a162','VeldranGames.Modules.AutoChess.StagePersistence','{"$type":"VeldranGames.Modules.AutoChess.StagePersistence","m_unlockedStages":{"$type":"HashSet<string>","$values":["stage_fp_01","stage_fp_02","stage_fp_03","stage_fp_04","stage_fp_05","stage_fp_06","stage_fp_07","stage_fp_08"]},"m_clearedStages":{"$type":"Dictionary<string;int>","stage_fp_01":1,"stage_fp_02":1,"stage_fp_03":1,"stage_fp_04":1,"stage_fp_05":1,"stage_fp_06":1,"stage_fp_07":1},"stages_progress":8,"last_stage_key":"stage_fp_08"}');
INSERT INTO Items VALUES('1b8f8e24-2a8b-490c-9ddf-438faf04a162','VeldranGames.Modules.AutoChess.CharacterPersistence','{"$type":"VeldranGames.Modules.AutoChess.CharacterPersistence","m_unlockedCharacters":{"$type":"HashSet<string>","$values":["glof","fenna","pemba","marlo","skulk","arcila","oru","solenne"]},"m_characterLevel":{"$type":"Dictionary<string;int>","glof":3,"fenna":3,"pemba":2,"marlo":3,"skulk":2,"arcila":3,"oru":3}}');
INSERT INTO Items VALUES('1b8f8e24-2a8b-490c-9ddf-438faf04a162','InventoryPersistence','{"$type":"InventoryPersistence","m_items":{"$type":"Dictionary<string;int>","soft_currency":590}}');
INSERT INTO Items VALUES('1b8f8e24-2a8b-490c-9ddf-438faf04a162','TutorialPersistence','{"$type":"TutorialPersistence","m_completedTutorials":{"$type":"HashSet<string>","$values":["game_intro","teamwork","camp","spells","story_lifeguard","story_toll","story_abdication","story_warning","story_oath"]},"m_startedTutorials":{"$type":"HashSet<string>","$values":["game_intro","teamwork","camp","spells","story_lifeguard","story_toll","story_abdication","story_warning","story_oath"]},"BuildingKey":"","ExtraParameter":"","TriggerKey":null}');
INSERT INTO Items VALUES('1b8f8e24-2a8b-490c-9ddf-438faf04a162','lastSave','1767269702.183329');
CREATE TABLE Snapshots (
  Key         INTEGER PRIMARY KEY AUTOINCREMENT,
  PlayerId    TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Description TEXT,
  Created     INTEGER NOT NULL,
  Items       TEXT NOT NULL
);
CREATE TABLE Attributes (
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Name     TEXT NOT NULL,
  Value    REAL NOT NULL,
  Expires  INTEGER NOT NULL DEFAULT 0,
  PRIMARY KEY (PlayerId, Name)
);
CREATE TABLE Likes (
  GiverId  TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Day      INTEGER NOT NULL,
  PRIMARY KEY (GiverId, PlayerId)
);
CREATE TABLE NameReports (
  PlayerId   TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Nickname   TEXT NOT NULL,
  ReporterId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  PRIMARY KEY (PlayerId, Nickname, ReporterId)
);
CREATE TABLE SocialLinks (
  Id       TEXT NOT NULL,
  Platform INTEGER NOT NULL,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  PRIMARY KEY (Id, Platform)
);
INSERT INTO SocialLinks VALUES('3d06d4133c1b436b86103f8f9122c8c2',4,'1b8f8e24-2a8b-490c-9ddf-438faf04a162');
CREATE TABLE Uploads (
  Id       TEXT PRIMARY KEY,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  App      TEXT NOT NULL,
  Data     TEXT NOT NULL
);
DELETE FROM sqlite_sequence;
CREATE INDEX DevicesByPlayer ON Devices (PlayerId);
CREATE INDEX SnapshotsByPlayer ON Snapshots (PlayerId);
COMMIT;
