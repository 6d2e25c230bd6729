CREATE TABLE Regattas (
  Id       INTEGER PRIMARY KEY,
  DataKey  TEXT NOT NULL,
  Starts   INTEGER NOT NULL,
  Ends     INTEGER NOT NULL,
  Cooldown INTEGER NOT NULL
);

-- Neither of these refers to guilds or players: a result outlasts those who made it.
CREATE TABLE RegattaEntries (
  RegattaId    INTEGER NOT NULL REFERENCES Regattas,
  GuildId      TEXT NOT NULL,
  GuildName    TEXT NOT NULL,
  AverageLevel REAL NOT NULL,
  GroupId      TEXT,
  Counters     TEXT NOT NULL,
  PRIMARY KEY (RegattaId, GuildId)
);

CREATE TABLE RegattaTasks (
  Id             TEXT PRIMARY KEY,
  RegattaId      INTEGER NOT NULL REFERENCES Regattas,
  GuildId        TEXT NOT NULL,
  GameDataTaskId INTEGER NOT NULL,
  GoalAmount     INTEGER NOT NULL,
  Score          INTEGER NOT NULL,
  Minutes        REAL NOT NULL,
  Available      INTEGER NOT NULL,
  PlayerId       TEXT NOT NULL,
  Started        INTEGER NOT NULL,
  Outcome        INTEGER NOT NULL
);
CREATE INDEX RegattaTasksByGuild ON RegattaTasks (RegattaId, GuildId);
