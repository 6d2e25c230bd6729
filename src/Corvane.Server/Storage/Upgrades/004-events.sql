-- The events themselves follow from the calendar. A member's rowid is the order of joining.

CREATE TABLE EventMembers (
  EventId  INTEGER NOT NULL,
  PlayerId TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Board    INTEGER NOT NULL,
  HasLeft  INTEGER NOT NULL DEFAULT 0,
  PRIMARY KEY (EventId, PlayerId)
);
CREATE INDEX EventMembersByPlayer ON EventMembers (PlayerId);

-- Kept apart from the attributes, which their owner may still change after the end.
CREATE TABLE EventScores (
  EventId  INTEGER NOT NULL,
  PlayerId TEXT NOT NULL,
  Name     TEXT NOT NULL,
  Value    REAL NOT NULL,
  PRIMARY KEY (EventId, PlayerId, Name),
  FOREIGN KEY (EventId, PlayerId) REFERENCES EventMembers ON DELETE CASCADE
);
