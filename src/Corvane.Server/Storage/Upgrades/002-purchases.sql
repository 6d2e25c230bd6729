-- A purchase outlives its buyer's account, so that its receipt stays used.
CREATE TABLE Purchases (
  Id       INTEGER PRIMARY KEY,
  Hash     TEXT NOT NULL UNIQUE,
  PlayerId TEXT REFERENCES Players ON DELETE SET NULL,
  Date     TEXT NOT NULL,
  Value    REAL NOT NULL,
  Currency TEXT NOT NULL,
  Platform TEXT NOT NULL,
  SKU      TEXT NOT NULL,
  Payload  TEXT NOT NULL,
  OrderId  TEXT NOT NULL,
  ItemId   TEXT NOT NULL,
  Amount   REAL NOT NULL,
  Type     INTEGER NOT NULL
);

CREATE INDEX PurchasesByPlayer ON Purchases (PlayerId);
