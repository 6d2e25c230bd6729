-- Source names the occasion, such as one sender's like of one day, so that nothing is delivered twice.
-- Body is the message as it is sent.
CREATE TABLE Messages (
  Id        TEXT PRIMARY KEY,
  PlayerId  TEXT NOT NULL REFERENCES Players ON DELETE CASCADE,
  Source    TEXT NOT NULL,
  Available INTEGER NOT NULL,
  Expires   INTEGER NOT NULL,
  Collected INTEGER NOT NULL DEFAULT 0,
  Body      TEXT NOT NULL,
  UNIQUE (PlayerId, Source)
);
