CREATE TABLE Guilds (
  Id                   TEXT PRIMARY KEY,
  Name                 TEXT NOT NULL,
  Description          TEXT NOT NULL,
  VisualIdentification TEXT NOT NULL,
  LeaderId             TEXT NOT NULL,
  FormerLeaderId       TEXT,
  MinLevel             INTEGER NOT NULL,
  AccessPolicy         INTEGER NOT NULL
);

CREATE TABLE GuildMembers (
  Seniority INTEGER PRIMARY KEY,
  GuildId   TEXT NOT NULL REFERENCES Guilds ON DELETE CASCADE,
  PlayerId  TEXT NOT NULL UNIQUE REFERENCES Players ON DELETE CASCADE
);
CREATE INDEX GuildMembersByGuild ON GuildMembers (GuildId);

CREATE TABLE GuildRequests (
  GuildId  TEXT NOT NULL REFERENCES Guilds ON DELETE CASCADE,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Created  INTEGER NOT NULL,
  PRIMARY KEY (GuildId, PlayerId)
);

-- Who has gone, and the one line of the chat that says so.
CREATE TABLE GuildDepartures (
  GuildId  TEXT NOT NULL REFERENCES Guilds ON DELETE CASCADE,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  LineId   TEXT,
  PRIMARY KEY (GuildId, PlayerId)
);

CREATE TABLE ChatLines (
  Number   INTEGER PRIMARY KEY,
  Id       TEXT NOT NULL UNIQUE,
  GuildId  TEXT NOT NULL REFERENCES Guilds ON DELETE CASCADE,
  Sender   TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Type     TEXT NOT NULL,
  Content  TEXT NOT NULL,
  Sent     INTEGER NOT NULL,
  LeaverId TEXT
);
CREATE INDEX ChatLinesByGuild ON ChatLines (GuildId);
