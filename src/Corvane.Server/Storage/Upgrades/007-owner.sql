-- One row at most. It outlives the account, so that a deleted one is not mistaken for a lost one.
CREATE TABLE Owner (PlayerId TEXT NOT NULL);
